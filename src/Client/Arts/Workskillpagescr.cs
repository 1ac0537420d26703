/*
 * Shows the list of crafts with the details of the chosen one, and the hero's vigour with a
 * countdown to its next point. WorkSkillOnclick redraws the list and the details from _chosen and
 * the tables. The vigour runs on its own path: GetHuoli asks the server, Read stores the seconds
 * from the answer in nexttime, and fillHuoli starts RecoverHuoli, which counts them down. Only one
 * such countdown may run at a time, as it changes both nexttime and the hero's vigour.
 */
using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Act;

namespace Mofeng.Client.Arts;

/// <summary>
/// The crafts of everyday life, and the vigour that they cost. This page only shows them: the hero gets better at a craft by doing it.
/// </summary>
public sealed class Workskillpagescr : GamePart, IMessageObserver
{
    private const int Help = 1;
    private const string FirstCraft = "101";

    /// <summary>Masters do these for the hero. Both live in the town of smiths.</summary>
    private static readonly Dictionary<string, string> Masters = new() { ["103"] = "鲁大锤", ["104"] = "苏针儿" };

    /// <summary>The picture for each craft: woods for herbs, water for fish, and the masters' own benches.</summary>
    private static readonly Dictionary<string, string> Places = new() { [FirstCraft] = "forge_5", ["102"] = "forge_3", ["103"] = "forge_1", ["104"] = "forge_2" };

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("btnHelp")] private readonly Button _help = null!;
    [Part("list")] private readonly Rows _crafts = null!;
    [Part("Page/view/Place")] private readonly Image _place = null!;
    [Part("Page/name")] private readonly Text _name = null!;
    [Part("Page/level")] private readonly Text _level = null!;
    [Part("Page/exp")] private readonly Bar _exp = null!;
    [Part("Page/des")] private readonly Text _description = null!;
    [Part("Page/products")] private readonly Rows _products = null!;
    [Part("huoli/num")] private readonly Bar _vigour = null!;
    [Part("huoli/time")] private readonly Text _time = null!;
    [Part("huoli/Adbtn")] private readonly Button _advert = null!;
    [Part("huoli/Adtxt")] private readonly Text _advertOffer = null!;

    private string _chosen = FirstCraft;
    /// <summary>
    /// Seconds to the next point of vigour. Read sets it from the server's answer, and RecoverHuoli
    /// counts it down and refills it.
    /// </summary>
    private int nexttime;
    private Routine? _recovery;

    private static int maxhuoli => Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huoli_max);

    public bool Read(GS2C message)
    {
        if (message.Field == GS2C.ServerDateFieldNumber)
            GetHuoli(); // after a lost link, or when the computer has slept: vigour has grown meanwhile
        // The server date is not claimed by the branch above; it only triggers a new request,
        // whose answer comes through here later.
        if (!Link.IsFor(this))
            return false;
        // A failed answer leaves nexttime alone, so the countdown restarts below from the number
        // it had reached.
        if (message.VitalityRet is { Result: ResultType.Success } strength)
            nexttime = strength.NextGetVitalityTime;
        fillHuoli();
        return true;
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _help.SetClick(static () => Game.ShowShuoming(Help, true));
        _advert.SetClick(Rest);
    }

    /// <summary>The hero can rest only once a day, so the rest is refused while his vigour is full.</summary>
    private void Rest()
    {
        if (Game.GetUser().Vitality >= maxhuoli)
            Game.Tips.Show("活力已达上限！");
        else
            Game.Adverts.Watch(this, Operate.Huoli, _advert);
    }

    /// <summary>
    /// This redraws the bar and the offer only; the countdown goes on undisturbed.
    /// </summary>
    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, ShowVigour, listens);

    protected override void FirstFrame()
    {
        WorkSkillOnclick(FirstCraft);
        // Shows the vigour already known, without waiting for the answer to GetHuoli. The
        // countdown starts only with that answer.
        ShowVigour();
        GetHuoli();
    }

    private void GetHuoli() => Link.Ask(this, new C2GS { Vitality = new() });

    private void WorkSkillOnclick(string id)
    {
        _chosen = id;
        // All rows are filled again so that the chosen mark moves from the old craft to the new
        // one, which is why _chosen is set before. It also precedes the check below, so the list
        // appears even when the details cannot be filled.
        _crafts.Show(Tables.data_life.Keys, FillCraft);
        if (Game.GetWorkSkillByID(id) is not { } craft || Tables.GetDataLife(id) is not { } row)
            return;
        _place.Picture = Assets.Pages.Picture(Places.GetValueOrDefault(id, "forge_0"));
        _name.Value = craft.Name;
        _level.Value = $"{craft.Level}级";
        _exp.Show(craft.Exp, craft.NextExp);
        _description.Value = Tables.GetDataWorkSkill(id)?.GetData(DataWorkSkill.DataHeader.use) ?? "";
        // Products missing from the item table are dropped here, because FillProduct looks them up
        // there without a check.
        _products.Show(
            ListCell.Entries(row.GetData(DataLife.DataHeader.item)).Where(static product => Tables.data_item.ContainsKey(product[0])),
            (element, product) => FillProduct(element, product, craft));
        _products.ToTop();
    }

    private void FillCraft(Element row, string id)
    {
        var craft = Game.GetWorkSkillByID(id);
        row.Find<Text>("Text").Value = craft?.Name ?? "";
        var master = Masters.GetValueOrDefault(id);
        row.Find<Text>("level").Value = master is null ? $"{craft?.Level}级" : $"找{master}";
        row.Find("chosen").Active = id == _chosen;
        var button = row.Get<Button>();
        // A craft with a master cannot be chosen. Its row names him instead of a level, and a
        // refused press tells the player where to find him.
        button.Interactable = master is null;
        button.Refused = () =>
        {
            Game.Tips.Show("此功能暂未开放！");
            Game.Tips.Show($"这门手艺，青石镇的{master}替你做。");
        };
        button.SetClick(() => WorkSkillOnclick(id));
    }

    private static void FillProduct(Element element, Entry product, WorkSkill craft)
    {
        var item = Tables.data_item[product[0]];
        var need = product.Int(1);
        element.Find<Thing>("Thing").Show(product.Int(0));
        element.Get<Button>().SetClick(() => Game.Details.Show(product.Int(0)));
        element.Find<Text>("name").Value = item.GetData(DataItem.DataHeader.NAME);
        // The entry's second number is the craft level needed: with a need of 3, level 2 shows the
        // line in red and level 3 shows it plain.
        var text = $"{craft.Name}等级：{need}";
        element.Find<Text>("need").Value = craft.Level < need ? $"<color=red>{text}</color>" : text;
        element.Find<Text>("get").Value = "产出地：" + item.GetData(DataItem.DataHeader.address);
    }

    private void fillHuoli()
    {
        ShowVigour();
        // Without this stop each answer would add another routine, and together they would count
        // nexttime down too fast and give vigour too often.
        _recovery?.Stop();
        _recovery = StartRoutine(RecoverHuoli());
    }

    private void ShowVigour()
    {
        _vigour.Show(Game.GetUser().Vitality, maxhuoli);
        _advertOffer.Value = $"{Game.Adverts.Offer(Operate.Huoli, _advert)}\n{Adverts.Truth}";
    }

    /// <summary>
    /// Counts the seconds to the next point of vigour, from the number that the server has told. Ends when the vigour is full.
    /// </summary>
    private IEnumerator RecoverHuoli()
    {
        // The step runs after the wait, so nexttime falls by one each second. From 2 it shows 0:2,
        // 0:1 and 0:0; at 0:0 the point is given and the full interval is loaded, to be shown from
        // one less a second later. The vigour is checked again before each round, so a gain from
        // elsewhere can end the loop too.
        for (; Game.GetUser().Vitality < maxhuoli; nexttime--)
        {
            // 754 seconds give 12:34, as 754 / 60 is 12 and 34 remain.
            _time.Value = $"({nexttime / 60 % 60}:{nexttime % 60})";
            if (nexttime < 1)
            {
                nexttime = Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huifu_cd);
                // The point is added here on the client, without asking the server; the next
                // successful answer sets nexttime anew.
                Game.Livelihood.RecoverVigour();
                ShowVigour();
            }

            yield return Wait.RealSeconds(1);
        }

        // Clears the last countdown once the vigour is full, or at once if it was full from the
        // start.
        _time.Value = "";
    }
}
