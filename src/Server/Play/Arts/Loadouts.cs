using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;
using Msg.Fight;

namespace Mofeng.Server.Play.Arts;

/// <summary>The three sets of five arts that the hero fights with.</summary>
internal static class Loadouts
{
    private const int Size = 5;

    // The page closes only after a success. So a wrong entry becomes an empty place, and the list is not refused.
    public static ChangeTaoLuRet Change(Player player, ChangeTaoLu request)
    {
        var user = player.User;
        foreach (var (stored, wanted) in ((RepeatedField<int>, RepeatedField<int>)[])
            [(user.Taolu1, request.TaoLu1), (user.Taolu2, request.TaoLu2), (user.Taolu3, request.TaoLu3)])
        {
            if (wanted.Count != Size)
                throw Refusal.Invalid;
            stored.Clear();
            foreach (var art in wanted)
                stored.Add(CanFight(player, art) && !stored.Contains(art) ? art : 0);
        }

        user.Taolu = Math.Clamp(request.TaoLu, 1, 3);
        return new();
    }

    private static bool CanFight(Player player, int art) => player.Art(art) is not null && SkillLearning.IsForBattle(player.Tables.data_skill[$"{art}"]);
}
