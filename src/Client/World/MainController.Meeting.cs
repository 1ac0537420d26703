using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>What happens when the hero has reached somebody or something.</summary>
public sealed partial class MainController
{
    public void MoveToNPC(Map.Element element)
    {
        if (element.CurrentNpc is not { } npc || EventAt(element) is not { } place)
            return;
        currentElement = element;
        if (!sttask.CheckNpc(npc))
        {
            Talking(element);
            return;
        }

        switch ((NPCType)place.GetInt(DataMapEvent.DataHeader.SORT))
        {
            // A place of work counts as visited when it has been emptied.
            case NPCType.InteractedNonDestroyedItem:
                Gather(element, place, isGone: false);
                return;
            case NPCType.InteractedDestroyedNonrenewedItem or NPCType.InteractedDestroyedRenewedItem:
                Gather(element, place, isGone: true);
                return;
            case NPCType.SendWorld:
                Log.Info("STOp");
                OpenWorldMap(toTravel: true);
                break;
            case NPCType.SendOther:
                SendOther(place);
                break;
            case NPCType.Board:
                OnClickBoard(place);
                break;
            case NPCType.FishingNpc:
                PageOpener.Open("FishPanel", Element);
                break;
            case NPCType.ShengWang:
                if (Game.GetShengWangUnlock(place.GetInt(DataMapEvent.DataHeader.MAPID)))
                    _menu.CreatPrestigePanel();
                else
                    Game.ShowTips("此地图声望暂未开启！");
                break;
            default:
                Talking(element);
                break;
        }

        npc.Interacted = true;
    }

    private void Gather(Map.Element element, DataMapEvent place, bool isGone)
    {
        if (Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID)) is not { } point)
            return;
        var skill = point.GetData(DataNPC.DataHeader.caijitype);
        if (!JudgeSkillIsEnough(skill, point.GetData(DataNPC.DataHeader.caiji)))
            return;
        caijiflag = isGone;
        if (skill == NoSkill)
            JinduFun(element, isGone ? 1 : 0);
        else
            WorkSkillXiaohao(point.GetInt(DataNPC.DataHeader.caijitype), place.GetInt(DataMapEvent.DataHeader.SERIAL));
    }
}
