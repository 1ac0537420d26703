using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.World;

/// <summary>Gathering on the map (picking, digging, felling): what it costs, how long it takes, what it brings.</summary>
public sealed partial class MainController
{
    private const string NoSkill = "100";
    private const float ShortWork = 1.5f, LongWork = 5;

    /// <summary>The thing on the map disappears when the hero has gathered it.</summary>
    private bool caijiflag;

    /// <summary>The cell on which the hero has asked to work. When the answer comes, he may be dealing with another one.</summary>
    private Cell? _workplace;

    public bool JudgeSkillIsEnough(string id, string caiji)
    {
        if (id == NoSkill)
            return true;
        var needed = ListCell.Single(caiji).Int(0);
        if (Game.GetWorkSkillByID(id)?.Level >= needed)
            return true;
        Game.Tips.Show($"{Tables.GetDataWorkSkill(id)?.GetData(DataWorkSkill.DataHeader.name)}需达到{needed}级，先在药谷练练！");
        return false;
    }

    /// <summary>Asks the server to take the vitality that the work costs. The work begins with its answer.</summary>
    public void WorkSkillXiaohao(int skillid, int mapid)
    {
        _workplace = currentElement;
        AwaitAnswer();
        Link.Send(new C2GS { Gather = new() { Id = mapid, WorkSkillId = skillid } });
    }

    /// <param name="flag">1 for a thing that disappears when it has been gathered.</param>
    public void JinduFun(Cell element, int flag)
    {
        if (EventAt(element) is not { } point)
            return;
        var hasDrop = Tables.data_itembag.ContainsKey(point.GetData(DataMapEvent.DataHeader.DROP));
        switch (point.GetData(DataMapEvent.DataHeader.JINDUTIAO))
        {
            case "" or "0":
                if (hasDrop)
                    Harvest(element, hasDrop, flag);
                else
                    Game.HaveMet(element.CurrentNpc!);

                break;
            case "1": StartRoutine(jinduTime(element, 1, hasDrop, flag == 1)); break;
            case "2": StartRoutine(jinduTime(element, 2, hasDrop, flag == 1)); break;
        }
    }

    /// <summary>Tells the player what the hero has found.</summary>
    public void ReceiveDrop(RewardBundle reward)
    {
        foreach (var item in reward.Item)
        {
            if (Catalogue.Name(item.Id, Tables) is { Length: > 0 } name)
                Game.Tips.Show($"获得了{name}×{item.NumBag}");
            else
                Log.Info("ERROR");
        }
    }

    private IEnumerator jinduTime(Cell element, int type, bool flag, bool isdestory)
    {
        _busy.Active = true;
        var isShort = type == 1;
        astar.StartRoutine(astar.CreateXioahuiJinDuTiao(element, "jindutiao", isShort ? "jindutiao_short" : "jindutiao_long"));
        yield return Wait.Seconds(isShort ? ShortWork : LongWork);
        _busy.Active = false;
        astar.DestroyJindutiao(element);
        Harvest(element, flag, isdestory ? 1 : 0);
    }

    /// <summary>The find, its price and the empty place are saved together or not at all.</summary>
    private void Harvest(Cell element, bool hasDrop, int flag) => Link.Together(() =>
    {
        if (hasDrop)
            Getjinduitem(element);
        else if (element.CurrentNpc is { } point)
            Game.HaveMet(point);
        Xiaohaojinduitem(element, flag);
    });

    private static void Getjinduitem(Cell element)
    {
        if (EventAt(element) is not { } point)
            return;
        Game.Income.AskFor([point.GetInt(DataMapEvent.DataHeader.DROP)], StGame.AddItemType.drop, point.GetInt(DataMapEvent.DataHeader.SERIAL));
        Game.HaveMet(element.CurrentNpc!);
    }

    private void Xiaohaojinduitem(Cell element, int flag)
    {
        if (EventAt(element) is not { } point || element.CurrentNpc is not { } npc)
            return;
        var cost = point.GetData(DataMapEvent.DataHeader.XIAOHAO);
        if (Tables.data_itembag.ContainsKey(cost))
            Game.Spending.Pay(cost, StGame.RemoveItemType.npc);
        UpdateTarget_200(npc);
        if (flag == 1 && Tables.GetDataNPC(KeyOf(npc.CfgId)) is { } row)
            astar.DestroyGrid(element, row);
    }

    private static DataMapEvent? EventAt(Cell element) =>
        element.CurrentNpc is { } npc ? Tables.GetDataMapEvemt(npc.MapEventID) : null;
}
