using Google.Protobuf.Collections;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Sums;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Fights;

/// <summary>Other heroes of the same server as opponents in ranked contests. They fight as they stand now, and hear nothing of it.</summary>
internal static class OtherHeroes
{
    /// <summary>
    /// Points do not tell how strong somebody is, since everybody begins with the same. Against a hero whose score as a role is further above
    /// his own than this, the challenger would hardly ever win.
    /// </summary>
    private const double MostStrength = 1.1;

    /// <summary>Those who have fought a contest and are not much stronger than the challenger.</summary>
    public static IEnumerable<Candidate> Fair(Player challenger)
    {
        var most = Scores.Role(challenger.User.Attributes, challenger.Tables) * MostStrength;
        return from other in Ranking.Others(challenger)
               where other.Play.Contest is { Fights: > 0 } && Scores.Role(other.User.Attributes, challenger.Tables) <= most
               select new Candidate(other.User.Id, other.Play.Contest.Score, () => Describe(other.User, other.Play.Contest, challenger.World));
    }

    /// <summary>A hero's record also holds his purse, his tasks and all that he wears. Only what the fight shows and needs is sent.</summary>
    private static RoleInfo Describe(BpUser hero, Contest contest, GameWorld world)
    {
        var arts = Rehearsal.Arrange(ChosenSet(hero), world.FightTables);
        if (!arts.Exists(art => Rehearsal.Strikes(art, world.FightTables)))
            arts.AddRange(NewRole.Arts(world.Tables));

        var opponent = Rivals.Describe(Ranking.Line(hero, contest),
            hero.Attributes.Select(attribute => attribute.Value), [.. arts.Select(art => new BpSkill { Serial = art, Level = 1 })]);
        if (Wearing.WeaponOf(hero, world.Tables) is { } weapon)
            opponent.BaseInfo.Item.Add(new BpBagData { Id = weapon.Id, Position = BpPosition.Wuqi });
        return opponent;
    }

    private static RepeatedField<int> ChosenSet(BpUser hero) => hero.Taolu switch
    {
        2 => hero.Taolu2,
        3 => hero.Taolu3,
        _ => hero.Taolu1,
    };
}
