using System.Globalization;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.World;

/// <summary>The ring of buttons around a person: who he is, and what the hero can do with him. The ring opens no pages itself.</summary>
public sealed partial class NPCController : GamePart
{
    private const float AngleBetween = 0.785f;

    /// <summary>What the buttons are called, in the order in which they go round.</summary>
    private static readonly Dictionary<BtnType, string> Actions = new()
    {
        [BtnType.Talking] = "对话",
        [BtnType.Enrol] = "学习",
        [BtnType.Making] = "制作",
        [BtnType.Relationship] = "关系",
        [BtnType.Duel] = "战斗",
        [BtnType.File] = "档案",
        [BtnType.Purchase] = "购买",
        [BtnType.Give] = "赠送",
    };

    [Part("btns")] private readonly Element transform_btns = null!;
    [Part("btns/Image_icon")] private readonly Image image_icon = null!;
    [Part("notice")] private readonly Element transform_notice = null!;
    [Part("notice/Text/Name")] private readonly Text text_name = null!;
    [Part("notice/Text/Desc")] private readonly Text text_desc = null!;
    [Part("Image_close")] private readonly Button btn_close = null!;

    private readonly StTask _tasks = new();
    private Button[] btns = [];

    /// <summary>Raised when the player has pressed a button: the name of the action, and the person.</summary>
    public event Action<string, BpNPC>? npcAction;

    public enum BtnType
    {
        Talking,
        Enrol,
        Making,
        Relationship,
        Duel,
        File,
        Purchase,
        Give,
    }

    /// <summary>A talk is marked, and nothing else: neither a fight nor something to be bought or made.</summary>
    public bool IsOnlyToTalk => Array.TrueForAll(btns, button => IsMarked(button) == (button == btns[(int)BtnType.Talking]));

    public BpNPC? currentNpc { get; private set; }

    public DataNPC? dataNPC { get; private set; }

    /// <summary>In canvas units, from the middle of the ring to the middle of each button.</summary>
    [Setting]
    public float Radius { get; set; } = 200;

    /// <summary>In canvas units, from the middle of the ring to the card that describes the person.</summary>
    [Setting]
    public float Aside { get; set; } = 504;

    /// <summary>Half the width and height that the ring needs to be seen whole.</summary>
    [Setting]
    public Vector2 Room { get; set; } = new(280, 300);

    /// <param name="worn">The map thing whose picture this one has in a scene of the story; null for its own picture.</param>
    public void InitNPC(BpNPC npc, string? worn = null)
    {
        currentNpc = npc;
        dataNPC = Tables.GetDataNPC(KeyOf(npc.CfgId));
        if (dataNPC is not { } row)
            return;
        image_icon.Picture = Assets.GetNPCIcon(worn ?? KeyOf(Game.LookOf(npc.CfgId, npc.Id) ?? row.GetInt(DataNPC.DataHeader.ICON)));
        text_name.Value = row.GetData(DataNPC.DataHeader.NAME);
        text_desc.Value = row.GetData(DataNPC.DataHeader.DESC);
        for (var action = BtnType.Talking; action <= BtnType.Give; action++)
            btns[(int)action].Interactable = Allows(action, npc, row);
        Mark(BtnType.Talking, _tasks.HasNews(npc));
        Mark(BtnType.Relationship, Game.MasterToGreet is not null);
        Mark(BtnType.Duel, _tasks.IsToFight(npc));
        string[] made = Tables.data_npcmake.TryGetValue(row.GetData(DataNPC.DataHeader.make), out var bench)
            ? [.. ListCell.Ids(bench.GetData(DataNPCMake.DataHeader.make))]
            : [];
        Mark(BtnType.Making, _tasks.WantedFrom(npc).Any(made.Contains));
        Mark(BtnType.Purchase, !_tasks.WantedFrom(npc).All(made.Contains));
        ActiveBtns();
    }

    /// <summary>Puts the ring around a point of the screen, and as near to it as it can be seen whole.</summary>
    public void Surround(Vector2 place)
    {
        var edge = (Stage.CanvasSize / 2) - Room;
        transform_btns.Position = Vector2.Clamp(place, -edge, edge);
        var side = transform_btns.Position.X + Aside + (transform_notice.Size.X / 2) < Stage.CanvasSize.X / 2 ? 1 : -1;
        transform_notice.Position = transform_btns.Position + new Vector2(side * Aside, 0);
    }

    /// <summary>Where the guide can place its words: below the ring, or above it when it stands low, so that they hide neither ring nor card.</summary>
    public (float X, float Y) Outside
    {
        get
        {
            const float Away = 112;
            var ring = transform_btns.Position;
            return (ring.X, ring.Y + ((Room.Y + Away) * (ring.Y > 0 ? -1 : 1)));
        }
    }

    public void OnClick(string name)
    {
        if (!Enum.TryParse<BtnType>(name, out var action) || currentNpc is not { } npc)
            return;
        Log.Info(Actions[action]);
        npcAction?.Invoke(name, npc);
    }

    public void OnClickBG() => Element.Active = false;

    /// <summary>The first button stands to the right of the middle, the others follow clockwise.</summary>
    public void ActiveBtns()
    {
        var place = 0;
        foreach (var button in btns.Where(static button => button.Element.Active))
        {
            var angle = AngleBetween * place++;
            button.Element.Position = new Vector2(MathF.Cos(angle), -MathF.Sin(angle)) * Radius;
        }
    }

    protected override void Wake()
    {
        btns = [.. Enum.GetNames<BtnType>().Select(name => transform_btns.Find<Button>(name))];
        foreach (var (action, button) in btns.Index())
        {
            button.SetClick(() => Take(() => OnClick(button.Element.Name)));
            button.Refused = () => Game.Tips.Show(WhyNot((BtnType)action));
        }

        btn_close.SetClick(() => Take(OnClickBG));
        Element.Add(new Shortcut { Key = Key.Enter, Action = PressWhatMatters });
    }

    protected override void Enabled()
    {
        ActiveBtns();
        Stage.Haste.LetRead(transform_notice); // one press of Enter too many must not begin a fight
    }

    /// <summary>Whoever has pressed a person several times presses on for a moment when the ring is there, and means no part of it.</summary>
    private void Take(Action click)
    {
        if (!Stage.Haste.IsOneMore)
            click();
    }

    private void PressWhatMatters()
    {
        if (!Lesson.IsPointing) // the guide wants the player to find the button
            (Array.Find(btns, IsMarked) ?? btns[(int)BtnType.Talking]).Click();
    }

    private static bool IsMarked(Button button) => button.Element.Find("dot").Active;

    /// <summary>Shows a red point on a button if something waits there and the button is on.</summary>
    private void Mark(BtnType action, bool waits) => btns[(int)action].Element.Find("dot").Active = waits && btns[(int)action].Interactable;

    private bool Allows(BtnType action, BpNPC npc, DataNPC row) => action switch
    {
        BtnType.Enrol => Game.IsTaughtBy(npc),
        BtnType.Making => Makes(row),
        BtnType.Relationship => row.GetInt(DataNPC.DataHeader.RELATIONSHIP) == Game.GetUser().Menpai,
        BtnType.Duel => Fights(npc, row),
        BtnType.File => row.GetInt(DataNPC.DataHeader.SHOWINFO) == 1,
        BtnType.Purchase => Number(row, DataNPC.DataHeader.SELL) > 0,
        BtnType.Give => Number(row, DataNPC.DataHeader.QUEST) > 0 &&
            Tables.GetDataGift(KeyOf(Number(row, DataNPC.DataHeader.QUEST))) is { } gifts && _tasks.Check(gifts.GetData(DataGift.DataHeader.LIMIT2)),
        _ => true,
    };

    /// <summary>Whether this person makes things. Some only begin when a certain task is done.</summary>
    private static bool Makes(DataNPC row) =>
        Tables.GetDataNPCmake(row.GetData(DataNPC.DataHeader.make)) is { } make &&
        Game.GetTask(make.GetData(DataNPCMake.DataHeader.limit2)) is null or { Status: BpTaskStatus.Done };

    private bool Fights(BpNPC npc, DataNPC row) =>
        (Number(row, DataNPC.DataHeader.PK1) > 0 || Number(row, DataNPC.DataHeader.PK2) > 0) &&
        (Tables.GetDataMapEvemt(npc.MapEventID) is not { } place || _tasks.Check(place.GetData(DataMapEvent.DataHeader.PKLIMIT)));

    private static int Number(DataNPC row, DataNPC.DataHeader cell) =>
        int.TryParse(row.GetData(cell), CultureInfo.InvariantCulture, out var number) ? number : -1;
}
