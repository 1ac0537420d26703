using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What the hero owes to his school: a visit a day, and in the end a farewell.</summary>
public sealed partial class StGame
{
    private const int None = -1;

    /// <summary>The master has not been visited today. A day that cannot be read counts as long past.</summary>
    public bool CanGreetMaster => LastGreeting is not { } last || last.Date < GetDateTime(Gametime).Date;

    /// <summary>The task that ends the apprenticeship; null when the school has none.</summary>
    public BpTask? Farewell => OfSchool(DataSchool.DataHeader.chushi) is { } task ? GetTask(KeyOf(task)) : null;

    private DateTime? LastGreeting => GameDate.Read(bp_user.QingandayTime)
        ?? (DateTime.TryParse(bp_user.QingandayTime, CultureInfo.CurrentCulture, out var older) ? older : null);

    /// <summary>Pays the master a visit, which brings something once a day. Whatever becomes of the answer, the visit was made.</summary>
    public void GreetMaster()
    {
        if (!CanGreetMaster)
            return;
        Link.Together(() =>
        {
            if (OfSchool(DataSchool.DataHeader.qingan) is { } bag)
                SendItembagToService([bag], true, (int)AddItemType.qingan, bag);
            bp_user.QingandayTime = GameDate.Text(GetDateTime(Gametime));
        });
    }

    private int? OfSchool(DataSchool.DataHeader cell) =>
        Resources.GetDataSchool(KeyOf(bp_user.Menpai))?.GetInt(cell) is { } id and not (None or 0) ? id : null;
}
