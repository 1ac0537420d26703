using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Battle;

/// <summary>
/// What the guide shows a newcomer in his first fight. The fight stands still while a hint is open. When the fight ends, the guide closes.
/// </summary>
public sealed partial class BattleController
{
    private const int WaitsForTurn = 17, StrikesFirst = 18, WaitsForStamina = 19;

    private void UseSkillyindao_1() =>
        Lesson.Point(WaitsForTurn, Element.Find("Time/Slider"), "这里是[行动条]，进度条走到时才能释放武学。", UseSkillyindao_2, at: (559, 246));

    /// <summary>The guide asks for the first blow only in the hero's turn: at any other time the game would refuse it.</summary>
    private void UseSkillyindao_2()
    {
        if (Lesson.Value != WaitsForTurn || !_duel.Hero.HasTurn)
            return;
        Lesson.Value = StrikesFirst;
        var card = CardOf(Lesson.BareHands);
        if (card < 0)
            UseSkillyindao_4(); // the player has put together a loadout without this art
        else
            Lesson.Point(null, transform_content_card.Child(card), "先用用看彪子上次教我们的[三拳两脚]吧！", () => OnClickIcon(card), at: (-70, -99));
    }

    /// <summary>The guide goes on when the hero's first blow has been played: its overlay would darken the very blow that the player is to see.</summary>
    private void GoOnAfterBlow()
    {
        if (Lesson.Value == StrikesFirst && !_duel.IsOver)
            UseSkillyindao_4();
    }

    private void UseSkillyindao_4() =>
        Lesson.Point(WaitsForStamina, Element.Find("About_qi/Content_me/Image_bg"), "这里是[体力值]，每过一回合可以获取一点体力。", ShowCostlyCard, at: (-382, 77));

    /// <summary>The last step waits for a turn in which the hero can pay for the art that he has learned.</summary>
    private void ShowCostlyCard()
    {
        if (Lesson.Value != WaitsForStamina)
            return;
        var card = CardOf(Lesson.FirstArt);
        if (card >= 0 && !(_duel.Hero.HasTurn && _duel.Hero.CanPay(_duel.Cards[card]!)))
            return;
        Lesson.Value = Lesson.KnowsToFight;
        if (card >= 0)
            Lesson.Point(null, transform_content_card.Child(card), "使用[基本刀法]需要两点体力，现在让我们点击试试威力吧！", () => OnClickIcon(card), at: (340, -99));
    }

    private int CardOf(string art) =>
        Array.FindIndex(cardGroup, card => card.dataSkill?.GetData(Rules.Tables.DataSkill.DataHeader.SERIAL) == art);
}
