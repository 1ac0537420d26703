/*
 * Lets the hero of each school ask his master for leave, once declining and once agreeing when he
 * is warned. The farewell task is found through the school's row in the tables. Its status then
 * shows whether the answer counted.
 */
using Mofeng.Rules.Tables;
using Conversation = Mofeng.Client.Quests.Conversation;

namespace Mofeng.Tests.Client.Quests;

/// <summary>A hero who leaves his school cannot come back, so his master asks him once more. The task alone looks like any other.</summary>
[Collection(GameCollection.Name)]
public sealed class FarewellTests : IAsyncLifetime
{
    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void Every_master_who_lets_a_pupil_go_makes_sure_that_he_knows()
    {
        var schools = WorldGame.Tables.date_school.Values.Where(static school => school.GetInt(DataSchool.DataHeader.chushi) > 0).ToList();
        // Without this the loop would pass silently if the table named no farewell tasks.
        Assert.Equal(8, schools.Count);
        foreach (var school in schools)
        {
            _world.User.Menpai = school.GetInt(DataSchool.DataHeader.SERIAL);
            var farewell = _world.Game.GetTask(school.GetData(DataSchool.DataHeader.chushi))!;
            // Declining comes first, because it leaves the task at Non and the same talk can be
            // held again.
            foreach (var leaves in new[] { false, true })
            {
                _world.City.Find("TalkAndTask").Get<Conversation>().ITalk3(farewell);
                _world.Hear();
                _world.ChooseAnswer(0);
                // Choosing the first answer must not take the task yet; only the answer to the
                // warning decides.
                Assert.Equal(BpTaskStatus.Non, farewell.Status);
                Assert.Contains("不能再次加入此门派", _world.Game.notice.Element.Find<Mofeng.Engine.Widgets.Text>("tips/des").Value);
                _world.Answer(leaves);
                _world.Hear();
                Assert.Equal((leaves, false), (farewell.Status != BpTaskStatus.Non, _world.IsChoosing));
            }
        }
    }
}
