using Mofeng.Client.Game;
using Mofeng.Engine.Host;
using Mofeng.Tests.Client.Game;

namespace Mofeng.Tests.Client.Battle;

[Collection(GameCollection.Name)]
public sealed class FightMusicTests : IDisposable
{
    private const string Night = "Night";

    private readonly FightGame _fight = new();

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// A duel ends long before its music does. The next one goes on at the same place, or the player would always hear the same first bars.
    /// </summary>
    [Fact]
    public void A_fight_goes_on_in_the_music_of_the_last_one_and_gives_the_map_its_own_back()
    {
        SoundTests.Pack(Fight.UsualMusic);
        SoundTests.Pack(Night);
        _fight.Game.accountdata!.BgMusic = true;
        _fight.IsStrong = true;
        _fight.Meet(FightGame.Bandit);

        _fight.Game.PlayMusicOfMap(Night);
        var left = Win();
        _fight.UntilTold(() => Playing?.clip?.Name == Night);
        _fight.Game.LeaveFight();
        _fight.Until(() => _fight.Page is null);

        Win();
        var again = ((SilentHost)_fight.Stage.Host).Played.Last(played => played.Clip.Name == Fight.UsualMusic).Clip;
        Assert.InRange(Math.IEEERemainder(again.Begins - left, again.Seconds), -0.2, 0.2);
    }

    private static AudioSource? Playing => AudioHelper.Instance.PlayingMusic;

    /// <returns>Where in the music of the fight the duel has ended.</returns>
    private double Win()
    {
        var place = 0.0;
        Assert.True(((Engine.Robot.IRobotArena)_fight.Game).Fight("duel", FightGame.Bandit));
        _fight.UntilTold(() => Playing?.clip?.Name == Fight.UsualMusic);
        _fight.Until(() =>
        {
            if (Playing is { clip.Name: Fight.UsualMusic } music)
                place = music.Place;
            if (_fight.Page!.TryFind("Time/Image") is { ActiveInTree: true })
                _fight.Tap("CardGroup/content/1/Image/Image_icon");
            return _fight.HasWon;
        });
        return place;
    }
}
