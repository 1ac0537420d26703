namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>The account of this device and its settings; null until the start-up has read or made it.</summary>
    public Account? accountdata;

    /// <summary>Written as JSON in this order and under these names.</summary>
    public sealed class Account
    {
        /// <summary>For somebody who plays here for the first time.</summary>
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

        /// <summary>The login has been reached once, so later starts skip the opening film.</summary>
        public bool IsNewLogin { get; set; }

        public bool BgMusic { get; set; }

        public bool SoundEffect { get; set; }

        public Dictionary<string, bool>? FishIsShow { get; set; }

        public Dictionary<string, bool>? WatchBoardAD { get; set; }

        /// <summary>The hero follows the pad and the keys, not the pointer.</summary>
        public bool WalksByPad { get; set; }

        /// <summary>The day on which a role has last looked at a notice, by the numbers of both.</summary>
        public Dictionary<string, string>? NoticesSeen { get; set; }
    }
}
