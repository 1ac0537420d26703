/*
 * Shows the form for a new hero and holds the chosen sex, on which the portrait, the proposed name
 * and the head sent to the server depend. Wake fills in pictures and explanations, binds the
 * controls, the points and the request, and then chooses the man, so that the page opens with a
 * sex and a name already set. Later changes of sex also go through Choose.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Login;

/// <summary>
/// The page on which the player makes a new hero: sex and name are in this file, the points in <c>EnterGame.Points.cs</c>, and the request to the
/// server in <c>EnterGame.Creation.cs</c>.
/// </summary>
public sealed partial class EnterGame : GamePart
{
    /// <summary>
    /// Each number picks a body and an icon picture, and the chosen one goes to the server as
    /// HeadId.
    /// </summary>
    private const int Man = 100, Woman = 101;

    [Part("headimg/ima_2")] private readonly Image _man = null!;
    [Part("headimg/ima_1")] private readonly Image _woman = null!;
    [Part("headimg/rolebtn_1")] private readonly Button _toMan = null!;
    [Part("headimg/rolebtn_2")] private readonly Button _toWoman = null!;
    [Part("InputField")] private readonly InputField Playername = null!;
    [Part("InputField/random")] private readonly Button NameBtn = null!;
    [Part("signature/name")] private readonly Text _signature = null!;
    [Part("info")] private readonly Button infobutton = null!;
    [Part("infoatt")] private readonly Element infoatt = null!;
    [Part("infoatt/Text")] private readonly Element _explanations = null!;
    [Part("fh/fhbtn")] private readonly Button _back = null!;

    /// <summary>
    /// Made once and kept. With a fixed seed, a new generator for each draw would repeat the same
    /// numbers, and RandomName would never get past a forbidden name.
    /// </summary>
    private Random ro => field ??= Assets.Settings.Dice();
    private Sex sex;

    private int Head => sex == Sex.Man ? Man : Woman;

    /// <summary>Called by a page that leads here: unpacks the pictures of this page ahead, so that it opens without a delay.</summary>
    public static void Prepare()
    {
        // Of the two portraits only the man's is prepared, because Wake opens the page with him.
        foreach (var picture in new[] { Assets.Pages.Picture("hero"), Assets.GetNPCBody($"{Man}"), Assets.GetNPCIcon(Man) })
            Game.Stage.Expect(picture);
    }

    protected override void Wake()
    {
        ShowFaces();
        fillAttInfo();
        BindPoints();
        BindCreation();
        Playername.Changed += name => _signature.Value = name;
        NameBtn.SetClick(NameBtnCilck);
        _toMan.SetClick(BtnmanClick);
        _toWoman.SetClick(BtnWomenClick);
        infobutton.SetClick(() => infoatt.Active = true);
        infoatt.Get<Shortcut>().Action = () => infoatt.Active = false;
        _back.SetClick(ReturnProfile);
        // Comes last: it sets a name, and the signature can follow only when its handler is
        // already attached.
        BtnmanClick();
    }

    protected override void EachFrame()
    {
        if (infoatt.Active && Stage.Pointer.JustPressed && !infoatt.Contains(Stage.Pointer.Position))
            infoatt.Active = false;
    }

    private static void ReturnProfile() => Game.Scenes.GoTo(StGame.GameScene.Profile);

    private void BtnmanClick() => Choose(Sex.Man);

    private void BtnWomenClick() => Choose(Sex.Woman);

    private void Choose(Sex chosen)
    {
        sex = chosen;
        // The button of the chosen sex is switched off. For a man, _man is shown and only _toWoman
        // can be pressed.
        _man.Element.Active = _toWoman.Interactable = sex == Sex.Man;
        _woman.Element.Active = _toMan.Interactable = sex == Sex.Woman;
        // The given names differ by sex, so a new one is drawn, which also replaces a name that
        // the player has typed.
        NameBtnCilck();
    }

    private void NameBtnCilck() => Playername.Value = RandomName();

    private void ShowFaces()
    {
        _man.Picture = Assets.GetNPCBody($"{Man}");
        _woman.Picture = Assets.GetNPCBody($"{Woman}");
        _toMan.Element.Get<Image>().Picture = Assets.GetNPCIcon(Man);
        _toWoman.Element.Get<Image>().Picture = Assets.GetNPCIcon(Woman);
    }

    private void fillAttInfo()
    {
        for (var i = 0; i < Gifts; i++)
        {
            // Relies on the four talents having consecutive numbers from Sta, in the order of the
            // texts: i = 2 reads row Sta + 2 and fills text "3". A missing row leaves its text
            // empty.
            var gift = Tables.GetDataAttribute($"{(int)BpAttributeName.Sta + i}");
            _explanations.Find<Text>($"{i + 1}").Value = gift?.GetData(DataAttribute.DataHeader.DESC) ?? "";
        }
    }
}
