using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What a hero holds in his hands in a fight: the weapon that he wears.</summary>
public sealed partial class StGame
{
    /// <summary>The id of the pictures that show the hero in a fight, with the kind of weapon that he wears.</summary>
    public string HeroInFight => InFight(bp_user, Loadouts.Chosen ?? []);

    /// <summary>The same for anybody.</summary>
    /// <param name="arts">What he fights with.</param>
    public string InFight(BpUser fighter, IEnumerable<int> arts) => StResource.Armed(KeyOf(fighter.HeadIcon), HandsOf(fighter, arts));

    /// <summary>
    /// The kind of weapon is known by the last character of its name; only the chopper, with which he begins, looks like no other blade.
    /// Without a weapon the hero fights with his fists, or with the stick of his first lesson if he has an art for a saber.
    /// </summary>
    private string HandsOf(BpUser hero, IEnumerable<int> arts) => hero.Item.FirstOrDefault(static piece => piece.Position == BpPosition.Wuqi) is not { } weapon
        ? arts.Any(IsCut) ? "club" : "none"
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

    private bool IsCut(int art) => Tables.GetDataSkill(KeyOf(art))?.GetData(DataSkill.DataHeader.NAME).Contains('刀') == true;
}
