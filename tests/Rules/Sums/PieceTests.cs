/*
 * Checks what a piece of equipment does for its wearer, how it is scored and how its random
 * affixes are drawn, drawn again and judged full. Tables builds a piece 21000 whose effect, needs
 * and rank each test may change, together with the score weights and two affixes. Random
 * attributes are texts of the form "attribute|value|affix", where the affix may be missing.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Attribute = Mofeng.Rules.Tables.DataAttribute.DataHeader;
using Equipment = Mofeng.Rules.Tables.DataEquipment.DataHeader;
using Parameter = Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Tests.Rules.Sums;

public class PieceTests
{
    private static GameTables Tables(string effect = "30|10", string needs = "12|8", int rank = 2) => new SmallTables()
        .Add("Parameter.csv", (Parameter.zhenqi_per_nei, 2), (Parameter.affix_odds, 60))
        .Add("Equipment.csv", (Equipment.SERIAL, 21000), (Equipment.EFFECT, effect), (Equipment.REQATTR, needs), (Equipment.RANK, rank), (Equipment.growval, "0.7;;9"),
            (Equipment.AFFIX, 7), (Equipment.Affix_rc, 9))
        .Add("Attribute.csv", (Attribute.SERIAL, 23), (Attribute.pingfen, 1.5))
        .Add("Attribute.csv", (Attribute.SERIAL, 24), (Attribute.pingfen, 1))
        .Add("Attribute.csv", (Attribute.SERIAL, 30), (Attribute.pingfen, ""))
        .Add("Affixgroup.csv", (DataAffixGroup.DataHeader.SERIAL, 7), (DataAffixGroup.DataHeader.AFFIX, "4001|30;0|20;4002|10"))
        .Add("Affix.csv", (DataAffix.DataHeader.SERIAL, 4001), (DataAffix.DataHeader.attr, 23), (DataAffix.DataHeader.value, "1|2;3|8"))
        .Add("Affix.csv", (DataAffix.DataHeader.SERIAL, 4002), (DataAffix.DataHeader.attr, 39), (DataAffix.DataHeader.value, "1|2;0.5|2"));

    [Fact]
    public void Wearing_and_taking_off_cancel_out()
    {
        // The changes come in the order strengthening, table effect, random attributes. Nei brings
        // true qi at 2 per point in the first two, but not as a random attribute. The blank
        // attribute and "broken" are passed over.
        var piece = new BpBagData
        {
            Id = 21000,
            StrengthenAttr = { new BpAttribute { Name = BpAttributeName.Nei, Value = 3 }, new BpAttribute() },
            Randomatt = { "30|4|4001", "24|3.6", "broken" },
        };

        Assert.Equal("30:3 22:6 30:10 22:20 30:4 24:3.6", GrowthTests.Text(Piece.Changes(piece, 1, Tables())));
        Assert.Equal("30:-3 22:-6 30:-10 22:-20 30:-4 24:-3.6", GrowthTests.Text(Piece.Changes(piece, -1, Tables())));
    }

    [Fact]
    public void A_piece_that_asks_nothing_prints_no_attributes_but_is_scored_by_them()
    {
        var tables = Tables("23|15;24|8", needs: "");
        var piece = new BpBagData { Id = 21000 };

        Assert.Empty(Piece.Changes(piece, 1, tables));
        // 15 * 1.5 = 22.5 is cut to 22 before the 8 is added.
        Assert.Equal(22 + 8, Piece.Score(piece, tables));
    }

    [Fact]
    public void Strengthening_grows_the_first_two_attributes()
    {
        // The blank second growth value counts as 0, and the third attribute is ignored.
        var row = Tables("23|15;24|8;25|3").data_equipment["21000"];
        Assert.Equal([(BpAttributeName.Atk, 0.7f), (BpAttributeName.Def, 0)], Piece.Strengthening(row).Select(gain => (gain.Name, gain.Value)));
    }

    [Fact]
    public void Every_term_of_a_score_is_cut_by_itself()
    {
        // The random 1.5 gives 1 and each 0.7 gives 0, so the score is 1; cutting only the sum of
        // 2.9 would give 2. Attribute 30 has a blank weight and 99 has no row, so both add
        // nothing.
        var piece = new BpBagData
        {
            Id = 21000,
            StrengthenAttr = { new BpAttribute { Name = BpAttributeName.Def, Value = 0.7f }, new BpAttribute { Name = BpAttributeName.Def, Value = 0.7f } },
            Randomatt = { "23|1", "99|50|1" },
        };
        Assert.Equal(1, Piece.Score(piece, Tables()));

        var hero = new BpUser();
        hero.Attributes.Apply([new() { Field = 23, Value = 1 }, new() { Field = 24, Value = 1.5f }, new() { Field = 30, Value = 100 }]);
        Assert.Equal(2, Scores.Role(hero.Attributes, Tables()));
    }

    /// <summary>
    /// Reaching a need exactly is enough. A need without an amount, like "12", asks nothing.
    /// </summary>
    [Theory]
    [InlineData("12|8;13|5", true)]
    [InlineData("12|8.1", false)]
    [InlineData("12|8;13|6", false)]
    [InlineData("", true)]
    [InlineData("12", true)]
    public void A_wearer_must_reach_every_need(string needs, bool can)
    {
        var hero = new BpUser();
        hero.Attributes.Apply([new() { Field = 12, Value = 8 }, new() { Field = 13, Value = 5 }]);
        Assert.Equal(can, Piece.CanWear(Tables(needs: needs).data_equipment["21000"], hero.Attributes));
    }

    [Fact]
    public void Affixes_are_drawn_by_weight_and_rank()
    {
        // A try succeeds up to 60: 61 fails and uses no more dice. The weights 30, 20 and 10 then
        // turn a 30 into affix 4001, a 31 into the empty entry and a 60 into 4002. Rank 2 picks
        // the second range of each affix: 3 to 8 gives 8, and 0.5 to 2 is drawn in tenths, so 17
        // gives 1.7.
        var tables = Tables();
        // The row says nine tries, but there are at most four. Here they give nothing, a whole number, an empty draw, and a number with one
        // decimal.
        var dice = new Dice(61, 60, 30, 8, 1, 31, 60, 60, 17);

        Assert.Equal(["23|8|4001", "39|1.7|4002"], Affixes.Roll(tables.data_equipment["21000"], tables, dice));
        Assert.True(dice.AllRolled);
    }

    [Fact]
    public void A_reroll_keeps_attributes_and_their_order()
    {
        var tables = Tables();
        // Only values are drawn anew: 5 tenths for 4002, then 3 for 4001. "24|5" names no affix,
        // so it stays and takes no number.
        Assert.Equal(["39|0.5|4002", "23|3|4001", "24|5"],
            Affixes.Reroll(["39|2|4002", "23|8|4001", "24|5"], tables.data_equipment["21000"], tables, new Dice(5, 3)));
    }

    /// <summary>
    /// The top of rank 2 is 8. Ranks 0 and 3 have no range in the table, and an unknown or missing
    /// affix has no top to reach, so even 99 is not full there.
    /// </summary>
    [Theory]
    [InlineData("23|8|4001", 2, true)]
    [InlineData("23|7.9|4001", 2, false)]
    [InlineData("23|99|4001", 3, false)]
    [InlineData("23|99|4001", 0, false)]
    [InlineData("23|99|4009", 2, false)]
    [InlineData("23|99", 2, false)]
    public void An_affix_is_full_at_the_top_of_its_rank(string text, int rank, bool full)
    {
        var tables = Tables(rank: rank);
        Assert.Equal(full, Affixes.IsFull(RandomAttribute.Read(text)!.Value, tables.data_equipment["21000"], tables));
    }
}
