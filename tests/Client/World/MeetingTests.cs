using Mofeng.Client.World;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>People greet the hero, and nothing that opens or closes over the map leaves him standing.</summary>
[Collection(GameCollection.Name)]
public sealed class MeetingTests : IAsyncLifetime
{
    private const string Headman = "10100", Herbs = "26002";

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Theory]
    [InlineData("CityMap/User/Image_shezhi", "Shezhi", "Shezhi/content/Image_close")]
    [InlineData("CityMap/Buttons/btn_active", "CityMap/ActivePanel", "CityMap/ActivePanel/Title/return")]
    public void A_page_stops_the_hero_only_while_it_is_open(string button, string page, string close)
    {
        _world.Press(button);
        Assert.True(_world.Scene.Find(page).ActiveInTree);
        Assert.False(MainController.enableHit);
        _world.Press(close);
        _world.Until(() => MainController.enableHit);
    }

    [Fact]
    public void The_answer_to_a_gathering_is_for_the_plant_that_was_asked_for()
    {
        var plants = Plants();
        _world.Meet(Herbs);
        _world.Main.currentElement = _world.Walker.elements.Cast<Mofeng.Client.Map.Element?>().First(cell => cell?.CurrentNpc?.MapEventID == Headman);
        _world.Until(() => _world.Game.GetBagSomeItemnum("3001") == 1);
        Assert.Equal(plants - 1, Plants());
    }

    [Fact]
    public void Who_cannot_gather_yet_hears_why_and_walks_on()
    {
        _world.Game.GetWorkSkillByID("101")!.Level = 0;
        _world.Meet(Herbs);
        _world.WaitForTip("采集需达到1级！");
        Assert.True(MainController.enableHit);
    }

    [Fact]
    public void Who_stops_the_hero_says_his_line_before_he_fights()
    {
        const string Child = "10103";
        var place = WorldGame.Tables.GetDataMapEvemt(Child)!;
        place.data[(int)DataMapEvent.DataHeader.STOPGO] = "1";
        WorldGame.Tables.GetDataNPC(place.GetData(DataMapEvent.DataHeader.NPCID))!.data[(int)DataNPC.DataHeader.STOP] = "1";
        var ground = _world.Walker.CellAt(place.GetInt(DataMapEvent.DataHeader.START_X) + 2, place.GetInt(DataMapEvent.DataHeader.START_Y) - 1)!;
        _world.Walker.MouseDown(ground, penetrate: true, npc: false);
        _world.Until(() => !MainController.enableHit);
        Assert.True(_world.IsTalking);
        Assert.Equal(0, _world.User.Duijuduishou);
        _world.Until(() => _world.User.Duijuduishou == 10103);
    }

    [Fact]
    public void The_frame_is_gone_while_somebody_speaks()
    {
        string[] frame = ["CityMap/User", "CityMap/Tasks", "CityMap/Buttons"];
        _world.Main.Talking(_world.Walker.CellOf(Headman)!);
        _world.Until(() => Array.TrueForAll(frame, part => _world.Scene.Find(part).Alpha == 0));
        _world.Main.HideDialogAndTaskBox();
        _world.Until(() => Array.TrueForAll(frame, part => _world.Scene.Find(part).Alpha == 1));
    }

    private int Plants() => _world.Walker.elements.Cast<Mofeng.Client.Map.Element?>().Count(cell => cell?.CurrentNpc?.MapEventID == Herbs);
}
