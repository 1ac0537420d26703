using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>Takes gift codes exactly as the player has typed them. The gifts come by letter.</summary>
public sealed class ActiveDuihuan : GamePart, IMessageObserver
{
    [Part("num")] private readonly InputField _code = null!;
    [Part("btnGet")] private readonly Button _send = null!;

    private double _answeredAt = double.NegativeInfinity;

    public bool Read(GS2C message)
    {
        if (message.Field != GS2C.RedeemCodeRetFieldNumber)
            return false;
        _answeredAt = Stage.Clock.RealTime;
        if (message.RedeemCodeRet is { Result: ResultType.Success } answer) // of a refusal the player has been told already
            Game.Tips.Show(answer.Reason);
        return true;
    }

    protected override void Wake()
    {
        _send.SetClick(BtnOnclick);
        _code.Submitted += _ => _send.Click();
    }

    /// <summary>
    /// The server allows few tries a minute. A double click would send the same code twice and waste one, so a press right after an answer is
    /// ignored.
    /// </summary>
    private void BtnOnclick()
    {
        const double inOneGo = 0.6;
        if (Stage.Clock.RealTime - _answeredAt > inOneGo)
            Link.Ask(this, new C2GS { RedeemCode = new() { Code = _code.Value } }, by: _send);
    }
}
