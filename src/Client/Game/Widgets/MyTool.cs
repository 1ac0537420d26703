using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

public static class MyTool
{
    /// <summary>The rows of a list. They are hidden in place of destroyed, and used again by the next filling.</summary>
    public sealed class ItemManage
    {
        public readonly List<Element> itemList = [];
        private readonly Element _template;

        public ItemManage(Element template)
        {
            _template = template;
            template.Active = false;
        }

        public Element? GetDisableItem() => itemList.Find(row => row is { IsDestroyed: false, Active: false });

        /// <summary>A row to be filled. The parent counts for a new one only: a row that was used before stays where it is.</summary>
        public T Instantiate<T>(Element? parent = null) where T : Component
        {
            if (GetDisableItem() is { } free)
            {
                free.Active = true;
                return free.Get<T>();
            }

            var row = _template.Copy(parent);
            itemList.Add(row);
            return row.Get<T>();
        }

        public void HideAll()
        {
            foreach (var row in itemList)
                row.Active = false;
        }

        public void ClearAll()
        {
            foreach (var row in itemList)
                row.Destroy();
            itemList.Clear();
        }
    }
}
