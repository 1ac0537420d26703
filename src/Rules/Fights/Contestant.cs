using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Rules.Fights;

/// <summary>One side of a duel before it begins.</summary>
/// <param name="Attributes">Entry n is the attribute with number n. Everybody begins at full health.</param>
/// <param name="Arts">The hero's five cards, 0 where one is empty; the opponent's arts in the order of use.</param>
/// <param name="Acts">False for a dummy of wood, which never has a turn.</param>
public sealed record Contestant(IReadOnlyList<float> Attributes, IReadOnlyList<int> Arts, bool Acts = true)
{
    private static readonly BpAttributeName[] Told =
        [BpAttributeName.Hp, BpAttributeName.Atk, BpAttributeName.Def, BpAttributeName.Nei, BpAttributeName.Dex];

    private static readonly (BpAttributeName Attribute, DataNPC.DataHeader Column)[] Columns =
    [
        (BpAttributeName.Sta, STA), (BpAttributeName.Mus, MUS), (BpAttributeName.Com, COM), (BpAttributeName.Luc, LUC),
        (BpAttributeName.Chp, HP), (BpAttributeName.Hp, HP), (BpAttributeName.Atk, ATK), (BpAttributeName.Def, DEF),
        (BpAttributeName.Dex, DEX), (BpAttributeName.Eva, EVA), (BpAttributeName.Par, PAR), (BpAttributeName.Cri, CRI),
        (BpAttributeName.Nei, NEI), (BpAttributeName.Diall, DIALL), (BpAttributeName.Drall, DRALL),
        (BpAttributeName.Dimetal, DIMETAL), (BpAttributeName.Drmetal, DRMETAL), (BpAttributeName.Diwood, DIWOOD),
        (BpAttributeName.Drwood, DRWOOD), (BpAttributeName.Diwater, DIWATER), (BpAttributeName.Drwater, DRWATER),
        (BpAttributeName.Difire, DIFIRE), (BpAttributeName.Drfire, DRFIRE), (BpAttributeName.Diearth, DIEARTH),
        (BpAttributeName.Drearth, DREARTH)
    ];

    private static readonly (BpAttributeName Attribute, DataRival.DataHeader Column)[] RivalColumns =
    [
        (BpAttributeName.Hp, DataRival.DataHeader.HP), (BpAttributeName.Chp, DataRival.DataHeader.HP), (BpAttributeName.Atk, DataRival.DataHeader.ATK),
        (BpAttributeName.Def, DataRival.DataHeader.DEF), (BpAttributeName.Nei, DataRival.DataHeader.NEI), (BpAttributeName.Dex, DataRival.DataHeader.DEX),
        (BpAttributeName.Cri, DataRival.DataHeader.CRI), (BpAttributeName.Par, DataRival.DataHeader.PAR), (BpAttributeName.Eva, DataRival.DataHeader.EVA)
    ];

    /// <summary>Health, force, defence, inner power and agility, as the sources of the tables write them.</summary>
    public string Figures => string.Join(' ', Told.Select(attribute => Attributes.ElementAtOrDefault((int)attribute)));

    /// <summary>False for people in the tables who are not made for fighting.</summary>
    public bool HasHealth => Attributes.ElementAtOrDefault((int)BpAttributeName.Hp) > 0;

    public static Contestant Of(DataNPC person)
    {
        var attributes = new float[Fighter.AttributeCount];
        foreach (var (attribute, column) in Columns)
            attributes[(int)attribute] = person.GetFloat(column);
        return new(attributes, Used(person.GetData(ATK_Skill)), person.GetData(ATTACk) != "0");
    }

    /// <summary>A swordsman of the contests.</summary>
    public static Contestant Of(DataRival rival)
    {
        var attributes = new float[Fighter.AttributeCount];
        foreach (var (attribute, column) in RivalColumns)
            attributes[(int)attribute] = rival.GetFloat(column);
        return new(attributes, Used(rival.GetData(DataRival.DataHeader.skills)));
    }

    private static int[] Used(string arts) => [.. ListCell.Entries(arts).Where(entry => entry.Count == 2).Select(entry => entry.Int(0))];
}
