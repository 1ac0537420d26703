using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>A place on the world map.</summary>
public sealed class Node : GamePart
{
    [Part("name")] private readonly Button btn_name = null!;
    [Part("name")] private readonly Image _plate = null!;
    [Part("new")] private readonly Element im_xin = null!;
    [Part("goal")] private readonly Element _goal = null!;

    /// <summary>What the role's record holds of this place.</summary>
    public BpNode node { get; private set; } = null!;

    public DataNode dataNode { get; private set; } = null!;

    /// <summary>The hero can go there: the story has opened the place, and no other school owns it.</summary>
    public bool interactable { get; private set; }

    /// <summary>The hero has the experience that the place asks for.</summary>
    public bool lianlianCost { get; private set; }

    /// <summary>The task that the player follows goes on there, or the person whom the hero visits is there.</summary>
    public bool IsGoal => _goal.Active;

    public MainController mainController { get; set; } = null!;

    /// <param name="isGoal"><see cref="IsGoal"/></param>
    public void Init(DataNode row, bool isGoal)
    {
        dataNode = row;
        node = Game.listnode[row.GetData(DataNode.DataHeader.SERIAL)];
        interactable = Game.IsOpen(row);
        lianlianCost = Game.GetUser().Lilianzhi >= row.GetInt(DataNode.DataHeader.LIMIT_LILIAN);
        if (node.NodeStatus is -1 or 1)
            interactable = lianlianCost = node.NodeStatus == 1;
        Element.Position = new Vector2(row.GetInt(DataNode.DataHeader.X), row.GetInt(DataNode.DataHeader.Y));
        Show(Element.Get<Image>(), row.GetData(DataNode.DataHeader.ICON));
        Show(_plate, row.GetData(DataNode.DataHeader.TEXT));
        if (row.GetInt(DataNode.DataHeader.MIAN) is >= 1 and <= 3)
            Element.Get<Image>().Colour = Rgba.White.WithAlpha(interactable ? 1 : 0);
        _goal.Active = isGoal;
        im_xin.Active = interactable && lianlianCost && node.Isfirst;
    }

    protected override void Wake()
    {
        Element.Get<Button>().SetClick(Choose);
        btn_name.SetClick(Choose);
    }

    /// <summary>The same as a press on the place: describes it, or tells why it is closed.</summary>
    public void Choose()
    {
        mainController.TellOfWorld(interactable ? Description : null);
        if (!interactable)
            Game.Tips.Show(dataNode.GetData(DataNode.DataHeader.SHUOMING));
        else if (mainController.world_chuansong_jianghu)
            mainController.InitConfirm(this);
    }

    /// <summary>Shown to a player who only looks at the map: what the place is like, and how to get there.</summary>
    private string Description =>
        $"{dataNode.GetData(DataNode.DataHeader.NAME)}：{dataNode.GetData(DataNode.DataHeader.DESC)}\n"
        + (node.Id == Game.GetUser().Guanka ? "你就在这里。" : "想去的话，到传送阵敲敲钟，就有船来接。");

    private static void Show(Image image, string picture)
    {
        image.Picture = Assets.GetVillageIcon(picture);
        image.TakeNaturalSize();
    }
}
