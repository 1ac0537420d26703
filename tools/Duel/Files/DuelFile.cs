using System.Text.Json;
using System.Text.Json.Serialization;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Files;

/// <summary>A file that holds everything that decides a duel: who fights, which cards are pressed, and every roll.</summary>
public sealed record DuelFile
{
    private static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web)
    {
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow
    };

    /// <summary>Says what the duel shows, for people who read the file.</summary>
    public string Note { get; init; } = "";

    public Person Hero { get; init; } = new();
    public Person Foe { get; init; } = new();

    /// <summary>Pairs of the hero's turn, from 1, and a card, from 1; card 0 lets the turn pass.</summary>
    public int[][] Presses { get; init; } = [];

    public decimal Seconds { get; init; } = 120;
    public long[] Draws { get; init; } = [];
    public ulong Seed { get; init; }

    /// <summary>A folder beside the file, with tables that hold for this duel.</summary>
    public string? Tables { get; init; }

    [JsonIgnore]
    public string Folder { get; private set; } = "";

    public static DuelFile Read(string path)
    {
        var file = JsonSerializer.Deserialize<DuelFile>(File.ReadAllText(path), Options) ?? new();
        file.Folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        return file;
    }

    /// <param name="finished">The folder with the game's tables, which are used where the duel has no table of its own.</param>
    public FightTables ReadTables(string finished)
    {
        var own = Tables is null ? [] : Files(Path.Combine(Folder, Tables));
        var common = Files(finished);
        var tables = new GameTables();
        tables.Read(name => own.GetValueOrDefault(name, common.GetValueOrDefault(name, "")) is { Length: > 0 } path ? File.ReadAllText(path) : null);
        return new(tables);
    }

    /// <summary>What the file names that does not exist in the tables. The duel is played without it.</summary>
    public IEnumerable<string> Missing(FightTables tables)
    {
        if (Foe.Find(tables) is null)
            yield return Foe.Key is { } key ? $"There is no person {key}, or he has no health." : "The foe has neither a person nor health.";
        foreach (var attribute in Hero.Attributes.Keys.Concat(Foe.Attributes.Keys).Distinct())
            if (!Person.Has(attribute))
                yield return $"There is no attribute {attribute}.";
        foreach (var art in Hero.Loadout.Concat(Foe.Loadout).Concat(Hero.Arts.Keys).Distinct())
            if (art != 0 && tables.Art(art) is null)
                yield return $"There is no art {art}.";
        foreach (var press in Presses)
            if (press is not [> 0, >= 0 and <= 5])
                yield return $"[{string.Join(", ", press)}] is no press: a turn from 1, and a card from 1 to 5, or 0 to let the turn pass.";
    }

    private static Dictionary<string, string> Files(string folder) =>
        Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder).ToDictionary(file => Path.GetFileName(file), StringComparer.OrdinalIgnoreCase)
            : [];

    /// <summary>One side of the duel: the hero, a person of the tables, or an opponent described in the file.</summary>
    public sealed record Person
    {
        private const int MostAttributes = 60;

        public Dictionary<int, float> Attributes { get; init; } = [];
        public Dictionary<int, int> Arts { get; init; } = [];
        public int[] Loadout { get; init; } = [];
        public bool Auto { get; init; }

        [JsonPropertyName("person")]
        public JsonElement? Key { get; init; }

        public static bool Has(int attribute) => attribute is >= 0 and < MostAttributes;

        /// <summary>Null if there is no such person, or if he has no health.</summary>
        public Contestant? Find(FightTables tables)
        {
            if (Key is { } key)
                return tables.Person(key.ToString());
            var rival = Contestant();
            return rival.HasHealth ? rival : null;
        }

        public Contestant Contestant()
        {
            var attributes = new float[MostAttributes];
            foreach (var (number, value) in Attributes)
                if (Has(number))
                    attributes[number] = value;
            return new(attributes, Loadout);
        }
    }
}
