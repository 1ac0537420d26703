/*
 * Fills a page with fixed sample values, so that the shared parts can be seen without real game
 * data. Wake first shows the parts that lie on the page itself, then adds handlers to the buttons
 * for those that appear over it, such as question, tip, help, guide and loading. The amount and
 * the price are linked, so changing one redraws the other.
 */
using System.Collections;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>A page for developers with a sample of each shared part. Its buttons show those parts that appear over a page.</summary>
public sealed class Gallery : Component
{
    [Part("pieces/dialog")] private readonly Button _dialog = null!;
    [Part("pieces/tip")] private readonly Button _tip = null!;
    [Part("pieces/help")] private readonly Button _help = null!;
    [Part("pieces/guide")] private readonly Button _guide = null!;
    [Part("pieces/loading")] private readonly Button _loading = null!;
    [Part("pieces/list")] private readonly Rows _list = null!;
    [Part("pieces/art")] private readonly Button _art = null!;
    [Part("skillInfo")] private readonly skillInfo _artCard = null!;
    [Part("controls/choice")] private readonly DropDown _choice = null!;
    [Part("controls/things/item")] private readonly Thing _item = null!;
    [Part("controls/things/piece")] private readonly Thing _piece = null!;
    [Part("controls/things/money")] private readonly Thing _money = null!;
    [Part("controls/things/empty")] private readonly Thing _empty = null!;
    [Part("controls/price")] private readonly Price _price = null!;
    [Part("controls/amount")] private readonly Amount _amount = null!;
    [Part("controls/face")] private readonly Portrait _face = null!;
    [Part("controls/stars")] private readonly Stars _stars = null!;
    [Part("controls/life")] private readonly Bar _life = null!;
    [Part("controls/qi")] private readonly Bar _qi = null!;

    protected override void Wake()
    {
        var game = StGame.GetInstance();
        _choice.SetOptions(["桃花岛", "峨嵋派", "华山派", "唐门", "少林寺", "武当派", "丐帮", "逍遥谷", "洗墨池", "江心洲"]);
        _choice.Value = 0;
        ShowPieces();
        // The tip comes only from the first answer; the second has no handler.
        _dialog.Clicked += () => game.Ask("江上起雾了，是否今夜渡江？", "渡江", "再等等", () => game.Tips.Show("阮三娘解开了缆绳。"));
        _tip.Clicked += () => game.Tips.Show("获得 铜钱 x 30");
        _help.Clicked += () => game.ShowShuoming(1, isConfig: false);
        // The card gets an art made on the spot with nothing but its serial set, so it does not
        // depend on what the player has learnt.
        _art.Clicked += () => _artCard.UpdateRightBySkill(new BpSkill { Serial = 10208 });
        _loading.Clicked += () => StartRoutine(Load());
        _guide.Clicked += () =>
        {
            // The colour is read at the press, not when the page wakes. The hint stays until the
            // guide calls the handler given to it below.
            game.ShowYindaoText($"点击<color={game.yindaoTextColor}>提示</color>", new Vector3(300, -150, 0));
            game.Element.Find<Guide>("Guide").SetPosition(_tip.Element, game.HideYindaoText);
        };
    }

    private void ShowPieces()
    {
        string[] places = ["芦湾村 · 村长宋断水", "芦湾渡 · 摆渡人阮三娘", "白虎山 · 采药的老人", "青石镇 · 铁匠铺", "临江府 · 论剑台", "回龙堤 · 旧闸", "江心洲 · 灯塔"];
        // The list hands over each row with its place, and the callback writes the text; the
        // sample has seven places.
        _list.Show(places, (row, place) => row.Find<Text>("Text").Value = place);

        _item.Show(32001, 12);
        _piece.Show(new RewardItem { Id = 21001, Randomatt = { "23|15|4003" }, StrengthenCount = 2 });
        // The two marks go to different things: IsBetter to the piece, IsNew to the item.
        _piece.IsBetter = _item.IsNew = true;
        _money.Show(Money.Gongxian, 2500);
        _empty.Clear();

        // The price is for as many things as the player has chosen.
        _amount.Most = 20;
        // Added after Most is set, so the handler takes no part in that step. The first price is
        // therefore drawn by the call below, without an amount, and later ones follow the chosen
        // number.
        _amount.Changed += many => _price.Show("300002", many);
        _price.Show("300002");

        _face.Show(10101);
        _stars.Show(3, 5);
        // 1248 of 1600 is 78 percent, so the bar is seen partly filled. The next one also passes
        // words of its own.
        _life.Show(1248, 1600);
        _qi.Show(62, 100, "真气 62");
    }

    private static IEnumerator Load()
    {
        // The slider has no real work behind it here, so the routine itself must hide it again
        // after five seconds.
        StGame.GetInstance().notice.FillSlider();
        yield return Wait.Seconds(5);
        StGame.GetInstance().notice.HideSlider();
    }
}
