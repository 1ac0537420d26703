using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Login;

namespace Mofeng.Client.Login;

/// <summary>The queue in which the player waits when the server is full.</summary>
public sealed partial class Gameopen
{
    private const int MostDots = 3;

    [Part("lineup")] private readonly Element _queue = null!;
    [Part("lineup/des")] private readonly Text _queueText = null!;
    [Part("lineup/btnlist/1")] private readonly Button _leaveQueue = null!;

    private Routine? _dots;

    private bool IsQueuing => _queue.Active;

    private void TakeQueue(WaitEnter news)
    {
        if (news.Result == ResultType.Failed)
        {
            _queue.Active = true;
            _dots?.Stop();
            _dots = StartRoutine(LineUPAnim(news.Reason));
            return;
        }

        // It is the player's turn, so the login is sent again. The channel signs it again, since a signature is valid only for some minutes.
        HideQueue();
        if (loginType == ChannelAccount)
            AskChannel();
        else if (_request is not null)
            Ask(_request);
    }

    private IEnumerator LineUPAnim(string lineupstr)
    {
        for (var dots = 0; ; dots = (dots + 1) % (MostDots + 1))
        {
            _queueText.Value = lineupstr + new string('.', dots);
            yield return Wait.RealSeconds(0.5);
        }
    }

    private void LineUpCancel()
    {
        Link.CloseNetwork();
        EndAttempt();
    }

    private void HideQueue()
    {
        _dots?.Stop();
        _queue.Active = false;
    }
}
