using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Battle;

/// <summary>What the player can press: cards, auto-fight, skipping, and the two sheets.</summary>
public sealed partial class BattleController
{
    private const int Cards = 5;

    private const float Lacking = 0.4f, Idle = 0.55f;

    [Part("CardGroup/content")] private readonly Element transform_content_card = null!;
    [Part("Btns/Button_AI")] private readonly Button _auto = null!;
    [Part("Btns/Button_AI")] private readonly Image _autoGround = null!;
    [Part("Btns/Button_AI/Checkmark")] private readonly Element _autoMark = null!;
    [Part("Btns/Button_AI/Image")] private readonly Element _autoLock = null!;
    [Part("Btns/Button_skip")] private readonly Button _skip = null!;
    [Part("Btns/Button_cancel")] private readonly Button _leave = null!;
    [Part("Toggle")] private readonly Toggle btn_adm = null!;
    [Part("Toggle/Label")] private readonly Element text_adm = null!;
    [Part("Toggle_1")] private readonly Toggle btn_att = null!;
    [Part("Toggle_1/Label")] private readonly Element text_att = null!;
    [Part("Toggle_1/Label/Figures")] private readonly Rows _figures = null!;
    [Part("xiangqing")] private readonly Element transform_xiangqing = null!;
    [Part("xiangqing/skillitem")] private readonly ArtSheet _sheet = null!;

    private readonly CardItemController[] cardGroup = new CardItemController[Cards];

    /// <summary>It is the hero's turn, but the player reads a sheet or is in another window.</summary>
    private bool LooksAway => (btn_adm.On || btn_att.On || transform_xiangqing.Active || !Stage.IsInFront) && _duel.Hero.HasTurn && !_duel.IsPlaying && !_duel.Auto;

    /// <summary>Switches auto-fight off when the link is lost during a fight.</summary>
    public void CloseAutoFight()
    {
        if (!Game.GetfunctionIsOpen(StGame.AutoFight))
            return;
        Game.FightsByItself = _duel.Auto = false;
        ShowAuto();
    }

    private void BindControls()
    {
        _auto.Clicked += OnClickAI;
        _skip.Clicked += OnClickSkip;
        _leave.Clicked += OnClickReturn;
        btn_adm.Changed += OnClickADM;
        btn_att.Changed += OnClickADM_ATT;
        _skip.Interactable = false;
        for (var i = 0; i < Cards; i++)
            cardGroup[i] = transform_content_card.Child(i).Find<CardItemController>("Image");
    }

    private void InitCardGroupUI(IReadOnlyList<int> loadout)
    {
        for (var i = 0; i < Cards; i++)
        {
            var (place, card) = (i, cardGroup[i]);
            card.Init(i < loadout.Count ? Tables.data_skill.GetValueOrDefault(KeyOf(loadout[i])) : null);
            card.Tapped += () => OnClickIcon(place);
            card.Held += () => ShowSkillItem(card.dataSkill!);
            card.Released += HideSkillItem;
        }
    }

    private void LightCards()
    {
        for (var i = 0; i < Cards; i++)
            if (_duel.Cards[i] is { } art)
            {
                cardGroup[i].Light(_duel.Hero.HasTurn && !_duel.IsPlaying && _duel.Hero.CanPay(art), _duel.IsRipe(art));
                cardGroup[i].ShowPool(_duel.Hero.Pools[art.CostPool]);
            }
    }

    private void OnClickIcon(int card)
    {
        switch (_duel.Press(card))
        {
            case PressAnswer.TooDear:
                Game.Tips.Show(FightTexts.Shortage(_duel.Cards[card]!, Tables));
                break;
            case PressAnswer.StillPlaying:
                Game.Tips.Show("正在攻击");
                break;
            case PressAnswer.NotHisTurn:
                Game.Tips.Show("不是我的回合");
                break;
        }
    }

    private void OnClickAI()
    {
        if (!Game.GetfunctionIsOpen(StGame.AutoFight))
        {
            Game.TellClosed(StGame.AutoFight);
            return;
        }

        Stage.Haste.CountOnce(); // a double click must not switch it back at once
        Game.FightsByItself = _duel.Auto = !_duel.Auto;
        ShowAuto();
        if (_duel.Auto)
            _duel.ActNow();
    }

    private void OnClickSkip() => _duel.Skip();

    /// <summary>While the hero fights by himself the cards do not answer, so they are pale, and the button that ends this is red.</summary>
    private void ShowAuto()
    {
        _autoGround.Picture = Assets.Pages.Picture(_duel.Auto ? "round_red" : "round");
        _autoLock.Active = !Game.GetfunctionIsOpen(StGame.AutoFight);
        _autoMark.Active = _duel.Auto;
        transform_content_card.Alpha = _duel.Auto ? Idle : 1;
    }

    private void ShowSkillItem(DataSkill art)
    {
        transform_xiangqing.Active = true;
        _sheet.Show(art);
    }

    private void HideSkillItem() => transform_xiangqing.Active = false;

    private void OnClickADM(bool on) => Open(btn_adm, text_adm, on);

    private void OnClickADM_ATT(bool on)
    {
        Open(btn_att, text_att, on);
        if (on)
            ShowAllAtt();
    }

    /// <summary>One sheet is open at a time. Its button, Escape and a press beside it close it.</summary>
    private void Open(Toggle button, Element sheet, bool on)
    {
        sheet.Active = on;
        button.Element.Get<Shortcut>().Action = on ? () => button.On = false : null;
        if (on)
            CloseSheets(except: button);
    }

    private void CloseSheets(Toggle? except = null)
    {
        foreach (var button in new[] { btn_adm, btn_att })
            if (button != except)
                button.On = false;
    }

    private void CloseSheetsBeside()
    {
        if (!Stage.Pointer.JustPressed || !(btn_adm.On || btn_att.On))
            return;
        var pressed = Stage.Pointer.LastPressed;
        if (pressed?.IsBelow(btn_adm.Element) != true && pressed?.IsBelow(btn_att.Element) != true)
            CloseSheets();
    }

    /// <summary>
    /// All attributes of the hero at this moment of the fight. Those at zero are paler, so that the player sees at once what he has.
    /// </summary>
    private void ShowAllAtt() => _figures.Show(
        _duel.Hero.Attributes.Select(static (value, id) => (Id: id, Value: id == (int)BpAttributeName.Chp ? MathF.Max(0, value) : value)).Where(static figure => FightTexts.HasName(figure.Id)),
        static (Text entry, (int Id, float Value) figure) =>
        {
            var name = FightTexts.name_att_id(figure.Id).PadRight("当前气血".Length, '　'); // so the numbers stand below one another
            entry.Value = $"<color=wash>{name}</color>　{Rules.Sums.Figures.Shown(figure.Value)}";
            entry.Element.Alpha = figure.Value == 0 ? Lacking : 1;
        });
}
