using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataSkillEffect.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>How many parts of the hero's force and inner power a blow takes as damage, and what it adds to that.</summary>
public readonly record struct ArtPower(float Force, float Inner, float Added)
{
    private const int Damage = 1;

    /// <summary>The strength of each blow of the art at this level.</summary>
    public static IEnumerable<ArtPower> Of(DataSkill art, int level, GameTables tables)
    {
        foreach (var id in ListCell.Ids(art.GetData(DataSkill.DataHeader.EFFECT)))
            if (tables.date_skillEffect.TryGetValue(id, out var effect) && effect.GetInt(EFFECTTYPE) == Damage)
                yield return new(Grown(effect, BASE_WU, ADD_WU) / 100, Grown(effect, BASE_NEI, ADD_NEI) / 100, Grown(effect, BASE_DMG, ADD_DMG));

        float Grown(DataSkillEffect effect, DataSkillEffect.DataHeader first, DataSkillEffect.DataHeader each) =>
            effect.GetInt(first) + effect.GetFloat(each) * (level - 1);
    }
}
