using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>The page of letters with goods. A letter that the player has claimed stays in the list, marked, until he leaves the page.</summary>
public sealed class RewardCenterSrc : GamePart, IMessageObserver
{
    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("panel/letters")] private readonly Rows _letters = null!;
    [Part("panel/all")] private readonly Button _claimAll = null!;
    [Part("details")] private readonly Element _details = null!;
    [Part("details/panel/lines")] private readonly Rows _lines = null!;
    [Part("details/panel/close")] private readonly Button _closeDetails = null!;

    private readonly List<RewardMail> listrewardinfo = [];
    private readonly HashSet<long> _claimed = [];

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            // Answers to requests of the game itself no longer hold the claimed letters, which would disappear from the page.
            case GS2C.RewardCenterRetFieldNumber when Link.IsFor(this):
                listrewardinfo.Clear();
                listrewardinfo.AddRange(message.RewardCenterRet.RewardCenter);
                FillPage();
                return true;
            case GS2C.GetRewardCenterRewardRetFieldNumber:
                _claimed.UnionWith(message.GetRewardCenterRewardRet.TagId);
                FillPage();
                if (Game.Letters.Waiting > 0 && listrewardinfo.TrueForAll(letter => _claimed.Contains(letter.TagId)))
                    GetCenterInfo(); // the server tells only some letters at once, and more are waiting
                return true;
            // A new day brings letters, and the answer to a claim may have been lost with the link.
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber:
                GetCenterInfo();
                return false;
            default:
                return false;
        }
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _claimAll.SetClick(OneKeyGetReward);
        _closeDetails.SetClick(Closeitemdes);
        GetCenterInfo();
    }

    protected override void Destroyed() => Game.Action_RefreshRewardBtn?.Invoke();

    private void GetCenterInfo() => Link.Ask(this, new C2GS { RewardCenter = new() });

    private void FillPage()
    {
        _claimAll.Element.Active = listrewardinfo.Exists(letter => !_claimed.Contains(letter.TagId));
        _letters.Show(listrewardinfo, (LetterRow row, RewardMail letter) =>
        {
            var goods = Preview(letter);
            row.Show(letter, goods, _claimed.Contains(letter.TagId));
            row.More.SetClick(() => FillItemdes(goods));
            row.Claim.SetClick(() => Claim([letter.TagId], row.Claim));
        });
    }

    /// <summary>Asks for all letters, also for those that were claimed here already: the server pays each only once.</summary>
    private void OneKeyGetReward() => Claim(listrewardinfo.Select(static letter => letter.TagId), _claimAll);

    private void Claim(IEnumerable<long> letters, Button by) =>
        Link.Ask(this, new C2GS { GetRewardCenterReward = new() { TagId = { letters } } }, by: by);

    private void FillItemdes(BpItemBag goods)
    {
        _details.Active = true;
        _lines.Show(goods.Item, static (line, item) => line.Get<Text>().Value = $"{item.Name}  X{item.NumBag}");
        _lines.ToTop();
    }

    private void Closeitemdes() => _details.Active = false;

    /// <summary>
    /// What a letter holds. If it names a bag of the tables, this is only an example: the server draws the goods when the letter is claimed.
    /// </summary>
    private static BpItemBag Preview(RewardMail letter)
    {
        if (letter.Id.Count > 0 && Tables.GetDataItemBag($"{letter.Id[0]}") is { } bag)
            return Game.Income.Sample(bag);

        var goods = new BpItemBag();
        foreach (var reward in letter.Reward)
        {
            goods.Coin += reward.Coin;
            goods.Gold += reward.Gold;
            goods.Lilian += reward.Lilianzhi;
            goods.Shengwang += reward.Shengwang;
            goods.Gongxian += reward.Gongxian;
            foreach (var item in reward.Item)
                if (Game.GetItem($"{item.Id}")?.Clone() is { } kind)
                {
                    kind.NumBag = item.NumBag;
                    goods.Item.Add(kind);
                }
        }

        return goods;
    }
}
