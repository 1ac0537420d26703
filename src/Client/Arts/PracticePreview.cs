using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>The art as it will be after the practice, with what that adds.</summary>
public sealed class PracticePreview : GamePart
{
    [Part("icon")] private readonly Thing _icon = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("level")] private readonly Text _level = null!;
    [Part("bar/fill1")] private readonly Image _gathered = null!;
    [Part("bar/fill2")] private readonly Image _added = null!;
    [Part("bar/addexp")] private readonly Text _gain = null!;
    [Part("waste")] private readonly Text _waste = null!;
    [Part("node/blow")] private readonly Text _blow = null!;
    [Part("node/wuli")] private readonly Text _force = null!;
    [Part("node/neili")] private readonly Text _inner = null!;
    [Part("node/fujia")] private readonly Text _extra = null!;
    [Part("node/beidong")] private readonly Text _passive = null!;

    public void Show(BpSkill skill, int hours, int foodPercent)
    {
        if (Tables.GetDataSkill($"{skill.Serial}") is not { } row)
            return;
        var cap = Game.LevelToMaxLevel(skill.Tupo);
        var gain = Practice.Gain(hours, foodPercent, Game.GetUser().Attributes.Of(BpAttributeName.Com), Tables);
        var used = Proficiency.Usable(new(skill.Level, skill.Exp), gain, cap, Tables);
        var reached = Proficiency.Add(new(skill.Level, skill.Exp), gain, cap, Tables);
        var levels = reached.Level - skill.Level;

        _icon.Show(row);
        _name.Value = ArtWords.Name(row);
        _level.Value = $"{reached.Level}/{cap}" + Plus(levels, $"{levels}");
        _gain.Value = gain == 0 ? "" : $"(+{used})";
        _waste.Value = gain > used ? $"练到{cap}级就停，多出的{gain - used}点不算。" : "";
        var need = (float)Math.Max(1, Tables.GetDataSkillLv($"{skill.Level}")?.GetInt(DataSkillLv.DataHeader.EXP) ?? 1);
        _gathered.Amount = skill.Exp / need;
        _added.Amount = (skill.Exp + gain) / need; // this bar lies behind the one for what has been gathered, so it has the length of both
        int today = Game.Prowess.Of(skill.Serial, skill.Level), then = Game.Prowess.Of(skill.Serial, reached.Level);
        _blow.Element.Active = then > 0;
        _blow.Value = $"打{Game.Prowess.Rival}： {then}" + Plus(then - today, $"{then - today}");
        ShowPower(row, skill.Level, reached.Level);
        _passive.Value = ArtWords.Passive(row, reached.Level, " +") + Plus(levels, ArtWords.PassiveAmount(row, levels));
    }

    /// <summary>
    /// Of several blows the first one is shown, as on the art's card: with another one, practice would seem to make the art weaker.
    /// </summary>
    private void ShowPower(DataSkill row, int before, int after)
    {
        _force.Element.Active = _inner.Element.Active = _extra.Element.Active = row.IsOuter;
        if (!row.IsOuter || !ArtPower.Of(row, before, Tables).Any())
            return;
        ArtPower old = ArtPower.Of(row, before, Tables).First(), grown = ArtPower.Of(row, after, Tables).First();
        _force.Value = "武力系数： " + ArtWords.Factor(grown.Force) + PlusFactor(old.Force, grown.Force);
        _inner.Value = "内力系数： " + ArtWords.Factor(grown.Inner) + PlusFactor(old.Inner, grown.Inner);
        _extra.Value = "附加伤害： " + Figures.Shown(grown.Added) + Plus(grown.Added - old.Added, $"{Figures.Cut(grown.Added - old.Added)}");
    }

    /// <summary>The gain is the difference of the two rounded figures, so that the sum on the screen is right.</summary>
    private static string PlusFactor(float before, float after)
    {
        var gain = Shown(after) - Shown(before);
        return Plus((float)gain, ArtWords.Factor((float)gain));

        static decimal Shown(float factor) => decimal.Parse(ArtWords.Factor(factor), CultureInfo.InvariantCulture);
    }

    private static string Plus(float gain, string text) => gain > 0 ? $"<color=jade>(+{text})</color>" : "";
}
