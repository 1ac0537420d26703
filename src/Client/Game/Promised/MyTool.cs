using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

public static class MyTool
{
    /// <summary>Rows that are copied from one sample, and used again after they were hidden.</summary>
    public sealed class ItemManage
    {
        public readonly List<Element> itemList = [];

        private readonly Element _sample;

        public ItemManage(Element sample)
        {
            _sample = sample;
            _sample.Active = false;
        }

        public Element? GetDisableItem() => itemList.Find(static row => !row.Active);

        /// <summary>Shows a hidden row where it stands, or else a new one at the end.</summary>
        public T Instantiate<T>(Element? parent = null) where T : Component
        {
            var row = GetDisableItem();
            if (row is null)
                itemList.Add(row = _sample.Copy(parent));
            row.Active = true;
            return row.Get<T>();
        }

        public void HideAll() => itemList.ForEach(static row => row.Active = false);

        public void ClearAll()
        {
            itemList.ForEach(static row => row.Destroy());
            itemList.Clear();
        }
    }
}
