/*
 * Runs all checks over the finished texts and returns the faults found. Open builds a sheet for
 * each table, reads the texts into them, checks keys and columns, and only then lets the game's
 * own tables read the mended texts. Run hands the result to each rule in turn. The sheets, the
 * references and one report are shared along the way, so faults of form and of meaning end up in
 * the same list.
 */
using Mofeng.Content.Check.Columns;
using Mofeng.Rules.Tables;

namespace Mofeng.Content.Check;

/// <summary>Finds faults in the content that would spoil the game, before a player meets them.</summary>
public static class ContentCheck
{
    /// <summary>
    /// The rules run in this order on the same content. One that asks References whether a row is
    /// used sees only the marks set before it, so a rule that looks up rows has to come earlier.
    /// </summary>
    private static readonly Action<GameContent>[] Rules =
    [
        SetRules.Check, TextRules.Check, ItemRules.Check, RecipeRules.Check, PromiseRules.Check, BagRules.Check, MoneyRules.Check,
        ToldRules.Check, NumberRules.Check, PriceRules.Check, AdvertRules.Check, CardRules.Check, CountRules.Check,
        ArtRules.Check, RotationRules.Check, BuffRules.Check, TimelineRules.Check, MeridianRules.Check,
        MapRules.Check, PlaceRules.Check, GoalRules.Check, PeopleRules.Check, SchoolRules.Check,
        QuestRules.Check, OfferRules.Check, StoryRules.Check, RoadRules.Check, RoomRules.Check, FixedRules.Check, LessonRules.Check,
        ServerRules.Check, SeenRules.Check, UnusedRules.Check,
    ];

    /// <param name="texts">
    /// The finished texts by name: "item.csv", "Tower", "server/Rival.csv", and the grids, "Map_20011.csv".
    /// </param>
    /// <param name="assetExists">
    /// Tells whether there is a picture or sound of a kind and name, such as "itemicon", "item_32001", or whether the kind
    /// "font" has a character. Without it, pictures and sounds are not checked.
    /// </param>
    public static IReadOnlyList<Fault> Run(IReadOnlyDictionary<string, string> texts, Func<string, string, bool>? assetExists = null)
    {
        var content = Open(texts, assetExists);
        foreach (var rule in Rules)
            rule(content);
        return content.Report.Faults;
    }

    /// <summary>Reads everything as the game would; what is wrong with its form is in the report already.</summary>
    internal static GameContent Open(IReadOnlyDictionary<string, string> texts, Func<string, string, bool>? assetExists = null)
    {
        var report = new Report();
        var tables = new GameTables();
        var server = new ServerTables();
        // The name is what stands in brackets in the column rules and behind '@'. Two sheets of
        // the same name would throw here.
        var sheets = Sheets(tables, server).ToDictionary(sheet => sheet.Name);
        // All sheets are read before any column is checked, since a cell may refer to a row of any
        // other sheet.
        foreach (var sheet in sheets.Values)
            sheet.Read(texts.GetValueOrDefault(sheet.File), report);

        var references = new References(sheets, assetExists ?? ((_, _) => true));
        KeyRules.Check(sheets.Values, report);
        CheckColumns(sheets, references, report);

        // Server tables ask for their file without the folder, the sheets know it with the folder,
        // hence the two comparisons. A file without a sheet gives null.
        string? Mended(string file) => sheets.Values.FirstOrDefault(sheet => sheet.File == file || sheet.File == ServerFolder + file)?.Mended();
        tables.Read(Mended);
        server.Read(Mended);
        // Tells the report the file and key of each row object, which has to wait until the tables
        // are read.
        foreach (var (file, rows) in tables.All.Select(table => (table.File, table.Rows)).Concat(server.All.Select(table => (ServerFolder + table.File, table.Rows))))
            foreach (var (key, row) in rows)
                report.Place(row, file, key);

        return new GameContent(tables, server, Grid.ReadAll(texts, report), references, report);
    }

    private const string ServerFolder = "server/";

    /// <summary>
    /// Tables without a file get no sheet.
    /// </summary>
    private static IEnumerable<Sheet> Sheets(GameTables tables, ServerTables server) =>
    [
        .. tables.All.Where(table => table.File.Length > 0).Select(table => new Sheet(table.File, table.Columns, table.KeyCell)),
        .. server.All.Select(table => new Sheet(ServerFolder + table.File, table.Columns, table.KeyCell)),
        new Sheet("cfg_user.csv", typeof(DataDefaultUser.DataHeader), null, single: true),
        new Sheet("Parameter.csv", typeof(DataParameter.DataHeader), null, single: true),
    ];

    /// <summary>
    /// Compares both ways: a column without a rule is a fault, and so is a rule without a column.
    /// "unread" counts as a rule, so a new column cannot slip in unnoticed.
    /// </summary>
    private static void CheckColumns(Dictionary<string, Sheet> sheets, References references, Report report)
    {
        // A table without any rules gives an empty group here, so each of its columns is reported.
        var ruled = ColumnRules.All().ToLookup(rule => rule.Table, rule => rule.Column);
        foreach (var sheet in sheets.Values)
            foreach (var column in sheet.Columns.Except(ruled[sheet.Name]))
                report.Stop(sheet.File, "", column, $"This column has no rule. Write into {ColumnRules.FileOf(sheet.Name)} what it may hold, or 'unread'.");

        foreach (var (table, column, words) in ColumnRules.All())
        {
            if (!sheets.TryGetValue(table, out var sheet) || sheet.CellOf(column) is not { } cell)
            {
                report.Stop(table, "", column, $"{ColumnRules.FileOf(table)} has a rule for this column, but src/Rules/Tables/Rows does not know it.");
                continue;
            }

            // One rule serves all rows of the column. Spaces around a cell do not count: " 5 " is
            // checked as "5". A column named in two lines has to satisfy both.
            var rule = new CellRule(words, references);
            foreach (var row in sheet.Rows)
                if (rule.Fault(row[cell].Trim()) is { } fault)
                    report.Stop(sheet.File, sheet.KeyOf(row), column, fault);
        }
    }
}
