/*
 * Connects each sample button to the shared piece that it demonstrates, all through the one game
 * instance. Wake fills the drop-down and adds the handlers, and nothing opens until a button is
 * pressed. The loading sample runs as a routine, because it has to end by itself after a while.
 */
using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The page with a sample of every shared piece. Its buttons show the pieces that stand over a page.</summary>
public sealed class Gallery : Component
{
    [Part("pieces/dialog")] private readonly Button _dialog = null!;
    [Part("pieces/tip")] private readonly Button _tip = null!;
    [Part("pieces/help")] private readonly Button _help = null!;
    [Part("pieces/guide")] private readonly Button _guide = null!;
    [Part("pieces/loading")] private readonly Button _loading = null!;
    [Part("controls/choice")] private readonly DropDown _choice = null!;

    protected override void Wake()
    {
        var game = StGame.GetInstance();
        _choice.SetOptions(["桃花岛", "峨嵋派", "华山派", "唐门", "少林寺", "武当派", "丐帮", "逍遥谷", "洗墨池", "江心洲"]);
        _choice.Value = 0;
        // Only the first answer has a handler, so the second shows no tip.
        _dialog.Clicked += () => game.Ask("江上起雾了，是否今夜渡江？", "渡江", "再等等", () => game.ShowTips("阮三娘解开了缆绳。"));
        _tip.Clicked += () => game.ShowTips("获得 铜钱 x 30");
        _help.Clicked += () => game.ShowShuoming(1, isConfig: false);
        _loading.Clicked += () => StartRoutine(Load());
        _guide.Clicked += () =>
        {
            game.ShowYindaoText($"点击<color={game.yindaoTextColor}>提示</color>", new Vector3(300, -150, 0));
            // The hint stays up until the guide calls the handler passed here, which removes every
            // open hint.
            game.Element.Find<Guide>("Guide").SetPosition(_tip.Element, game.HideYindaoText);
        };
    }

    private static IEnumerator Load()
    {
        StGame.GetInstance().StartLoadingPage();
        yield return Wait.Seconds(5);
        StGame.GetInstance().notice.HideSlider();
    }
}
