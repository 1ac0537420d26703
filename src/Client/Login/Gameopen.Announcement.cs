/*
 * Fetches the announcement as JSON and lays it out as labels in a panel. OpenGongGao runs as a
 * routine and keeps the text in updataInfo, so later openings need no second download; after a
 * failed one the field stays null and the next opening tries again. FillAnnouncement rebuilds the
 * labels from that text, with one title and one body for each section.
 */
using System.Collections;
using System.Text;
using System.Text.Json;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Typesetting;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>The announcement: news from the server, shown each time the login opens.</summary>
public sealed partial class Gameopen
{
    private const string Indent = "     ";

    /// <summary>In characters. A longer line would break by itself, and go on left of its indent.</summary>
    private const int LongestLine = 16;

    [Part("node/gonggao")] private readonly Button _announcementButton = null!;
    [Part("gonggao")] private readonly Element _announcement = null!;
    [Part("gonggao/return")] private readonly Button _announcementBack = null!;
    [Part("gonggao/Scroll View/Viewport/Content/Title")] private readonly Text labTitel = null!;
    [Part("gonggao/Scroll View/Viewport/Content/content")] private readonly Text labGongGao = null!;

    private readonly List<Element> labList = [];
    private string? updataInfo;

    private IEnumerator OpenGongGao()
    {
        if (updataInfo is null)
        {
            var document = Assets.ReadAnnouncement();
            // The wait stands outside the try because C# allows no yield return in a try block
            // with a catch. A failed download shows itself only at GetResult.
            yield return Wait.Until(() => document.IsCompleted);
            try
            {
                // Throws the download's own exception, not an AggregateException around it, so the
                // filter below can judge it.
                updataInfo = document.GetAwaiter().GetResult();
            }
            catch (Exception failure) when (Web.IsFailure(failure))
            {
                Log.Info($"The announcement did not come: {failure.Message}");
                Game.Tips.Show("网络错误");
            }
        }

        Show(_announcement);
        if (updataInfo is not null)
            FillAnnouncement(updataInfo);
    }

    /// <summary>Closes the announcement, and notes in the account file that the player has been here.</summary>
    private void PutNewsAway()
    {
        // Connect calls this at each attempt to log in; the account file is written only if the
        // panel was open.
        if (!_announcement.Active)
            return;
        Game.SaveAccount();
        Hide(_announcement);
    }

    private void FillAnnouncement(string text)
    {
        // Without this, a second opening would show each section twice. The list holds only
        // copies, so the templates survive.
        foreach (var label in labList)
            label.Destroy();
        labList.Clear();
        foreach (var section in Sections(text))
        {
            Add(labTitel, section.title);
            var body = new StringBuilder();
            foreach (var paragraph in section.detail)
            {
                // Each piece starts with its own line break. Breaks that Wrap adds inside a line
                // get the indent too, so a line broken once becomes two indented ones.
                body.Append("\n<size=35 ><color=#BD5508FF>").Append(paragraph.subtitle).Append("</color></size>");
                foreach (var line in paragraph.content)
                    body.Append('\n').Append(Indent).Append(LineBreaks.Wrap(line, LongestLine, LongestLine).Replace("\n", '\n' + Indent));
            }

            Add(labGongGao, body.ToString());
        }

        void Add(Text template, string value)
        {
            var label = template.Element.Copy();
            label.Get<Text>().Value = value;
            labList.Add(label);
        }
    }

    private static Section[] Sections(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Announcement>(text)?.config ?? [];
        }
        catch (JsonException failure)
        {
            Log.Error($"The announcement cannot be read: {failure.Message}");
            return [];
        }
    }

    /// <summary>
    /// The lower-case names here and in the records below must match the JSON keys, which the
    /// serializer compares with case by default.
    /// </summary>
    private sealed record Announcement(Section[]? config);

    private sealed record Section(string title, Paragraph[] detail)
    {
        /// <summary>
        /// A key that is absent from the JSON arrives as null; an empty array lets the loops run
        /// without a check.
        /// </summary>
        public Paragraph[] detail { get; } = detail ?? [];
    }

    private sealed record Paragraph(string subtitle, string[] content)
    {
        public string[] content { get; } = content ?? [];
    }
}
