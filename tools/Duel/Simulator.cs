using Mofeng.Duels.Files;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels;

/// <summary>Plays the same pairing many times and adds up what comes of it.</summary>
public sealed class Simulator(FightTables fights, GameTables tables)
{
    private const int LongestSteps = 50 * 600;

    /// <summary>At most so many duels are played at the same time, so that the machine can be used meanwhile.</summary>
    public const int Cores = 4;

    private const int Health = 21, Force = 23, Defence = 24, Inner = 30;

    /// <summary>The attributes that change when an opponent is made stronger or weaker as a whole.</summary>
    private static readonly int[] Grown = [Health, Force, Defence, Inner];

    /// <param name="hand">The player who chooses the hero's cards; null for auto-fight.</param>
    public Result Play(Contestant hero, IReadOnlyDictionary<int, int> levels, Contestant foe, int times, ulong seed = 1, IHand? hand = null) =>
        PlayAll([hero], levels, foe, times, seed, hand);

    /// <summary>The same with several heroes, who differ by their equipment and fight in turn.</summary>
    public Result PlayAll(IReadOnlyList<Contestant> heroes, IReadOnlyDictionary<int, int> levels, Contestant foe, int times, ulong seed = 1, IHand? hand = null)
    {
        var result = new Result(tables, heroes.Count);
        var dice = new WrittenDice([], seed);
        for (var i = 0; i < times; i++)
        {
            var duel = new Duel(fights, heroes[i % heroes.Count], foe, art => levels.GetValueOrDefault(art), dice, result) { Auto = hand is null };
            result.Add(i % heroes.Count, duel, Play(duel, hand));
        }

        return result;
    }

    /// <summary>Plays a duel to its end.</summary>
    /// <returns>How many steps it took.</returns>
    public static int Play(Duel duel, IHand? hand)
    {
        hand?.Begin();
        var steps = 0;
        for (; steps < LongestSteps && !duel.IsOver; steps++)
        {
            var wasPlaying = duel.IsPlaying;
            duel.Step();
            if (wasPlaying)
                duel.EndArt();
            if (hand is not null && duel.Hero.HasTurn && !duel.IsPlaying && !duel.IsOver
                && (hand.Choose(duel) is not (>= 0 and var card) || duel.Press(card) != PressAnswer.Used))
                duel.Skip();
        }

        return steps;
    }

    /// <summary>
    /// Makes the opponent as strong or weak as it takes for the hero to win this share of the duels: first all his attributes by one
    /// factor, then his health alone, which can be set more finely.
    /// </summary>
    public Contestant Fit(Contestant hero, IReadOnlyDictionary<int, int> levels, Contestant foe, double winRate, int times, IHand? hand = null) =>
        FitAll([hero], levels, foe, winRate, times, hand);

    /// <inheritdoc cref="Fit(Contestant, IReadOnlyDictionary{int, int}, Contestant, double, int, IHand?)"/>
    public Contestant FitAll(IReadOnlyList<Contestant> heroes, IReadOnlyDictionary<int, int> levels, Contestant foe, double winRate, int times, IHand? hand = null)
    {
        foe = Search(0.02, 5, factor => Times(foe, factor, Grown));
        return Search(0.7, 1.4, factor => Times(foe, factor, Health));

        Contestant Search(double weak, double strong, Func<double, Contestant> of)
        {
            for (var i = 0; i < 12; i++)
            {
                var middle = Math.Sqrt(weak * strong);
                if (PlayAll(heroes, levels, of(middle), times, 1, hand).WinRate > winRate)
                    weak = middle;
                else
                    strong = middle;
            }

            return of(weak);
        }
    }

    /// <summary>Makes the same person stronger or weaker as a whole.</summary>
    public static Contestant Times(Contestant foe, double factor) => Times(foe, factor, Grown);

    /// <summary>Makes the same person with more health, harder blows or a better guard.</summary>
    public static Contestant Shape(Contestant foe, double health, double blows, double guard) =>
        Times(Times(Times(foe, health, Health), blows, Force, Inner), guard, Defence);

    private static Contestant Times(Contestant foe, double factor, params int[] grown)
    {
        var attributes = foe.Attributes.ToArray();
        foreach (var attribute in grown)
            attributes[attribute] = (float)Math.Round(attributes[attribute] * factor);
        return foe with { Attributes = attributes };
    }

    public sealed class Result(GameTables tables, int heroes) : IDuelWatcher
    {
        private readonly Dictionary<string, Share> _shares = [];
        private readonly Dictionary<string, float> _seconds = [];
        private readonly int[] _duels = new int[heroes], _wins = new int[heroes];
        private double _steps, _played, _health;
        private string _last = "";

        public int Duels { get; private set; }
        public int Wins { get; private set; }

        public double WinRate => (double)Wins / Duels;

        /// <summary>The share of won duels for each hero.</summary>
        public IEnumerable<double> WinRates => _wins.Zip(_duels, (wins, duels) => (double)wins / Math.Max(1, duels));

        /// <summary>In seconds as the player sees them, with all animations.</summary>
        public double Seconds => (_steps * Duel.StepSeconds + _played) / Duels;

        /// <summary>The share of his health that the hero still has after a victory, on average.</summary>
        public double HealthLeft => Wins == 0 ? 0 : _health / Wins;

        /// <summary>The uses and the damage of each art and state in a duel, the greatest damage first.</summary>
        public IEnumerable<(string Name, double Uses, double Damage)> Damage =>
            _shares.OrderByDescending(share => share.Value.Damage)
                .Select(share => (share.Key, (double)share.Value.Uses / Duels, share.Value.Damage / Duels));

        public void Write(TextWriter output)
        {
            output.WriteLine(FormattableString.Invariant(
                $"{Wins} of {Duels} won ({WinRate * 100:0.0} %), {Seconds:0} seconds, {HealthLeft * 100:0} % health left"));
            output.WriteLine("  uses  damage");
            foreach (var (name, uses, damage) in Damage)
                output.WriteLine(FormattableString.Invariant($"{uses,6:0.0}{damage,8:0}  {name}"));
        }

        internal void Add(int hero, Duel duel, int steps)
        {
            Duels++;
            _duels[hero]++;
            _steps += steps;
            if (!duel.IsWon)
                return;
            Wins++;
            _wins[hero]++;
            _health += duel.Hero.Health / duel.Hero.FullHealth;
        }

        void IDuelWatcher.ArtUsed(Fighter side, Art art)
        {
            _last = Name(side, tables.data_skill[$"{art.Id}"].GetData(DataSkill.DataHeader.NAME));
            Of(_last).Uses++;
        }

        void IDuelWatcher.ArtPlays(Fighter side, string timeline)
        {
            if (!_seconds.TryGetValue(timeline, out var seconds))
                _seconds[timeline] = seconds = Length(timeline);
            _played += seconds;
        }

        void IDuelWatcher.Shows(Fighter side, Texiaotype what, float value, float left)
        {
            if (what is Texiaotype.putong or Texiaotype.baoji or Texiaotype.zhaojia or Texiaotype.cqixuedec)
                Of(_last).Damage += value;
        }

        void IDuelWatcher.StateTicks(Fighter side, State state) =>
            _last = Name(side.Opponent, tables.date_skillBuff[state.Row].GetData(DataSkillBuff.DataHeader.COMMENT).Split('：')[0]);

        private static string Name(Fighter side, string name) => (side.IsHero ? "" : "→ ") + name;

        private Share Of(string name)
        {
            if (!_shares.TryGetValue(name, out var share))
                _shares[name] = share = new();
            return share;
        }

        private float Length(string timeline) =>
            Cue.Read(tables.data_skillTexiao.GetValueOrDefault(timeline)).Sum(cue => cue.Delay) * Cue.Frame;

        private sealed class Share
        {
            public int Uses { get; set; }
            public double Damage { get; set; }
        }
    }
}
