using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Arts;

/// <summary>Sets of arts, a page for each level. A hero who knows all arts of a set is stronger for it.</summary>
public sealed class HandbookPage : GamePart
{
    /// <summary>How opaque the icon of an art is that the hero has yet to learn.</summary>
    private const float Unknown = 0.38f;

    [Part("last")] private readonly Button _last = null!;
    [Part("next")] private readonly Button _next = null!;
    [Part("level")] private readonly Text _level = null!;
    [Part("more")] private readonly Element _more = null!;
    [Part("Viewport")] private readonly Rows _rows = null!;

    /// <summary>The page that the player has turned to; null before that.</summary>
    private int? _turnedTo;

    private ILookup<int, DataSkillCollect> Skillcollectdata =>
        field ??= Tables.data_skillcollect.Values.ToLookup(static set => set.GetInt(DataSkillCollect.DataHeader.level));

    protected override void Wake()
    {
        _last.SetClick(() => FillSkillCollect(Shown - 1));
        _next.SetClick(() => FillSkillCollect(Shown + 1));
    }

    protected override void Enabled()
    {
        _turnedTo = null;
        base.Enabled();
        Show();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, Show, listens);

    /// <summary>The last page that the hero may see.</summary>
    private int Reached => Math.Clamp(Game.PracticeSeats.HandbookLevel, 1, Math.Max(1, Skillcollectdata.Count));

    private int Shown => Math.Min(_turnedTo ?? Reached, Reached);

    private void FillSkillCollect(int level)
    {
        _turnedTo = level;
        Show();
        _rows.ToTop();
    }

    private void Show()
    {
        _last.Element.Active = Shown > 1;
        _next.Element.Active = Shown < Reached;
        _more.Active = Shown == Reached && Reached < Skillcollectdata.Count;
        _level.Value = $"第{Game.ReturnStr($"{Shown}", Shown)}页";
        // Sets that are not complete yet come first.
        _rows.Show(Skillcollectdata[Shown].Reverse().OrderBy(JudgeSkillIshave), Fill);
    }

    private static void Fill(Element row, DataSkillCollect set)
    {
        var isWhole = JudgeSkillIshave(set);
        row.Find<Text>("title").Value = set.GetData(DataSkillCollect.DataHeader.name);
        row.Find("done").Active = isWhole;
        row.Find<Text>("arts").Value = string.Join("　", ArtsOf(set).Select(static art => IsKnown(art) ? $"<color=jade>{NameOf(art)}</color>" : NameOf(art)));
        row.Find<Rows>("icons").Show(ArtsOf(set), static (Thing cell, string art) =>
        {
            if (Tables.GetDataSkill(art) is { } skill)
                cell.Show(skill);
            cell.Element.Alpha = IsKnown(art) ? 1 : Unknown;
        });
        var gains = string.Join("　", ListCell.Entries(set.GetData(DataSkillCollect.DataHeader.attr))
            .Select(static gain => $"{Tables.GetDataAttribute(gain[0])?.GetData(DataAttribute.DataHeader.NAME)} +{gain[1]}"));
        row.Find<Text>("gains").Value = isWhole ? $"<color=quality5>{gains}</color>" : gains;
    }

    /// <summary>Whether the hero knows all of a set.</summary>
    private static bool JudgeSkillIshave(DataSkillCollect set) => ArtsOf(set).All(IsKnown);

    private static IEnumerable<string> ArtsOf(DataSkillCollect set) => ListCell.Ids(set.GetData(DataSkillCollect.DataHeader.need)).Where(static id => id.Length > 0);

    private static bool IsKnown(string art) => Game.GetSkill(art) is { Level: > 0 };

    private static string NameOf(string art) => Tables.GetDataSkill(art)?.GetData(DataSkill.DataHeader.NAME) ?? "";
}
