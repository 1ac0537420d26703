using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>Most functions open with the story. Until then their button carries a lock and says so.</summary>
public sealed partial class mainbuttonlist
{
    private const string Locked = "完成主线任务，解锁此功能！";
    private const int Friends = 3, Meridians = 4, Contests = 6, Tower = 8, Trials = 9;

    /// <summary>The buttons that can be locked, by the number of their function in the tables.</summary>
    private Dictionary<int, (Button Button, Action Open)> Functions => field ??= new()
    {
        [2] = (worldbtn, _scene.OnClickworld),
        [Friends] = (btnPartner, PartnerOnClick),
        [Meridians] = (jingmaibtn, jingmaiBtnOnClick),
        [5] = (duanzaobtn, DuanzaoOnclick),
        [Contests] = (RankBtn, OpenContests),
        [Trials] = (shilianbtn, ShilianBtnOnClick),
        [10] = (shopbtn, ShopOnClick),
    };

    private void LockAll()
    {
        foreach (var (id, (button, _)) in Functions)
            Lock(button, id);
        Lock(xiuxingBtn, Contests);
    }

    private static void Lock(Button button, int function) => button.SetClick(() =>
    {
        Game.Tips.Show(Locked);
        Game.Tips.Show(Game.OpeningOf(function));
    });

    private void Unlock()
    {
        foreach (var (id, (button, open)) in Functions)
        {
            if (!Game.GetfunctionIsOpen(id))
                continue;
            Unlock(button, open);
            if (id is Contests or Trials)
                Unlock(xiuxingBtn, XiuxingBtnOnclick);
        }

        ObjXiuxing.Find("btn_tower/Image").Active = !Game.GetfunctionIsOpen(Tower);
        SetPracticeRedPiont(); // the new function may have something to do each day
    }

    private static void Unlock(Button button, Action open)
    {
        button.Element.Find("Image").Active = false;
        button.SetClick(open);
    }

    private void OpenContests()
    {
        Game.AreContestsOfToday = false;
        _scene.OnClickRank();
        LeavePractice();
    }
}
