/*
 * Reports items, equipment and affixes whose columns contradict each other or go beyond fixed
 * limits. Check is the entry: CheckItem, CheckGear and CheckAffix judge one row at a time, while
 * CheckSkills compares weapons with each other. CheckScore serves both gear and affixes, since
 * both name attributes that need a weight. No state is kept between the checks, so their order
 * decides only the order of the findings.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Affix = Mofeng.Rules.Tables.DataAffix.DataHeader;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;
using Item = Mofeng.Rules.Tables.DataItem.DataHeader;

namespace Mofeng.Content.Check;

internal static class ItemRules
{
    /// <summary>Unique numbers of pieces in the bag begin here.</summary>
    private const int FirstPiece = 1_000_000;

    /// <summary>
    /// Holds for the recipes of items and of equipment alike; exactly five still pass.
    /// </summary>
    private const int MostMaterials = 5;

    /// <summary>
    /// Opening words of a manual's text, "after reading you learn". CheckItem expects the name of
    /// the skill and a full stop "。" right after them.
    /// </summary>
    private const string Teaches = "读后学会";

    /// <summary>
    /// The POSITION of weapons. CheckSkills leaves out pieces with another one.
    /// </summary>
    private const int Weapon = 1;

    /// <summary>The numbers of the attributes for skill with fists, swords, poles, darts and whips. All weapons of one kind ask for the same one.</summary>
    private const int FirstSkill = 31, LastSkill = 35;

    // What using an item does, as the first part of its effect says.
    private const int LastAttribute = 49, Manual = 50, Pack = 51;

    public static void Check(GameContent content)
    {
        foreach (var (id, item) in content.Tables.data_item)
            CheckItem(id, item, content);
        foreach (var (id, gear) in content.Tables.data_equipment)
            CheckGear(id, gear, content);
        CheckSkills(content);
        foreach (var affix in content.Tables.data_affix.Values)
            CheckAffix(affix, content);
        // The second part of each entry is its weight. 60 and 40 pass, 60 and 41 are reported; a
        // sum below 100 is accepted.
        foreach (var group in content.Tables.data_affixGroup.Values)
            if (ListCell.Entries(group.GetData(DataAffixGroup.DataHeader.AFFIX)).Sum(entry => entry.Int(1)) > 100)
                content.Report.Stop(group, DataAffixGroup.DataHeader.AFFIX, "has weights of more than 100 together.");
    }

    private static void CheckItem(string id, DataItem item, GameContent content)
    {
        var report = content.Report;
        if (content.Tables.data_equipment.ContainsKey(id))
            report.Stop(item, Item.SERIAL, "is also a piece of equipment. Both share their numbers.");
        // Numbers from 1000000 on belong to single pieces in the bag, so 999999 is the largest
        // that an item may have.
        if (item.GetInt(Item.SERIAL) >= FirstPiece)
            report.Stop(item, Item.SERIAL, $"is too large: below {FirstPiece}.");
        if (ListCell.Ids(item.GetData(Item.recipe)).Length > MostMaterials)
            report.Stop(item, Item.recipe, $"has more than {MostMaterials} materials.");

        var effect = ListCell.Single(item.GetData(Item.EFFECT));
        // The first part of the effect decides in which table the reference is looked up. The case
        // 0 has to come before the attributes, or it would be looked up as one of them. For
        // example, 50|10201 looks for 10201 in Skill, and 12|30 looks for attribute 12.
        var target = effect.Int(0) switch { 0 => null, <= LastAttribute => "Attribute", Manual => "Skill", _ => "itembag" };
        // With an attribute the first part is itself the number to find; with a manual or a pack
        // it is the second part.
        var named = effect.Int(0) <= LastAttribute ? effect[0] : effect[1];
        if (target is not null && content.References.Find(target, named) is { } missing)
            report.Stop(item, Item.EFFECT, missing);

        var kind = item.GetInt(Item.kind);
        // The text is tested and not the number, so a usenum of 0 counts as filled.
        var counted = item.GetData(Item.usenum).Length > 0;
        if (kind == 1 && effect.Count == 0)
            report.Stop(item, Item.EFFECT, "is empty, but kind 1 can be used.");
        if (kind == 2 && (effect.Int(0) != Pack || !counted))
            report.Stop(item, Item.kind, "is 2: combining needs an EFFECT 51|bag with the product, and usenum.");
        if (kind == 1 && effect.Int(0) == Pack && counted)
            report.Stop(item, Item.usenum, "has to be empty for a pack, or three packs give the content of one.");
        // The whole sentence is compared, so further words after the name are reported too. Texts
        // that open differently are not compared, and a skill missing from the table is left to
        // the reference check above.
        if (effect.Int(0) == Manual && item.GetData(Item.use).StartsWith(Teaches, StringComparison.Ordinal) && content.Tables.data_skill.TryGetValue(effect[1], out var art)
            && item.GetData(Item.use) != $"{Teaches}{art.GetData(DataSkill.DataHeader.NAME)}。")
            report.Stop(item, Item.use, $"promises another art than it teaches: {art.GetData(DataSkill.DataHeader.NAME)}.");
        if (effect.Int(0) == Manual && (kind != 1 || item.GetInt(Item.TYPE) != 1))
            report.Stop(item, Item.kind, "has to be 1, and TYPE 1, for a manual.");
    }

    private static void CheckGear(string id, DataEquipment gear, GameContent content)
    {
        var report = content.Report;
        if (gear.GetInt(Gear.SERIAL) >= FirstPiece)
            report.Stop(gear, Gear.SERIAL, $"is too large: below {FirstPiece}.");
        if (ListCell.Ids(gear.GetData(Gear.RECIPE)).Length > MostMaterials)
            report.Stop(gear, Gear.RECIPE, $"has more than {MostMaterials} materials.");

        var effects = ListCell.Entries(gear.GetData(Gear.EFFECT));
        if (effects.Length > 2)
            report.Stop(gear, Gear.EFFECT, "has more than the two attributes that are shown.");
        foreach (var effect in effects)
            CheckScore(effect[0], content);

        // An empty growval is allowed. Otherwise the counts have to agree: two attributes with one
        // number are reported.
        var growth = ListCell.Ids(gear.GetData(Gear.growval)).Length;
        if (growth > 0 && growth != effects.Length)
            report.Stop(gear, Gear.growval, "needs one number for each attribute of EFFECT.");

        // Each pair names a column that offers something and the column with what it needs.
        // can_xilian stands here twice because it needs two costs.
        Priced(Gear.canfenjie, Gear.fenjie);
        Priced(Gear.growcnt, Gear.growcost);
        Priced(Gear.can_remake, Gear.remake_cost);
        Priced(Gear.can_xilian, Gear.xilian_cost1);
        Priced(Gear.can_xilian, Gear.xilian_cost2);
        Priced(Gear.Affix_rc, Gear.AFFIX);

        void Priced(Gear offered, Gear needed)
        {
            // An offer of 0 asks for nothing; from 1 on, the needed column has to be above 0.
            if (gear.GetInt(offered) > 0 && gear.GetInt(needed) <= 0)
                report.Stop(gear, needed, $"has to be filled when {offered} is {gear.GetInt(offered)}.");
        }
    }

    /// <summary>The last character of a weapon's name tells what it is: a spear that asks for skill with darts is a slip.</summary>
    private static void CheckSkills(GameContent content)
    {
        // A weapon that asks for two of these skills appears twice, once for each. Pieces without
        // a name are left out, because taking the last character of an empty name would throw.
        var weapons = from piece in content.Tables.data_equipment.Values
                      where piece.GetInt(Gear.POSITION) == Weapon && piece.GetData(Gear.NAME).Length > 0
                      from need in ListCell.Entries(piece.GetData(Gear.REQATTR))
                      where need.Int(0) is >= FirstSkill and <= LastSkill
                      select (Piece: piece, Skill: need[0]);
        foreach (var kind in weapons.GroupBy(static weapon => weapon.Piece.GetData(Gear.NAME)[^1]))
        {
            // The skill asked for most often counts as the right one: if three spears ask for 33
            // and one for 34, the last is reported. In a tie the skill that comes first in the
            // table wins. A group is never empty, so MaxBy finds a value.
            var usual = kind.GroupBy(static weapon => weapon.Skill).MaxBy(static skill => skill.Count())!.Key;
            foreach (var (piece, _) in kind.Where(weapon => weapon.Skill != usual))
                content.Report.Stop(piece, Gear.REQATTR, $"asks for another skill than others of its kind: {usual}.");
        }
    }

    private static void CheckAffix(DataAffix affix, GameContent content)
    {
        var ranges = ListCell.Entries(affix.GetData(Affix.value));
        if (ranges.Length != 4)
            content.Report.Stop(affix, Affix.value, "needs four ranges, one for each rank.");
        // Equal ends are allowed, which gives a range with one fixed value.
        if (ranges.Any(range => range.Float(0) > range.Float(1)))
            content.Report.Stop(affix, Affix.value, "has a range whose lower end is above the upper one.");
        CheckScore(affix.GetData(Affix.attr), content);
    }

    /// <summary>
    /// Only an empty weight is reported; a 0 that is written down passes. The finding names the row
    /// of the attribute, not the piece or affix that carries it.
    /// </summary>
    private static void CheckScore(string attribute, GameContent content)
    {
        if (content.Tables.data_attribute.TryGetValue(attribute, out var row) && row.GetData(DataAttribute.DataHeader.pingfen).Length == 0)
            content.Report.Stop(row, DataAttribute.DataHeader.pingfen, "Equipment carries this attribute, so it needs a weight in the score.");
    }
}
