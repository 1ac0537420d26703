using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// The hero may ask for admission at several schools. With a letter he joins one of them; he can still join the others later.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class SchoolTests
{
    private const int Letter = 35010, ToHuashan = 10286, ToTangmen = 10287, FarewellOfHuashan = 10509, FarewellOfTangmen = 10512, Huashan = 3, Tangmen = 4;

    private readonly StTask _tasks = new();

    [Fact]
    public async Task No_gate_is_lost_to_a_hero_who_has_asked_at_two()
    {
        await using var story = await Story.Begin();
        story.Find(Letter, 1);
        story.Accept(ToHuashan);
        story.Accept(ToTangmen);

        End(ToTangmen);
        Assert.Equal((Tangmen, 0), (School(), story.Held($"{Letter}")));
        Assert.Null(_tasks.Met(Story.Taker(ToHuashan)));
        Assert.Equal(BpTaskStatus.Ing, story[ToHuashan].Status);

        // A hero who belongs to a school cannot join another one, even with a second letter. Only his own master can let him go.
        story.Find(Letter, 1);
        _tasks.RecountGoods();
        Assert.Null(_tasks.Met(Story.Taker(ToHuashan)));
        Assert.False(_tasks.CheckTask(Story.Tables.GetDataQuest($"{ToHuashan}")!));
        story[FarewellOfHuashan].Status = BpTaskStatus.Tendtarge;
        story.Game.GetUser().Task.Add(FarewellOfHuashan);
        Assert.True(_tasks.HandIn(story[FarewellOfHuashan], Story.Taker(FarewellOfHuashan)));
        Assert.Equal(Tangmen, School());

        story[FarewellOfTangmen].Status = BpTaskStatus.Tendtarge;
        story.Game.GetUser().Task.Add(FarewellOfTangmen);
        Assert.True(_tasks.HandIn(story[FarewellOfTangmen], Story.Taker(FarewellOfTangmen)));
        Assert.Equal(0, School());
        End(ToHuashan);
        Assert.Equal(Huashan, School());

        int School() => story.Game.GetUser().Menpai;

        void End(int task)
        {
            var master = Story.Taker(task);
            var ready = _tasks.UpdateTask(master).FirstOrDefault() ?? _tasks.Met(master);
            Assert.Equal(task, ready?.Id);
            Assert.True(_tasks.HandIn(ready!, master));
            story.Settle();
            var stored = 0;
            story.ChangeStored(player => stored = player.User.Menpai);
            Assert.Equal(School(), stored);
        }
    }

    [Fact]
    public async Task Who_has_asked_before_is_not_taken_in_beside_a_deathbed()
    {
        const int ToEmei = 10296, Deathbed = 10093;
        await using var story = await Story.Begin();
        story.Find(Letter, 1);
        story.Accept(ToEmei);
        story[Deathbed].Status = BpTaskStatus.Ing;
        Assert.Null(_tasks.Met(Story.Taker(ToEmei)));
        story[Deathbed].Status = BpTaskStatus.Done;
        Assert.Equal(ToEmei, _tasks.Met(Story.Taker(ToEmei))?.Id);
    }

    [Theory]
    [InlineData(Huashan, BpTaskStatus.Non, BpTaskStatus.Done)] // after a rebirth his tasks are open again, but he still belongs to the school
    [InlineData(Huashan, BpTaskStatus.Ing, BpTaskStatus.Done)]
    [InlineData(Tangmen, BpTaskStatus.Done, BpTaskStatus.Non)] // in an older version he has left this school, and its task was still marked as done
    [InlineData(0, BpTaskStatus.Ing, BpTaskStatus.Ing)]
    public async Task A_hero_of_an_older_game_finds_no_gate_closed(int school, BpTaskStatus was, BpTaskStatus becomes)
    {
        await using var story = await Story.Begin();
        story.Game.GetUser().Menpai = school;
        (story[ToHuashan].Status, story[FarewellOfHuashan].Status) = (was, BpTaskStatus.Done);
        _tasks.SettleSchools();
        Assert.Equal(becomes, story[ToHuashan].Status);
        Assert.Equal(BpTaskStatus.Non, story[FarewellOfHuashan].Status); // otherwise he could never leave the school
    }
}
