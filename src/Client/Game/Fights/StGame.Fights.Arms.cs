using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What the hero holds in his hands in a fight: the weapon that he wears.</summary>
public sealed partial class StGame
{
    /// <summary>The id of the pictures that show the hero in a fight, with the kind of weapon that he wears.</summary>
    public string HeroInFight => StResource.Armed(KeyOf(bp_user.HeadIcon), Hands);

    /// <summary>
    /// The kind of weapon is known by the last character of its name; only the chopper, with which he begins, looks like no other blade.
    /// Without a weapon the hero fights with his fists, or with the stick of his first lesson if he has an art for a saber.
    /// </summary>
    private string Hands => bp_user.Item.FirstOrDefault(static piece => piece.Position == BpPosition.Wuqi) is not { } weapon
        ? KnowsCuts ? "club" : "none"
        : Tables.GetDataEquipment(KeyOf(weapon.Id))?.GetData(DataEquipment.DataHeader.NAME) switch
        {
            "柴刀" => "chopper",
            [.., '刀' or '锋'] => "sabre",
            [.., '套'] => "gloves",
            [.., '手'] => "hook",
            [.., '枪'] => "spear",
            [.., '棍'] => "club",
            [.., '鞭'] => "whip",
            [.., '镖' or '针'] => "darts",
            _ => "sword",
        };

    private bool KnowsCuts => Loadouts.Chosen?.Any(art =>
        Tables.GetDataSkill(KeyOf(art))?.GetData(DataSkill.DataHeader.NAME).Contains('刀') == true) == true;
}
