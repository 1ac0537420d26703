/*
 * Runs the duel tool from the command line. After an optional folder of tables, the remaining
 * words choose one case of the switch, which replays a duel file, pits a hero against a person,
 * fits opponents or writes tables. The local functions after the switch serve these cases: Option
 * and Number search the same words for values, Tables and Server load the folder, and TableOf
 * turns a word into a report, for the command line as well as for documents. The exit code is 0
 * for success, 1 for faults in a replay or a reported exception, and 2 when no case fits.
 */
using System.Text;
using System.Text.Json;
using Mofeng.Duels;
using Mofeng.Duels.Files;
using Mofeng.Duels.Heroes;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

const string Usage = """
    ./duel FILE                             plays the duel that the file describes and writes what happens
    ./duel --hero TASK --foe PERSON         pits the hero as he comes to a main task against a person of the tables
        [--school 1..8] [--arts 11402,10201] [--times 1000]
        [--fit 70]                          first finds the strength with which he is beaten so often
        [--talents 10,10,10,10]             physique, muscle, comprehension and luck
    ./duel --story [--talents 5,5,15,15]    all duels of the main story
        [--buys 22301+3]                    with a piece that he buys in the third chapter and has strengthened so often, or meridians+20
        [--buys best]                       looks for what wins most on one evening; also ./duel --heroes
    ./duel --story --fit [5]                how strong their opponents should be, from this chapter on
    ./duel --story --fit --only 17104 14101 only these people
    ./duel --schools                        the eight schools: by himself, usual taps, own plan
    ./duel --ahead                          who looks ahead, against people who save for a great blow
    ./duel --questions                      whether each duel of the story asks for a thought
        [--only 14109,13110]                only these people, and how each hero fares with which two cards
    ./duel --lazy                           whether one has to look: players without a thought, and one who heeds signs
    ./duel --evening                        what an evening's money or an hour brings, for each way to grow
    ./duel --wishes                         what each chapter is the first to offer, what it costs and what it wins
    ./duel --seats                          by himself with five arts, and with the best two of them
    ./duel --tower [--fit]                  who gets how far in the tower and among the masters; how strong those should be
    ./duel --prices                         what comes in after the story, and how long he saves for the best
    ./duel --chapters                       how long each chapter takes
    ./duel --write docs/balance.md          all tables of a document anew
    ./duel --chaos 1000000                  duels over senseless tables, which have to end all the same
    """;

// The folder can only be given as the very first option, with a value. Everything later looks at
// words, which no longer holds these two: "--tables t --schools" leaves just "--schools".
var folder = args is ["--tables", var named, ..] ? named : "build/content/tables";
var words = args is ["--tables", _, .. var rest] ? rest : args;
// The text waits in a buffer until the writer is disposed at the end of the program, so messages
// on the error stream may appear before it. Without a byte order mark and with bare line feeds,
// the bytes do not depend on the platform.
using var output = new StreamWriter(Console.OpenStandardOutput(), new UTF8Encoding(false), 1 << 16) { NewLine = "\n" };
try
{
    // The order of the cases matters: the special forms of --story have to stand before the
    // general one, whose check of options would refuse --fit.
    switch (words)
    {
        case [var path] when !path.StartsWith("--", StringComparison.Ordinal):
            var file = DuelFile.Read(path);
            // The faults go to the error stream, apart from the report, and a single one is enough
            // for exit code 1.
            var faults = Replay.Write(file, file.ReadTables(folder), output);
            foreach (var fault in faults)
                Console.Error.WriteLine(fault);
            return faults.Count == 0 ? 0 : 1;
        case ["--chaos", var duels]:
            Chaos.Play(int.Parse(duels));
            output.WriteLine($"{duels} duels have ended.");
            return 0;
        // This has to be caught here, because Bought would look for a piece with the number "best"
        // and refuse it.
        case ["--story", "--buys", "best"]:
            TableOf("--heroes")(output);
            return 0;
        case ["--story", "--fit", "--only", .. var people]:
            StoryFit.Write(Tables(), 1, people, output);
            return 0;
        // Without a number the fit starts at chapter 1. The words are joined so that a surplus one
        // is not overlooked: "5 6" is no number and ends in an error.
        case ["--story", "--fit", .. var from]:
            StoryFit.Write(Tables(), from is [] ? 1 : int.Parse(string.Join(' ', from)), [], output);
            return 0;
        case ["--tower", "--fit"]:
            LadderTable.Fit(Tables(), Server(), output);
            return 0;
        case ["--write", .. var documents]:
            // Each document asks for its tables by the same words as the command line, so both get
            // them from the same reports.
            foreach (var document in documents)
                Documents.Write(document, (word, table) => TableOf(word)(table));
            return 0;
        case ["--hero" or "--foe", ..]:
            Know(words, "--hero", "--foe", "--school", "--arts", "--times", "--fit", "--talents");
            Compare(Tables());
            return 0;
        case [("--story" or "--schools" or "--ahead" or "--questions" or "--lazy" or "--seats" or "--tower" or "--prices" or "--chapters" or "--heroes" or "--evening" or "--wishes") and var word, .. var options]:
            // A word with an empty list takes no options, so "--schools --only 17104" ends with an
            // error instead of a table that ignores half of the request.
            Know(options, word switch { "--story" => ["--talents", "--buys"], "--questions" => ["--only"], _ => [] });
            TableOf(word)(output);
            return 0;
        default:
            Console.Error.WriteLine(Usage);
            return 2;
    }
}
catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException or FormatException or ArgumentException)
{
    // Wrong words and unreadable files are for the user to mend, so he sees only the message.
    // Exceptions of other types are not caught here.
    Console.Error.WriteLine(fault.Message);
    return 1;
}

// An unknown option would be ignored, and the player would take the table for the one that he has asked for.
static void Know(string[] options, params string[] known)
{
    // Options come in pairs of name and value. An option without its value leaves a last chunk of
    // one word, which does not fit the pattern and is refused like an unknown name.
    foreach (var pair in options.Chunk(2))
        if (pair is not [var name, _] || !known.Contains(name))
            throw new ArgumentException($"'{string.Join(' ', pair)}' means nothing here.{(known.Length > 0 ? $" Known are {string.Join(", ", known)}, each with a value." : "")}");
}

// Returns the report without running it: the tables are loaded and the options read only when the
// caller passes a writer. An unknown word throws at once, before anything is written.
Action<TextWriter> TableOf(string word) => word switch
{
    "--story" => table => StoryTable.Write(Tables(), Talents(), table, Bought()),
    "--schools" => table => SchoolTable.Write(Tables(), table),
    "--ahead" => table => AheadTable.Write(Tables(), table),
    "--questions" => table => QuestionTable.Write(Tables(), Option("--only")?.Split(','), table),
    "--lazy" => table => LazyTable.Write(Tables(), table),
    "--seats" => table => SeatTable.Write(Tables(), table),
    "--tower" => table => LadderTable.Write(Tables(), Server(), table),
    "--prices" => table => PriceTable.Write(Tables(), Server(), table),
    "--heroes" => table => HeroTable.Write(Tables(), Server(), table),
    "--evening" => table => EveningTable.Write(Tables(), Server(), table),
    "--wishes" => table => WishTable.Write(Tables(), Server(), table),
    "--chapters" => table => ChapterTable.Write(Tables(), null, table),
    _ => throw new ArgumentException($"Nobody writes a table for {word}.")
};

// Reads the folder anew at each call, so reports do not share an instance.
GameTables Tables()
{
    var tables = new GameTables();
    tables.ReadFolder(folder);
    return tables;
}

ServerTables Server()
{
    var tables = new ServerTables();
    tables.ReadFolder(Path.Combine(folder, "server"));
    return tables;
}

void Compare(GameTables tables)
{
    var hero = Wanderer.At(Option("--hero") ?? "10001", tables, Talents()) ?? throw new ArgumentException("There is no such main task.");
    // 0 stands for no school given, and the hero then stays as the story has made him. Any other
    // number outside the range is refused before he joins.
    if (Number("--school", 0) is not 0 and var school)
        hero.Join(school is > 0 and <= Habits.Schools ? school : throw new ArgumentException($"There is no school {school}."));
    var times = Number("--times", 1000) is > 0 and var chosen ? chosen : throw new ArgumentException("--times needs a number from 1.");
    // The hero's own arts are taken only after he may have joined a school above, so this must not
    // move before that step.
    var arts = Option("--arts")?.Split(',').Select(int.Parse).ToArray() ?? hero.Loadout;
    var fights = new FightTables(tables);
    // An art of 0 is skipped by the check. FirstOrDefault also gives 0 when it finds nothing, so
    // any other result is the first art that the tables do not know.
    if (arts.FirstOrDefault(art => art != 0 && fights.Art(art) is null) is not 0 and var unknown)
        throw new ArgumentException($"There is no art {unknown}.");
    var foe = fights.Person(Option("--foe") ?? "") ?? throw new ArgumentException("There is no such person, or he has no health.");
    var simulator = new Simulator(fights, tables);
    // The percentage becomes a share, so 70 asks for 0.7. The fitted opponent replaces the one
    // from the tables, and the duels below are fought against him.
    if (Number("--fit", 0) is > 0 and var percent)
    {
        foe = simulator.Fit(new(hero.Attributes, arts), hero.Arts, foe, percent / 100.0, 2000);
        output.WriteLine($"fights: {foe.Figures}");
    }

    simulator.Play(new(hero.Attributes, arts), hero.Arts, foe, times).Write(output);
}

// Null means that the option is absent and leaves the choice to the callee. A list of any length
// but four is refused.
int[]? Talents() => Option("--talents")?.Split(',').Select(int.Parse).ToArray() is not { } talents ? null
    : talents.Length == 4 ? talents : throw new ArgumentException("There are four talents.");

(string Piece, int Times) Bought() => Option("--buys")?.Split('+') is not { } piece ? default
    : piece[0] == Habits.Meridians || Tables().data_equipment.ContainsKey(piece[0]) ? (piece[0], piece.Length > 1 ? int.Parse(piece[1]) : 0)
    : throw new ArgumentException($"'{piece[0]}' is no piece of Equipment.csv, and not {Habits.Meridians}.");

// Takes the word after the first place where the name stands: in "--hero 10001 --foe 17104",
// asking for --foe gives 17104. A missing name and a name at the very end both give null.
string? Option(string name) => Array.IndexOf(words, name) is >= 0 and var at && at + 1 < words.Length ? words[at + 1] : null;

// The fallback applies only when the option is absent; text that is no number throws, and the
// catch above reports it.
int Number(string name, int otherwise) => Option(name) is { } text ? int.Parse(text) : otherwise;
