/*
 * Fills, shows and hides the panel for a destination. Both forms of InitConfirm write the
 * description through OnClickConfirmNandu and end with ShowConfirm; the one for ways fills it
 * again when the player picks another destination. HideConfirm and ShowReturn both close the
 * description through HideDescription, and differ in what they do with the return button and the
 * element around it. For ShowReturn that depends on worldMap.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>The panel that describes a destination and lets the hero go there: a place of the world map, or the far end of a way.</summary>
public sealed partial class MainController
{
    private const string Produce = "特产", Loot = "掉落";

    [Part("Confirm")] private readonly Element transform_confirm = null!;
    [Part("Confirm/Image_di_hei")] private readonly Element image_confirm_di = null!;
    [Part("Confirm/Image_bg")] private readonly Element image_confirm_bg = null!;
    [Part("Confirm/Image_line")] private readonly Element image_confirm_fengge = null!;
    [Part("Confirm/Image_icon")] private readonly Image image_confirm_icon = null!;
    [Part("Confirm/Text_name")] private readonly Text text_confirm_name = null!;
    [Part("Confirm/Text_desc")] private readonly Text text_confirm_desc = null!;
    [Part("Confirm/power")] private readonly Text _difficulty = null!;
    [Part("Confirm/diaoluo")] private readonly Element transform_comfrim_diaoluo = null!;
    [Part("Confirm/diaoluo/Text")] private readonly Text _lootLabel = null!;
    [Part("Confirm/btns_nandu")] private readonly Element transform_comfrim_btns_nandu = null!;
    [Part("Confirm/xiaohao")] private readonly Element transform_comfrim_xiaohao = null!;
    [Part("Confirm/xiaohao/Text")] private readonly Text _costLabel = null!;
    [Part("Confirm/Button_tanshuo")] private readonly Button btn_confirm_tanshuo = null!;
    [Part("Confirm/Button_cancel")] private readonly Button btn_confirm_cancel = null!;
    [Part("Confirm/Return")] private readonly Button btn_confirm_return = null!;

    /// <summary>The place whose panel was filled last.</summary>
    private Node? tempNode;

    /// <summary>Describes a place of the world map.</summary>
    public void InitConfirm(Node node)
    {
        // Ends before tempNode or the panel is touched, so a description that is already open
        // stays.
        if (node == currentNode)
        {
            Game.Tips.Show("你就在这里。");
            return;
        }

        var row = node.dataNode;
        tempNode = node;
        AskForExperience(node);
        OnClickConfirmNandu(row);
        _costLabel.Value = Need;
        // The first match wins: a school with MIAN 1 is labelled Loot, not Produce. With no match
        // the label keeps the text of the panel before.
        _lootLabel.Value = (row.GetInt(DataNode.DataHeader.MIAN), node.node.NodeType) switch
        {
            (2, _) or (_, NodeType.School) => Loot,
            (1, _) => Produce,
            _ => _lootLabel.Value,
        };
        // A way with two ends may have left these buttons on.
        transform_comfrim_btns_nandu.Active = false;
        ShowConfirm();
    }

    /// <summary>Describes where a way leads, and what it costs to go there.</summary>
    public void InitConfirm(DataMapEvent mapEvent)
    {
        // No person, or a person without ways, gives an empty array, and the panel stays as it
        // was.
        var ways = Tables.GetDataNPC(mapEvent.GetData(DataMapEvent.DataHeader.NPCID)) is { } person ? WaysOf(person) : [];
        if (ways.Length == 0)
            return;
        var chosen = ways[0];
        transform_comfrim_btns_nandu.Active = ways.Length > 1;
        if (ways.Length > 1)
        {
            // Only Button_0 and Button_1 are filled, so a third way would not be offered. The
            // check above guarantees that ways[1] exists.
            for (var k = 0; k < 2; k++)
            {
                // Each button needs its own copy: the closures of a for loop share one k, which is
                // 2 after the loop, so both buttons would ask for ways[2].
                var choice = k;
                var button = DestinationButton(k);
                button.Element.Find<Text>("Text").Value = MapOf(ways[k])?.GetData(DataMap.DataHeader.COMMEN) ?? "";
                button.SetClick(() => Choose(choice));
            }
        }

        Choose(0);
        _lootLabel.Value = Loot;
        // Passes a function and not the number, because chosen changes when the player presses the
        // other button; a later call gets the way chosen by then.
        AskForGoods(mapEvent, () => chosen);
        ShowConfirm();

        void Choose(int choice)
        {
            chosen = ways[choice];
            // With a single way the loop does not run, as the buttons are hidden then.
            for (var k = 0; ways.Length > 1 && k < 2; k++)
            {
                DestinationButton(k).Element.Get<Image>().Colour = k == choice ? Rgba.White : Rgba.White.WithAlpha(0);
                DestinationButton(k).Element.Find<Text>("Text").Colour = k == choice ? Rgba.White : new Rgba(0, 0, 0);
            }

            if (Tables.GetDataNode(MapOf(chosen)?.GetData(DataMap.DataHeader.MAPGROUP) ?? "") is { } place)
                OnClickConfirmNandu(place);
        }
    }

    /// <summary>Fills in the description of a place. Its price, and what the buttons do, stay as they are.</summary>
    public void OnClickConfirmNandu(DataNode row)
    {
        ShowLoot(row);
        var difficulty = Game.GetDifficulty(row.GetData(DataNode.DataHeader.SERIAL));
        _difficulty.Value = difficulty.Length > 0 ? "难度:" + difficulty : "";
        text_confirm_name.Value = row.GetData(DataNode.DataHeader.NAME);
        text_confirm_desc.Value = row.GetData(DataNode.DataHeader.DESC);
        btn_confirm_tanshuo.Interactable = btn_confirm_cancel.Interactable = true;
        image_confirm_icon.Picture = Assets.GetVillageIcon(row.GetData(DataNode.DataHeader.ICON));
        // Must follow the new picture, whose size it takes.
        image_confirm_icon.TakeNaturalSize();
    }

    public void ShowConfirm()
    {
        transform_confirm.Active = true;
        ShowDescription(true);
        Stage.Haste.LetRead(image_confirm_bg); // the Enter key pays the fare
        btn_confirm_return.Element.Active = false;
    }

    public void HideConfirm()
    {
        btn_confirm_return.Element.Active = false;
        HideDescription();
    }

    /// <summary>Hides the description. On the world map the button back into the city stays.</summary>
    public void ShowReturn()
    {
        HideDescription();
        // The return button lies inside transform_confirm, so on the world map that element must
        // stay active; elsewhere it is switched off as a whole.
        btn_confirm_return.Element.Active = worldMap;
        if (!worldMap)
            transform_confirm.Active = false;
    }

    private void BindConfirm()
    {
        btn_confirm_cancel.SetClick(ShowReturn);
        btn_confirm_return.SetClick(OnClickKaijieJinru);
        btn_canel.SetClick(OnClickCanelCity);
    }

    /// <summary>
    /// Also switches off loot, cost and the choice of destination. ShowDescription(true) does not
    /// bring these back, so whoever fills the panel has to, as InitConfirm does with the
    /// destination buttons.
    /// </summary>
    private void HideDescription()
    {
        ShowDescription(false);
        btn_confirm_tanshuo.Interactable = btn_confirm_cancel.Interactable = false;
        transform_comfrim_diaoluo.Active = transform_comfrim_xiaohao.Active = transform_comfrim_btns_nandu.Active = false;
    }

    private void ShowDescription(bool isShown) =>
        image_confirm_di.Active = image_confirm_bg.Active = image_confirm_fengge.Active = image_confirm_icon.Element.Active =
            text_confirm_name.Element.Active = text_confirm_desc.Element.Active = _difficulty.Element.Active =
                btn_confirm_tanshuo.Element.Active = btn_confirm_cancel.Element.Active = isShown;

    /// <summary>
    /// Goes from the number of a way to its DataTP row, and from there to the map; without a DataTP
    /// row the result is null.
    /// </summary>
    private static DataMap? MapOf(int way) => Tables.GetDataTP(KeyOf(way)) is { } row ? Tables.GetDataMap(row.GetData(DataTP.DataHeader.MAP)) : null;

    private Button DestinationButton(int index) => transform_comfrim_btns_nandu.Find<Button>($"Button_{index}");
}
