/*
 * Proves the rules of the table check by planting a mistake and looking for the fault it causes.
 * Each test builds its own SmallWorld, a little set of tables kept as texts by file name, alters
 * it through Add, Change or Texts, and then reads the faults. Rows point to each other by number,
 * so many cases first lay down the rows that give the slip its meaning. Faults are recognised by a
 * piece of their message, so whoever rewords a message in the check has to change it here too.
 * Many assertions only ask that the expected fault is among those found, while the ones that count
 * faults filter them first.
 */
namespace Mofeng.Tests.Content.Check;

public class ContentCheckTests
{
    /// <summary>
    /// File, row, column and words must fit the same fault, so a right message at the wrong place
    /// does not pass. The column is empty where the fault belongs to the row as a whole, such as a
    /// bad key. One cell may have several faults: recipe=1|2 stands here twice, once because nobody
    /// makes the thing and once because it cannot be had again and again.
    /// </summary>
    [Theory]
    // file, cells of the wrong row, its key, the wrong column, part of the message
    [InlineData("item.csv", "SERIAL=1 NAME=剑，短,长", "1", "", "comma in a text")]
    [InlineData("item.csv", "SERIAL=01", "01", "", "no number")]
    [InlineData("item.csv", "SERIAL=0", "0", "", "means 'none'")]
    [InlineData("item.csv", "SERIAL=1 TYPE=4", "1", "TYPE", "between 1 and 3")]
    [InlineData("item.csv", "SERIAL=1 TYPE=1.0", "1", "TYPE", "no whole number")]
    [InlineData("item.csv", "SERIAL=1 PRICE=", "1", "PRICE", "must not be empty")]
    [InlineData("item.csv", "SERIAL=1 recipe=7|2", "1", "recipe", "'7' is no row of item.csv")]
    [InlineData("item.csv", "SERIAL=1 recipe=1|2;", "1", "recipe", "empty entry")]
    [InlineData("item.csv", "SERIAL=1 recipe=1:2", "1", "recipe", "1 parts instead of 2")]
    [InlineData("item.csv", "SERIAL=1 EFFECT=50|99", "1", "EFFECT", "no row of Skill.csv")]
    [InlineData("item.csv", "SERIAL=1 recipe=1|2", "1", "recipe", "nobody makes this")]
    [InlineData("item.csv", "SERIAL=1 recipe=1|2", "1", "recipe", "cannot be had again and again")]
    [InlineData("Unlock.csv", "ID=2 need=", "2", "need", "must not be empty")]
    [InlineData("Unlock.csv", "ID=2 need=1:101", "2", "need", "2 fields instead of 3")]
    [InlineData("Unlock.csv", "ID=2 need=1:999:2", "2", "need", "'999' is no row of quest.csv")]
    [InlineData("Unlock.csv", "ID=2 need=9:1:1260", "2", "need", "no time of day")]
    [InlineData("Mapevent.csv", "SERIAL=13 MAPID=1 START_X=0", "13", "START_X", "too small")]
    [InlineData("Mapevent.csv", "SERIAL=13 NPCID=10101 MAPID=1 SORT=100 START_X=12 START_Y=7 END_X=12 END_Y=7 SHULIANG=1 COME=1:101:2", "13", "START_X", "12 always stands")]
    [InlineData("Skilleffect.csv", "SERIAL=1 COND_TYPE=4 COND_VALUE2=0", "1", "COND_VALUE2", "divisor")]
    [InlineData("DropGroup.csv", "SERIAL=1 ITEM=1|1", "1", "ITEM", "2 parts instead of 3")]
    [InlineData("itembag.csv", "SERIAL=1 DROPRND=1|50", "1", "DROPRND", "no fraction")]
    [InlineData("gift.csv", "SERIAL=1 REWARD1=viel;谢谢", "1", "REWARD1", "no whole number")]
    public void A_fault_is_named_with_its_place(string file, string row, string key, string column, string words) =>
        Assert.Contains(new SmallWorld().Add(file, row).Faults(),
            fault => fault.Stops && fault.File == file && fault.Row == key && fault.Column == column && fault.What.Contains(words));

    /// <summary>The fault is in the last row of several that belong together, and the message has to name that one.</summary>
    [Theory]
    [InlineData("Skilleffect.csv SERIAL=7 EFFECTTYPE=2 EFFECTTYPE2=1 TARGET=2 EFFECT_VALUE=8", "EFFECT_VALUE", "strengthens the opponent", "Skillbuff.csv SERIAL=8 BUFF_EFFECT=5 BUFF_EFFECT2=1")]
    [InlineData("Skilleffect.csv SERIAL=7 EFFECTTYPE=2 EFFECTTYPE2=1 TARGET=1 EFFECT_VALUE=8", "EFFECT_VALUE", "weakens whoever uses it", "Skillbuff.csv SERIAL=8 BUFF_EFFECT=7 BUFF_EFFECT2=2")]
    [InlineData("Skillbuff.csv SERIAL=8 DOT_TYPE2=1 DOT_VALUE=2", "DOT_VALUE2", "never ends")]
    [InlineData("Equipment.csv SERIAL=9 canfenjie=1", "fenjie", "has to be filled")]
    [InlineData("Equipment.csv SERIAL=9 NAME=红缨枪 POSITION=1 REQATTR=34|1", "REQATTR", "another skill than others of its kind", "Equipment.csv SERIAL=7 NAME=竹枪 POSITION=1 REQATTR=", "Equipment.csv SERIAL=8 NAME=长枪 POSITION=1 REQATTR=33|1")]
    [InlineData("target.csv SERIAL=1031 TYPE=1 TARGETID=13 DESC=打跑野猪", "DESC", "names somebody else than 山猿", "Npc.csv SERIAL=10103 NAME=山猿", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1", "quest.csv SERIAL=103 TYPE=3 TARGET=1031")]
    [InlineData("itembag.csv SERIAL=7 COIN=5", "DROPITEM", "a breakthrough is paid in things only", "Skillcost.csv SERIAL=1 Cost=7")]
    [InlineData("Skillbuff.csv SERIAL=8 BUFF_ID=9 BUFF_EFFECT=5", "BUFF_EFFECT2", "1 (raise) or 2 (lower)")]
    [InlineData("Mapevent.csv SERIAL=10100 SORT=101", "SORT", "breaks a lesson for newcomers")]
    [InlineData("cfg_node.csv SERIAL=2009 MIAN=5 OPEN=1", "OPEN", "are not on the world map")]
    [InlineData("item.csv SERIAL=9 kind=1 TYPE=1 EFFECT=50|71 use=读后学会踏芦花。", "use", "another art than it teaches: 掠锋", "Skill.csv SERIAL=71 NAME=掠锋")]
    [InlineData("Text.csv SERIAL=5 chs=送对了，一件抵得过三件。", "chs", "抵得过…件 is 2", "gift.csv SERIAL=8 REWARD1=30;好 REWARD2=12;好")]
    [InlineData("Text.csv SERIAL=5 chs=试剑台逢一、三开。", "chs", "试剑台逢…开 is 一、三、日", "Trial.csv SERIAL=1 NAME=试剑台 WEEKDAY=1;3;7")]
    [InlineData("item.csv SERIAL=9 use=可以入药。", "use", "nothing and nobody takes it for '入药'", "Equipment.csv SERIAL=8 RECIPE=9|1")]
    [InlineData("item.csv SERIAL=9 EFFECT=15|110 use=回复一百零一点真气。", "use", "it is 110")]
    [InlineData("item.csv SERIAL=9 EFFECT=15|110 use=回复一百一十点活力。", "use", "does not tell that it raises 真气", "Attribute.csv SERIAL=15 NAME=当前真气")]
    [InlineData("target.csv SERIAL=1031 TYPE=4 TARGETID=13 DESC=挖江铁（采集3级）", "DESC", "what it takes: 采集4级", "Workskill.csv id=101 name=采集", "Npc.csv SERIAL=10103 caijitype=101 caiji=4|6|3", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("item.csv SERIAL=9 address=青石镇", "address", "what it takes: 采集7级", "Workskill.csv id=101 name=采集", "Npc.csv SERIAL=10103 caijitype=101 caiji=7|8|3", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1 DROP=6", "itembag.csv SERIAL=6 DROPITEM=7", "DropGroup.csv SERIAL=7 ITEM=9|1|1")]
    [InlineData("Talk.csv SERIAL=7 NPCID=13 TEXT_MAN=糖人二十文，烧饼两文。", "TEXT_MAN", "names 2 for 烧饼, which costs 5", "item.csv SERIAL=8 NAME=糖人", "item.csv SERIAL=9 NAME=烧饼", "sell.csv SERIAL=8 ITEM1=9:1 PRICEL1=1:5 ITEM2=8:1 PRICEL2=1:20", "Npc.csv SERIAL=10103 SELL=8", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("Talk.csv SERIAL=7 NPCID=13 TEXT_MAN=掠锋他肯教了，两千文。", "TEXT_MAN", "names 2000 for 掠锋, which costs 5", "Skill.csv SERIAL=71 NAME=掠锋 BUY_NEED=6", "itembag.csv SERIAL=6 COIN=5", "teach.csv SERIAL=8 SKILL1=71", "Npc.csv SERIAL=10103", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("Talk.csv SERIAL=7 NPCID=13 TEXT_MAN=两千文，我教。", "TEXT_MAN", "the lessons here cost: 掠锋 5", "Skill.csv SERIAL=71 NAME=掠锋 BUY_NEED=6", "itembag.csv SERIAL=6 COIN=5", "teach.csv SERIAL=8 SKILL1=71", "Npc.csv SERIAL=10103 TEACH=8", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("Talk.csv SERIAL=7 NPCID=13 TEXT_MAN=精铁两块，熟皮一张。", "TEXT_MAN", "21 takes 精铁 3, 熟皮 1", "item.csv SERIAL=8 NAME=精铁", "item.csv SERIAL=9 NAME=熟皮", "Equipment.csv SERIAL=20 RECIPE=8|2", "Equipment.csv SERIAL=21 RECIPE=8|3;9|1", "Equipment.csv SERIAL=22 RECIPE=8|2;9|1", "make.csv ID=6 make=20;21;22", "Npc.csv SERIAL=10103 make=6", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("Needstrong.csv id=1 text=第二间静室要两万文。", "text", "静室要…文 is 12000", "Liangong_unlock.csv SERIAL=2 cost=6", "itembag.csv SERIAL=6 COIN=12000")]
    [InlineData("Jingmai_type.csv SERIAL=107 maxtupo=1 desc=提高毒术。", "desc", "raises 毒术, which does nothing", "Attribute.csv SERIAL=29 NAME=毒术", "Jingmai.csv SERIAL=1061 TYPE=107 RANK=1 ATTRIBUTE=29|5")]
    [InlineData("Jingmai_type.csv SERIAL=107 maxtupo=1 desc=提高武力。", "desc", "does not tell that it raises 气血", "Attribute.csv SERIAL=21 NAME=气血 pingfen=2", "Jingmai.csv SERIAL=1061 TYPE=107 RANK=1 ATTRIBUTE=21|2")]
    [InlineData("Jingmai_type.csv SERIAL=107 maxtupo=2 desc=提高武力。", "desc", "does not tell that it raises 内力", "Attribute.csv SERIAL=30 NAME=内力 pingfen=8", "Jingmai.csv SERIAL=2061 TYPE=107 RANK=2 ATTRIBUTE=30|3")]
    [InlineData("item.csv SERIAL=9 address=老葛、柳掌柜", "address", "not to be had from 老葛", "sell.csv SERIAL=8 ITEM1=9:1 PRICEL1=1:5", "Npc.csv SERIAL=10103 NAME=柳掌柜 SELL=8", "Npc.csv SERIAL=10104 NAME=老葛", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1", "Mapevent.csv SERIAL=14 NPCID=10104 MAPID=1")]
    [InlineData("item.csv SERIAL=9 address=青石镇", "address", "leaves out who sells it: 柳掌柜", "sell.csv SERIAL=8 ITEM1=9:1 PRICEL1=1:5", "Npc.csv SERIAL=10103 NAME=柳掌柜 SELL=8", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("Skill.csv SERIAL=71 source=芦湾渡的三娘", "source", "taught here: 芦湾村的三娘", "Map.csv SERIAL=2 MAPGROUP=2002 NAME=芦湾村", "Map.csv SERIAL=3 MAPGROUP=2003 NAME=芦湾渡", "cfg_node.csv SERIAL=2002 OPEN=1", "cfg_node.csv SERIAL=2003 OPEN=1", "teach.csv SERIAL=8 SKILL1=71", "Npc.csv SERIAL=10103 NAME=三娘 TEACH=8 RELATIONSHIP=9999", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=2", "Mapevent.csv SERIAL=14 NPCID=10103 MAPID=3 COME2=1:101:3;1:101:4")]
    [InlineData("Skill.csv SERIAL=71 source=柳掌柜的手稿", "source", "manual is not to be had from 柳掌柜", "item.csv SERIAL=9 kind=1 TYPE=1 EFFECT=50|71", "Npc.csv SERIAL=10103 NAME=柳掌柜", "Mapevent.csv SERIAL=13 NPCID=10103 MAPID=1")]
    [InlineData("itembag.csv SERIAL=7 DROPITEM=7", "DROPITEM", "shows 9, which nobody gives", "DropGroup.csv SERIAL=7 ITEM=9|1|1", "cfg_node.csv SERIAL=2003 DROPLIST=7")]
    [InlineData("Affix.csv SERIAL=7 value=1|2;2|3;4|3;4|5", "value", "lower end is above the upper one")]
    [InlineData("Jingmai_tupo.csv SERIAL=1 COST=2", "COST", "the row's own number")]
    [InlineData("questlist.csv SERIAL=6 QUEST1=103", "QUEST1", "no main task", "quest.csv SERIAL=103 TYPE=2", "Mapevent.csv SERIAL=13 TASK=6")]
    [InlineData("quest.csv SERIAL=103 TYPE=1 GETMAP=华山 node=2043", "node", "the diary has no page for it", "cfg_node.csv SERIAL=2043 MIAN=3")]
    [InlineData("Npc.csv SERIAL=103", "SERIAL", "five digits")]
    [InlineData("Mapevent.csv SERIAL=14 NPCID=10101 MAPID=1 SORT=100", "NPCID", "twice at the same time")]
    [InlineData("Mapevent.csv SERIAL=14 NPCID=10102 MAPID=2 SORT=100 COME2=1:101:3", "NPCID", "and on map 1 as well", "cfg_node.csv SERIAL=2003 OPEN=1 MIAN=1", "Map.csv SERIAL=2 MAPGROUP=2003")]
    [InlineData("Map.csv SERIAL=2 MAPGROUP=2001 FAILTP=7", "FAILTP", "lies where 14 stands", "TP.csv SERIAL=7 MAP=2 X=9 Y=5", "Mapevent.csv SERIAL=14 MAPID=2 SORT=100 START_X=9 START_Y=5 END_X=9 END_Y=5")]
    [InlineData("Mapevent.csv SERIAL=14 NPCID=10103 MAPID=1 SORT=100 START_X=12 START_Y=5 END_X=12 END_Y=5 SHULIANG=1 COME=1:101:2", "START_X", "stands below the hero, who talks with 12", "Mapevent.csv SERIAL=15 NPCID=10104 MAPID=1 SORT=300 START_X=9 START_Y=7 END_X=9 END_Y=7 SHULIANG=1")]
    [InlineData("Unlock.csv ID=3 need=7:1:5", "need", "a finished task", "Unlock.csv ID=2 need=1:101:2")]
    [InlineData("School.csv SERIAL=3", "SERIAL", "cannot be joined")]
    [InlineData("Fame.csv SERIAL=3 EXP=9", "EXP", "not above the row before", "Fame.csv SERIAL=1 EXP=0", "Fame.csv SERIAL=2 EXP=9")]
    [InlineData("BiwuNpc.csv id=2 shili=3", "shili", "a lower title", "BiwuNpc.csv id=1 shili=4")]
    [InlineData("Buycoin.csv SERIAL=2 coin=600", "coin", "less than the exchange before", "Buycoin.csv SERIAL=1 coin=6000")]
    [InlineData("Skilltexiao.csv SERIAL=71_1", "SERIAL", "numbers of the blow never appear")]
    [InlineData("Attribute.csv SERIAL=18 TYPE=3", "TYPE", "nothing ever gives it")]
    [InlineData("Mapevent.csv SERIAL=14 MAPID=1 SORT=202 TALK=7", "TALK", "everybody may gather here")]
    [InlineData("Npc.csv SERIAL=25103 DESC=半截埋在泥里。", "DESC", "no ring opens around this thing", "Mapevent.csv SERIAL=14 NPCID=25103 MAPID=1 SORT=200 showcircle=1")]
    public void Each_rule_sees_its_slip(string slip, string column, string words, params string[] before)
    {
        // Numbers in the messages come from following rows, not from the slip alone. Skill 71 has
        // BUY_NEED=6, bag 6 has COIN=5, so the lesson costs 5 and a talk of 两千文 is wrong. Gifts
        // worth 30 and 12 give 2.5, which is told as 2, so 抵得过三件 is wrong. WEEKDAY=1;3;7 is read
        // as 一、三、日, so a text with only 一、三 leaves out a day.
        var world = new SmallWorld();
        // The slip goes in last, because some rules compare a row with the one before it: Fame row
        // 3 with EXP=9 is only wrong after row 2 with EXP=9. The first space parts the file name
        // from the cells, so the cells may hold further spaces between them.
        foreach (var row in before.Append(slip))
            world.Add(row[..row.IndexOf(' ')], row[(row.IndexOf(' ') + 1)..]);
        // The key is the third piece when the slip is cut at spaces and equals signs:
        // "Equipment.csv SERIAL=9 canfenjie=1" gives Equipment.csv, SERIAL, 9. The key column must
        // therefore be the first cell of each slip, whatever its name is (SERIAL, ID or id).
        var key = slip.Split(' ', '=')[2];
        // The file is compared with the first word of the slip, so a fault in one of the rows laid
        // down before it does not count if that row is in another table.
        Assert.Contains(world.Faults(), fault => fault.Stops && slip.StartsWith(fault.File + " ", StringComparison.Ordinal) && fault.Row == key && fault.Column == column && fault.What.Contains(words));
    }

    /// <summary>
    /// Unlike the theories above, this one does not ask for Stops, so it says nothing about whether
    /// such a fault holds up the build. Row and column are left open as well.
    /// </summary>
    [Theory]
    [InlineData("Talk.csv", "SERIAL=7 TEXT_MAN=今日无鱼", "lacks its last sign")]
    [InlineData("Mapevent.csv", "SERIAL=14 TASK=5 GAOSHI=那你先饿着", "lacks its last sign")]
    [InlineData("item.csv", "SERIAL=9 DESC=写着「旧」。", "Corner marks")]
    public void What_a_reader_would_stumble_over_is_told(string file, string row, string words) =>
        Assert.Contains(new SmallWorld().Add(file, row).Faults(), fault => fault.File == file && fault.What.Contains(words));

    [Theory]
    [InlineData("quest.csv", "\n", "ends with a line break")]
    [InlineData("quest.csv", "\n\n,1", "Line 4 is empty")]
    [InlineData("Map_1.csv", "\n", "move the whole map")]
    public void Breaks_between_rows_are_counted(string file, string end, string words)
    {
        var world = new SmallWorld();
        // The break is put straight behind the text, as Add is for rows with named cells and could
        // not write a bare line end.
        world.Texts[file] += end;
        Assert.Contains(world.Faults(), fault => fault.File == file && fault.What.Contains(words));
    }

    /// <summary>
    /// The three headers swap two columns, add an unknown one and drop a needed one. The rows below
    /// the header stay as they were.
    /// </summary>
    [Theory]
    [InlineData("NAME,SERIAL", "in another order than DataQuest")]
    [InlineData("SERIAL,NAME,discount", "has a column 'discount' that DataQuest")]
    [InlineData("SERIAL", "lacks the column 'NAME' that DataQuest")]
    public void A_header_that_names_other_columns_and_a_doubled_key_are_faults(string header, string words)
    {
        // Task 101 is already in the small world, so adding it once more doubles the key.
        var faults = new SmallWorld().Change("quest.csv", "SERIAL,NAME", header).Add("quest.csv", "SERIAL=101").Faults();

        Assert.Contains(faults, fault => fault.File == "quest.csv" && fault.What.Contains(words));
        // Both faults must come from the same run: a wrong header must not keep the check from
        // looking at the rows, or a writer would learn of the second fault only after mending the
        // first.
        Assert.Contains(faults, fault => fault is { File: "quest.csv", Row: "101" } && fault.What.Contains("two rows"));
    }

    [Theory]
    // The second art costs three points of strength. The first one gives one point, or three.
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void An_art_that_auto_fight_would_wait_for_without_end_is_found(int filled, bool found)
    {
        // The points are found by following the rows: art 71 has effect 7101, which lays buff 71,
        // and that buff fills kind 3 (BUFF_VALUE) with as many points as the case says
        // (BUFF_VALUE2). Art 72 asks for three points of that kind. With 1 the fault is expected,
        // with 3 a single filling covers the cost. Both arts belong to school 1, which the message
        // names.
        var faults = new SmallWorld()
            .Add("Skillqi.csv", "SERIAL=1 MAX=5").Add("Skillqi.csv", "SERIAL=3 MAX=3")
            .Add("Skill.csv", "SERIAL=71 SCHOOL=1 TYPE=1 COST=1|1 EFFECT=7101").Add("Skill.csv", "SERIAL=72 SCHOOL=1 TYPE=1 COST=3|3 EFFECT=7101")
            .Add("Skilleffect.csv", "SERIAL=7101 COND_TYPE=-1 TARGET=1 EFFECTTYPE=2 EFFECTTYPE2=1 EFFECT_VALUE=71 EFFECT_VALUE2=1")
            .Add("Skillbuff.csv", $"SERIAL=71 BUFF_ID=18 MAX=1 BUFF_EFFECT=9 BUFF_EFFECT2=1 BUFF_VALUE=3 BUFF_VALUE2={filled} DOT_TYPE=1 DOT_TYPE2=3")
            .Faults();

        // The fault is looked for at the art that cannot be paid, 72, and not at 71, which gives
        // too little.
        Assert.Equal(found, faults.Any(fault => fault.Row == "72" && fault.What.Contains("cannot be paid by school 1")));
    }

    /// <summary>
    /// The ground for the tests on broken stories and unreachable people. If the untouched world
    /// already had such faults, those tests could pass without their slip having any effect.
    /// </summary>
    [Fact]
    public void The_small_world_can_be_played() =>
        Assert.DoesNotContain(new SmallWorld().Faults(), fault => fault.What.Contains("can never be finished") || fault.What.Contains("Nobody gets here"));

    /// <summary>
    /// Both pieces are raw text of the tables, so a change to the columns or rows of the small
    /// world can make them miss their place. In a condition such as 1:101:2 the middle number is
    /// the task. In the second case only the map number changes, from 1 to 7, and the fault shows
    /// at task 101 rather than at the person's row.
    /// </summary>
    [Theory]
    [InlineData("quest.csv", ",1:101:2,", ",1:102:2,", "102")] // this task waits for itself
    [InlineData("Mapevent.csv", "12,0,1,10102", "12,0,7,10102", "101")] // the person whom the hero should talk to is on no map
    public void A_story_that_breaks_off_is_found(string file, string from, string to, string quest) =>
        Assert.Contains(new SmallWorld().Change(file, from, to).Faults(),
            fault => fault.Stops && fault.Row == quest && fault.What.Contains("can never be finished"));

    /// <summary>Task 103 is offered by person 13, who appears and disappears in the story as each case says.</summary>
    [Theory]
    [InlineData("TYPE=2 START=7", "", "1:103:2", "0", "13 (map 1) is absent when he speaks")]
    [InlineData("TYPE=2 TARGET=1031", "SERIAL=1031 TYPE=5 TARGETID=13", "1:103:3", "0", "13 (map 1) vanishes as soon as the hero has reached him")]
    [InlineData("TYPE=2 TARGET=1031", "SERIAL=1031 TYPE=2 TARGETID=9", "0", "0", "nothing in the game gives 9")]
    [InlineData("TYPE=2 TARGET=1031", "SERIAL=1031 TYPE=5 TARGETID=13", "0", "1:102:2", "is lost to whoever follows the main story first")]
    [InlineData("TYPE=1 LiMITL_TASK=1:104:2", "", "0", "0", "no main task can be taken, and the player is told that the story has ended")]
    [InlineData("TYPE=2 LiMITL_TASK=1:105:2", "", "0", "0", "103 waits for 105 waits for 103")]
    public void What_a_writer_could_not_see_is_found(string quest, string target, string comes, string goes, string words)
    {
        // Task list 6 hangs on person 14 and holds 103, 104 and 105. Person 13 speaks talk 7 and
        // is the goal of the targets of type 5, and only his COME and OUT1 change with the case.
        // Task 105 waits for 103 from the start, so the last case closes a ring by letting 103
        // wait for 105. In the case before it, the main task waits for side task 104, so the main
        // story has nothing to offer meanwhile.
        var world = new SmallWorld()
            .Add("item.csv", "SERIAL=9").Add("Talk.csv", "SERIAL=7 NPCID=13")
            .Add("Npc.csv", "SERIAL=10103 HP=1 RELATIONSHIP=9999 caijitype=100").Add("Npc.csv", "SERIAL=10104 HP=1 RELATIONSHIP=9999 caijitype=100")
            .Add("Mapevent.csv", $"SERIAL=13 NPCID=10103 MAPID=1 SORT=100 START_X=9 START_Y=7 SHULIANG=1 COME={comes} OUT1={goes}")
            .Add("Mapevent.csv", "SERIAL=14 NPCID=10104 MAPID=1 SORT=100 START_X=12 START_Y=5 SHULIANG=1 TASK=6")
            .Add("questlist.csv", "SERIAL=6 QUEST1=103 QUEST2=104:105")
            .Add("quest.csv", $"SERIAL=103 ENDNPC=12 {quest}").Add("quest.csv", "SERIAL=104 TYPE=2 ENDNPC=12").Add("quest.csv", "SERIAL=105 TYPE=2 ENDNPC=12 LiMITL_TASK=1:103:2");
        // Only the cases that give task 103 a TARGET bring a row for it.
        if (target != "")
            world.Add("target.csv", target);
        // Whatever row causes the trouble, be it a person, a target or another task, the fault has
        // to stand at task 103, where the writer will look for it.
        Assert.Contains(world.Faults(), fault => fault.Stops && fault.Row == "103" && fault.What.Contains(words));
    }

    /// <summary>
    /// The name of the town or the name of the person is enough for an address. 去买 has neither, so
    /// the player would not know where to go.
    /// </summary>
    [Theory]
    [InlineData("去青石镇买", true)]
    [InlineData("找柳掌柜买", true)]
    [InlineData("去买", false)]
    public void A_goal_in_another_place_has_an_address(string words, bool isTold)
    {
        // The task is offered by person 14 on map 1, while its goal, person 13, stands on map 2,
        // which belongs to 青石镇. The distance between the two is what makes an address necessary.
        var faults = new SmallWorld()
            .Add("cfg_node.csv", "SERIAL=2003 NAME=青石镇 OPEN=1 MIAN=1").Add("Map.csv", "SERIAL=2 MAPGROUP=2003")
            .Add("Npc.csv", "SERIAL=10103 NAME=柳掌柜 HP=1").Add("Mapevent.csv", "SERIAL=13 NPCID=10103 MAPID=2 SORT=100")
            .Add("quest.csv", "SERIAL=103 TYPE=2 TARGET=1031 ENDNPC=12").Add("questlist.csv", "SERIAL=6 QUEST2=103")
            .Add("Mapevent.csv", "SERIAL=14 NPCID=10102 MAPID=1 SORT=100 TASK=6")
            .Add("target.csv", $"SERIAL=1031 TYPE=5 TARGETID=13 TARGETNPC=13 TARGETGROUP=2003 TARGETMAP=2 DESC={words}").Faults();
        // The flag is turned round: true means that the text tells enough, so there must be no
        // fault.
        Assert.Equal(isTold, !faults.Any(static fault => fault.Row == "103" && fault.What.Contains("does not tell where")));
    }

    [Theory]
    [InlineData("他上午在渡口", true)]
    [InlineData("他在渡口", false)]
    public void Whoever_is_there_for_half_a_day_is_announced_with_his_hours(string words, bool isTold)
    {
        // OUT2=9:1:1200 takes person 13 away for part of the day, and he is also the one with whom
        // the task ends (ENDNPC=13). Without 上午 in the INDEX text the hero might come when nobody
        // is there.
        var faults = new SmallWorld()
            .Add("Npc.csv", "SERIAL=10103 HP=1").Add("Mapevent.csv", "SERIAL=13 NPCID=10103 MAPID=1 SORT=100 OUT2=9:1:1200")
            .Add("quest.csv", $"SERIAL=103 TYPE=2 TARGET=1011 ENDNPC=13 INDEX={words}").Faults();
        Assert.Equal(isTold, !faults.Any(static fault => fault.Row == "103" && fault.What.Contains("at what time of the day")));
    }

    /// <summary>
    /// The art costs three points of 阴劲, lays two layers of a poison of which there can be three, and answers the next four blows with two
    /// points of 怒气.
    /// </summary>
    [Theory]
    [InlineData("花三点阴劲，下两重毒，能叠三重。", "")]
    [InlineData("花两点阴劲。", "花…点 is 3")]
    [InlineData("花三点怒气。", "花…点 never happens")]
    [InlineData("阴劲怒气各攒两点。", "攒…点 is 2")]
    [InlineData("下三重毒。", "下…重 is 2")]
    [InlineData("能叠四重。", "…重 is 3")]
    [InlineData("受他四招，每招攒两点怒气。", "")]
    [InlineData("受他三招。", "…招 is 4")]
    [InlineData("一次比一次重，千山万水走一半。", "")]
    public void A_card_that_tells_another_number_than_the_duel_is_found(string words, string real)
    {
        // The art lists effect 711 twice, and each lays one layer of buff 81, which makes two
        // layers; MAX=3 lets three pile up. Effect 712 lays buff 82, whose DOT_VALUE=4 gives the
        // four blows. Its DOT_END leads on to effect 713 and buff 83, which fills two points of
        // kind 6, 怒气. COST=3|3 takes three points of kind 3, 阴劲, so spending 怒气 never happens. The
        // last card has numerals only in common phrases, and those must not be taken for promises.
        var faults = new SmallWorld()
            .Add("Skillqi.csv", "SERIAL=3 MAX=3 COMMENT=阴劲").Add("Skillqi.csv", "SERIAL=6 MAX=6 COMMENT=怒气")
            .Add("Skill.csv", $"SERIAL=71 TYPE=1 COST=3|3 EFFECT=711;711;712 desc={words}")
            .Add("Skilleffect.csv", "SERIAL=711 COND_TYPE=-1 TARGET=2 EFFECTTYPE=2 EFFECTTYPE2=1 EFFECT_VALUE=81 EFFECT_VALUE2=1")
            .Add("Skilleffect.csv", "SERIAL=712 COND_TYPE=-1 TARGET=1 EFFECTTYPE=2 EFFECTTYPE2=1 EFFECT_VALUE=82 EFFECT_VALUE2=1")
            .Add("Skilleffect.csv", "SERIAL=713 COND_TYPE=-1 TARGET=1 EFFECTTYPE=2 EFFECTTYPE2=1 EFFECT_VALUE=83 EFFECT_VALUE2=1")
            .Add("Skillbuff.csv", "SERIAL=81 MAX=3 BUFF_EFFECT=7 DOT_TYPE=2 DOT_TYPE2=1 DOT_VALUE=6 DOT_VALUE2=1")
            .Add("Skillbuff.csv", "SERIAL=82 MAX=1 BUFF_EFFECT=8 DOT_TYPE=2 DOT_TYPE2=2 DOT_VALUE=4 DOT_VALUE2=4 DOT_END=713")
            .Add("Skillbuff.csv", "SERIAL=83 MAX=1 BUFF_EFFECT=9 BUFF_EFFECT2=1 BUFF_VALUE=6 BUFF_VALUE2=2 DOT_TYPE=1 DOT_TYPE2=3")
            .Faults().Where(static fault => fault is { File: "Skill.csv", Row: "71", Column: "desc" }).ToList();

        // A wrong number has to be told exactly once, and a right card must bring no fault in this
        // column at all. Faults elsewhere in this bare world are filtered out above.
        Assert.Equal(real == "" ? 0 : 1, faults.Count);
        Assert.All(faults, fault => Assert.Contains(real, fault.What));
    }

    /// <summary>The hero is to bring four jars of wine (2), to beat three bandits (1), or to dig once (4).</summary>
    [Theory]
    [InlineData(2, "备四坛米酒", "欠四坛。", "")]
    [InlineData(2, "备三坛米酒", "", "target.csv")]
    [InlineData(2, "备四坛米酒", "去第三个码头，欠三坛。", "Talk.csv")]
    [InlineData(2, "备米酒", "米酒，三坛。", "Talk.csv")]
    [InlineData(2, "备米酒", "要两个人抬，他家有三件衣裳，我也有一件。", "")]
    [InlineData(1, "打倒山贼", "来了五个，我打了两个。", "Talk.csv")]
    [InlineData(1, "打倒山贼", "来了五个人？三个。", "")]
    [InlineData(1, "打倒山贼", "偷了我五个包子，三百个铜板。", "")]
    [InlineData(4, "挖三条蚯蚓", "", "target.csv")]
    [InlineData(4, "挖蚯蚓", "蚯蚓，三条。", "")]
    public void A_count_that_the_goal_does_not_have_is_found(int kind, string goal, string offer, string file)
    {
        // The switch gives the true count: 3 to beat, 4 to bring, 1 otherwise. Only a goal of kind
        // 2 points to an item (9); the others point to person 13. The offer is talk 7, with which
        // the task starts. Numbers that count something else are to be passed over, such as 五个包子
        // or 三件衣裳, and so is 第三个, which gives an order and not a count.
        var faults = new SmallWorld()
            .Add("item.csv", "SERIAL=9 NAME=米酒").Add("Npc.csv", "SERIAL=10103 NAME=山贼").Add("Mapevent.csv", "SERIAL=13 NPCID=10103 MAPID=1 SORT=101")
            .Add("quest.csv", "SERIAL=103 TYPE=2 TARGET=1031 START=7").Add("Talk.csv", $"SERIAL=7 NPCID=12 TEXT_MAN={offer}")
            .Add("target.csv", $"SERIAL=1031 TYPE={kind} TARGETID={(kind == 2 ? 9 : 13)} COUNT={kind switch { 1 => 3, 2 => 4, _ => 1 }} DESC={goal}")
            .Faults().Where(static fault => fault.What.Contains("is not so")).Select(static fault => fault.File);

        // The whole list is compared, so one talk gives one fault even if two of its numbers are
        // wrong, as in 来了五个，我打了两个 against a count of 3. The file tells whether the goal's own text
        // or the talk is to blame.
        Assert.Equal(file == "" ? [] : [file], faults);
    }

    /// <summary>The pages promise it in the client's own words, and the table stands on the server.</summary>
    [Theory]
    [InlineData("0,1,30", "")]
    [InlineData("0,1,40", "回复30点活力")]
    [InlineData("0,2,30", "回复30点活力")]
    [InlineData("1,2,14400", "")]
    [InlineData("1,2,14400;7200", "加速练功4小时")]
    [InlineData("3,1,2", "悬赏任务一次")]
    [InlineData("4,3,15;15;20", "")]
    [InlineData("4,3,20;20", "总计可获得50元宝")]
    public void An_advert_that_brings_something_else_than_its_page_says_is_found(string row, string promise)
    {
        // The limit and the amounts are both held against the page. 14400 seconds are the promised
        // four hours, and a second amount of 7200 breaks the promise. 15;15;20 add up to the
        // promised 50, whereas 20;20 make only 40. A limit of 2 instead of 1 is a fault even
        // though the amount of 30 is right.
        var world = new SmallWorld();
        world.Texts["server/Advert.csv"] = $",place,limit,amounts\n,{row}";
        var told = world.Faults().Where(static fault => fault.File == "server/Advert.csv" && fault.What.Contains("not so on the page")).ToList();
        // The pattern fits a list of exactly one fault, so for a sound row both sides are false.
        // The row of the fault is the place, the first digit of the case, which works as long as
        // places have one digit.
        Assert.Equal(promise != "", told is [var fault] && fault.Row == row[..1] && fault.What.Contains(promise));
        // Needed beside the line above, which would also accept a sound row with two or more
        // faults, since the pattern does not fit those either.
        Assert.Equal(promise == "" ? 0 : 1, told.Count);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(15, false)]
    public void An_offer_that_is_dearer_than_the_shelf_is_found(int price, bool found)
    {
        var world = new SmallWorld();
        // The shelf (list 1) sells two pieces for 10, the offer (list 2) three pieces for the
        // price of the case. As the counts differ, only the price of one piece can be compared: 5
        // on the shelf, against 10 or 5 in the offer before its discount.
        world.Texts["server/PremiumShop.csv"] = $",id,list,goods,count,stock,price,discount,week\n,1,1,7,2,-1,10,-1,0\n,2,2,7,3,5,{price},6,1";
        Assert.Equal(found, world.Faults().Any(static fault => fault.Row == "2" && fault.What.Contains("is no offer")));
    }

    /// <summary>For ten pieces of gold the hero gets four hundred coins.</summary>
    [Theory]
    [InlineData("1:120", 6, true)]
    [InlineData("1:120", 4, false)]
    [InlineData("2:3", 6, true)]
    [InlineData("3:3", 6, false)] // this price is in merit, which cannot be bought
    public void An_offer_that_is_dearer_than_at_somebody_s_in_the_street_is_found(string street, int price, bool found)
    {
        // At 400 coins for 10 gold, 120 coins are worth 3 gold, as much as the second street
        // price, 2:3, asks directly. The first number of a street price is the kind of money, the
        // second the amount.
        var world = new SmallWorld().Add("Buycoin.csv", "SERIAL=1 price=10 coin=400").Add("sell.csv", $"SERIAL=8 ITEM1=7:1 PRICEL1={street}");
        // The offer has a discount of 6, and the cases fit only if it counts as six tenths: a
        // price of 6 comes to 3.6, above the 3 gold of the street, while 4 comes to 2.4 and is a
        // real offer, although 4 itself is more than 3.
        world.Texts["server/PremiumShop.csv"] = $",id,list,goods,count,stock,price,discount,week\n,2,2,7,1,5,{price},6,1";
        Assert.Equal(found, world.Faults().Any(static fault => fault.Row == "2" && fault.What.Contains("people sell it")));
    }

    [Theory]
    [InlineData(".#..", "..##", "....", 12)] // rocks stand around the corner where person 12 is
    [InlineData("##..", "##..", "....", 12)] // person 11 stands in the only way, and the hero cannot walk through people
    public void Somebody_who_cannot_be_reached_is_found(string top, string middle, string bottom, int who)
    {
        var world = new SmallWorld();
        // Only the ground is replaced. The people keep the places that the other tables give them,
        // so the drawing has to be made to fit where persons 11 and 12 stand.
        world.Texts["Map_1.csv"] = SmallWorld.Grid(top, middle, bottom);
        // Rows are named by text, even where the key is a number, hence the conversion.
        Assert.Contains(world.Faults(), fault => fault.Row == $"{who}" && fault.What.Contains("Nobody gets here"));
    }

    [Fact]
    public void Assets_are_asked_for_by_kind_and_name()
    {
        var world = new SmallWorld().Add("item.csv", "SERIAL=1 ICON=7");
        // Run is called directly because this test needs its own answer to whether an asset
        // exists. It says no to a single pair of kind and name, so the fault proves that ICON=7 is
        // asked for as item_7 among the item icons, and not under another kind or a bare number.
        var faults = Mofeng.Content.Check.ContentCheck.Run(world.Texts, (kind, name) => (kind, name) != ("itemicon", "item_7"));
        Assert.Contains(faults, fault => fault is { File: "item.csv", Row: "1", Column: "ICON" } && fault.What.Contains("item_7"));
    }

    /// <summary>A writer may mistype anything. The check must then report a fault and not crash.</summary>
    [Fact]
    public void No_text_breaks_the_check()
    {
        // The fixed seed gives the same slips in each run, so a crash can be repeated. A change to
        // the list of slips, to the tables or to the order of the draws below leads to other
        // cases.
        var random = new Random(1);
        // These are marks that part cells, entries and rows, numbers outside the usual range, one
        // too large for 32 bits, half an entry, and plain letters. The empty slip only takes signs
        // away.
        string[] slips = ["", ",", "\n", "|", ";", ":", "-1", "99999999999", "1|", "x", "0", "\r", "<"];
        for (var round = 0; round < 150; round++)
        {
            // The added rows give the check chains to follow. Skill 1 leads to effect 1, that to
            // buff 1, and its DOT_END back to effect 1, so the check must also come to an end on a
            // ring.
            var world = new SmallWorld().Add("Skill.csv", "SERIAL=1 EFFECT=1").Add("Skilleffect.csv", "SERIAL=1 EFFECTTYPE=2 EFFECT_VALUE=1")
                .Add("Skillbuff.csv", "SERIAL=1 DOT_END=1").Add("item.csv", "SERIAL=1 EFFECT=51|1").Add("itembag.csv", "SERIAL=1 DROPITEM=1")
                .Add("DropGroup.csv", "SERIAL=1 ITEM=1|1|1").Add("TP.csv", "SERIAL=1 MAP=1 X=9 Y=5").Add("Skilltexiao.csv", "SERIAL=1 Effect1=AH_hit");
            // The names are copied first, so that writing back into Texts cannot disturb the walk
            // over its keys.
            foreach (var file in world.Texts.Keys.ToList())
            {
                var text = world.Texts[file];
                // The place lies behind the header, which stays whole, since a broken header would
                // hide the slips in the cells. The upper bound of Next is exclusive, so the + 1
                // lets a slip also land at the very end of the text.
                var place = random.Next(text.IndexOf('\n') + 1, text.Length + 1);
                // The slip replaces none, one or two signs. Near the end fewer may be left: at
                // place 5 of a text of length 5, taking two would start the slice at 7 and throw,
                // so Min holds it at 5 and the rest is empty.
                world.Texts[file] = text[..place] + slips[random.Next(slips.Length)] + text[Math.Min(text.Length, place + random.Next(3))..];
            }

            // An exception inside the check fails the test by itself. The assertion asks only for
            // some fault, not for one at the place of the slip.
            Assert.NotEmpty(world.Faults());
        }
    }
}
