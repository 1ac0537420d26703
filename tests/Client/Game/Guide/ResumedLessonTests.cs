using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class ResumedLessonTests : IDisposable
{
    private readonly RoleGame _game = new();

    public ResumedLessonTests()
    {
        _game.Game.bptempuser = new BpUser { Name = "阿青", HeadIcon = 100 };
        _game.Game.CreatRole();
        _game.Game.StopWatch();
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Each row has the steps at which the player left. The next number is the step at which the lesson goes on when he lacks the art, task
    /// or thing that it speaks of, and the last one when he has it.
    /// </summary>
    [Theory]
    // At these steps no lesson is running, so nothing changes.
    [InlineData("1 2 5 11 15 20 21 25 26 29 30 31 32 36 37 40 41 46 47 54 55 60 61 65 66 68 69 70 71 72 74 75 77 200", null, null)]
    [InlineData("3 4", 5, 5)]
    [InlineData("6 7 8 9 10", 6, 11)]
    [InlineData("12 13", 11, 11)]
    [InlineData("14 16 17 18", 20, 15)]
    [InlineData("19", 20, 20)]
    [InlineData("22 23 24", 21, 21)]
    [InlineData("27 28", 29, 25)]
    [InlineData("33 34 35", 40, 32)]
    [InlineData("38 39", 37, 37)]
    [InlineData("42 43 44 45", 46, 41)]
    [InlineData("48 49 50 51 52 53", 47, 47)]
    [InlineData("56 57 58 59", 55, 55)]
    [InlineData("62 63 64", 61, 61)]
    [InlineData("67", 66, 66)]
    [InlineData("73", 74, 74)]
    [InlineData("76", 75, 75)]
    [InlineData("201 202", 40, 200)]
    public void Lesson_that_was_broken_off_goes_on_where_a_screen_takes_it_up(string left, int? without, int? with)
    {
        foreach (var value in left.Split(' ').Select(int.Parse))
        {
            Assert.Equal(without ?? value, Resumed(value));
            HaveEverything(true);
            Assert.Equal(with ?? value, Resumed(value));
            HaveEverything(false);
        }
    }

    private static int Resumed(int value)
    {
        Lesson.Value = value;
        Lesson.Resume();
        return Lesson.Value;
    }

    private void HaveEverything(bool has)
    {
        var game = _game.Game;
        game.GetSkill("10202")!.Level = has ? 1 : 0;
        game.GetTask("10003")!.Status = game.GetTask("10291")!.Status = has ? BpTaskStatus.Ing : BpTaskStatus.Done;
        game.listBagData.Clear();
        foreach (var thing in new[] { 21000, 3050, 33004 })
            if (has)
                game.listBagData.Add($"{thing}", new BpBagData { Id = thing, NumBag = 1 });
    }
}
