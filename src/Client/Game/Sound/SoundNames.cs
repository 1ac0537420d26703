namespace Mofeng.Client.Game;

/// <summary>
/// The sounds and music that the code itself plays, with their names in <c>content/sounds</c> and <c>content/music</c>. The build reads
/// this file and reports a name that is not there, since the game would only stay silent.
/// </summary>
public static class SoundNames
{
    public const string Click = "Clickbtn", Page = "Ui", Scroll = "Scroll", Coins = "Coins", Complete = "Complete", Equip = "Equip";
    public const string Right = "Right", Wrong = "Wrong", Splash = "Splash", Bite = "Bite";

    public const string Parry = "Blade", Ward = "Ward", Fist = "Blow", OtherFist = "Blow2", Cut = "Cut", Heavy = "Heavy", Miss = "Miss";
    public const string Poison = "Poison";
    public const string Gathering = "Gather", Great = "Great", Win = "Win", Lose = "Lose";

    public const string MusicOfLogin = "Login", MusicOfMaps = "Bg01", MusicOfFights = "Battle01", Song = "Song";
}
