using System.Collections;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Msg.Bag;

namespace Mofeng.Client.Game;

/// <summary>
/// The first real opponents are made for a hero with a saber and one art for it. If the player has skipped those lessons, the hero still
/// gets both before he meets them: two people see to it, with a few words in place of a lesson.
/// </summary>
public static partial class Lesson
{
    /// <summary>The guide's step after the first fight's lesson.</summary>
    public const int KnowsToFight = 20;

    private const int IsArmed = 29;

    private const string Angler = "10150";

    /// <summary>
    /// Whether the guide itself places this art into the loadout, or shows the player how. Then the game does not tell him to do it.
    /// </summary>
    public static bool SeesTo(string art) => art == FirstArt && (Value is >= 7 and <= 10 || IsOpen(Leave));

    /// <summary>
    /// When the hero is about to leave the village, the teacher shows him the first art, and it is put into his loadout. Null when there is
    /// nothing to do: he knows the art, and has it in a loadout or did the task <see cref="Leave"/> in an earlier life.
    /// </summary>
    private static Action? TeachAfterAll(StGame game) => KnowsFirstArt && (HasFirstArtReady || !IsNew(Leave)) ? null : () =>
    {
        Value = Math.Max(Value, KnowsToFight);
        game.StartRoutine(LearnAfterAll());
    };

    private static IEnumerator LearnAfterAll()
    {
        if (!KnowsFirstArt)
        {
            Chat(Teacher, "等等。刀你还不会使？", ("我有拳头。", "拳头劈不了柴。$看好，就这一下！"), ("忘了学。", "巧了，我忘了教。$看好，就这一下！"));
            Game.TakeLesson(StResource.GetInstance().GetDataSkill(FirstArt)!);
            yield return Wait.Until(static () => KnowsFirstArt || !Game.IsStudying);
        }

        var set = Math.Max(Game.GetUser().Taolu - 1, 0);
        var free = Game.Loadouts.FreePlaceIn(set);
        if (KnowsFirstArt && !HasFirstArtReady && free >= 0)
            Game.Loadouts.Place(set, free, int.Parse(FirstArt));
    }

    private static Action? ArmAfterAll(StGame game)
    {
        var weapon = game.GetBagData().Values.FirstOrDefault(static thing => thing.Type == BpItemType.Equipment && $"{thing.Id}" == FirstWeapon);
        return weapon is null || game.GetUser().Item.Any(worn => worn.Position == weapon.Position) ? null : () =>
        {
            Value = Math.Max(Value, IsArmed);
            Chat(Angler, "用手砍？手疼。$……拿刀。");
            StNetworkController.GetInstance().Send(new C2GS { ChangeEquipment = new ChangeEquipment { OnlyId = weapon.Onlyid } });
        };
    }
}
