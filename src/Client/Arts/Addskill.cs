using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>
/// A panel for trying out arts, which no page shows. Its buttons only write into the log what arts would strengthen; a real change is up to
/// the server.
/// </summary>
public sealed class Addskill : GamePart
{
    [Part("Dropdown")] private readonly DropDown dropdown = null!;

    private readonly List<BpSkill> listSkill = [];
    private BpSkill? currentskill;

    protected override void Wake()
    {
        dropdown.Changed += chosen => currentskill = listSkill.ElementAtOrDefault(chosen);
        Element.Find<Button>("Button").SetClick(() => Name(currentskill is null ? [] : [currentskill]));
        for (var kind = 1; kind <= 4; kind++)
        {
            var type = kind;
            Element.Find<Button>($"Button{kind}").SetClick(() => Name(listSkill.Where(art => KindOf(art) == type)));
        }

        Element.Find<Button>("Button5").SetClick(() => Name(listSkill));
    }

    protected override void Enabled()
    {
        listSkill.Clear();
        listSkill.AddRange(Game.GetSkill().Values);
        dropdown.SetOptions([.. listSkill.Select(art => Tables.GetDataSkill($"{art.Serial}")?.GetData(DataSkill.DataHeader.NAME) ?? "")]);
        dropdown.Caption = "请先选择技能";
    }

    private static int KindOf(BpSkill art) => Tables.GetDataSkill($"{art.Serial}")?.GetInt(DataSkill.DataHeader.TYPE) ?? 0;

    private static void Name(IEnumerable<BpSkill> arts)
    {
        foreach (var art in arts)
            Log.Info($"{art.Serial}: {Tables.GetDataSkill($"{art.Serial}")?.GetData(DataSkill.DataHeader.PAS_ATTR)}");
    }
}
