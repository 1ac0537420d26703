using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Plays music by the number of a city or a battle. Pages also tell it of moments such as a press on a button.</summary>
public sealed class StMusic : GamePart
{
    private const int FirstCity = 15, Cities = 7, StrayCity = 16;

    private static StMusic? _instance;

    private AudioSource? _effects;

    public static StMusic GetInstance() => _instance.Alive() ?? new Element("GameController", Game.Element).Add<StMusic>();

    public void JudgeAudListener() => _effects ??= new AudioSource(Stage);

    public void GameInCity(int id) => Play(id is >= 1 and <= Cities ? FirstCity + id : StrayCity);

    public void GameInBattle(int id) => Play(id switch { 3 => 15, 2 => 14, _ => 2 });

    public void SetBgMusic(bool on)
    {
        if (on)
            Game.as_bgm.Play();
        else
            Game.as_bgm.Stop();
    }

    public void SetSoundEffect(bool on)
    {
        if (!on)
            _effects?.Stop();
    }

    // The templates set the sounds for these moments, with the component "music". So the methods do nothing, and are only there to be called.
    public void GameButton() { }

    public void ButtonOnclick() { }

    public void PageOnOpen() { }

    public void PageOnClose() { }

    public void GameOnOpen() { }

    public void GameIng() { }

    public void UIPageMusic() { }

    public void WrongOnclick() { }

    public void RightOnclick() { }

    public void ScrollOnclick() { }

    public void SwitchtabOnclick() { }

    public void GetCoin() { }

    public void GetEquip() { }

    public void Complete() { }

    public void BattleWin() { }

    public void BattleLose() { }

    protected override void Wake() => _instance = this;

    private static void Play(int clip)
    {
        var source = Game.as_bgm;
        source.Stop();
        source.loop = true;
        source.clip = Game.GameAudio.ElementAtOrDefault(clip);
        source.Play();
    }
}
