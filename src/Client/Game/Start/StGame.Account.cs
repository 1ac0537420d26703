namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>The account and settings of this machine; null until the start has read or made them.</summary>
    public Account? accountdata;

    /// <summary>Saved as JSON, with the fields in this order and under these names.</summary>
    public sealed class Account
    {
        /// <summary>The settings for the first start on this machine.</summary>
        internal static Account New() => new()
        {
            Gonggaotime = "",
            accountnumber = "",
            serverid = "",
            IsNewDevice = true,
            BgMusic = true,
            SoundEffect = true,
            FishIsShow = [],
            WatchBoardAD = [],
        };

        public string? accountnumber { get; set; }

        public string? accountPassward { get; set; }

        public string? Gonggaotime { get; set; }

        public string? serverid { get; set; }

        public bool IsNewDevice { get; set; }

        /// <summary>The player has reached the login once, so later starts skip the opening film.</summary>
        public bool IsNewLogin { get; set; }

        public bool BgMusic { get; set; }

        public bool SoundEffect { get; set; }

        public Dictionary<string, bool>? FishIsShow { get; set; }

        public Dictionary<string, bool>? WatchBoardAD { get; set; }

        /// <summary>The player walks the hero with the pad and the keys, and not with the pointer.</summary>
        public bool WalksByPad { get; set; }

        /// <summary>
        /// What the player has seen last of each notice and of the month card, by the numbers of role and notice. If the content is another
        /// one now, the red point comes back.
        /// </summary>
        public Dictionary<string, string>? NoticesSeen { get; set; }
    }
}
