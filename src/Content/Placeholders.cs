using System.Text.RegularExpressions;

namespace KEL.Content;

/// <summary>
/// Finds placeholders that nobody fills: players would read them as they stand. `placeholders.csv` lists the filled ones
/// by table and by kind of text, those without a kind for all of the table.
/// </summary>
internal sealed partial class Placeholders(string content, List<ContentError> errors)
{
    private readonly ILookup<(string Table, string Kind), string> filled = TableFile.Read(Path.Combine(content, "placeholders.csv"))
        .SelectMany(row => Placeholder().Matches(row.Text("filled")).Select(match => (Row: row, match.Value)))
        .ToLookup(found => (found.Row.Text("table"), found.Row.Text("kind")), found => found.Value);

    public void Check()
    {
        Check("game/randevents.json", "tag");
        Check("game/vediza.csv", "eventCategory");
        Check("game/invitationevents.csv", "InviteType");
        Check("game/labelfeedback.csv", "ActionType");
        Check("game/Reviews.csv", "Reaction");
        Check("game/PublicOpinions.csv", "Kind");
        Check("game/HalftimeInvites.csv", "Role");
        Check("game/HalftimeIncidents.json", "FlagKey");
        Check("game/HalftimeRumors.csv", "Role");
        Check("game/LiveActs.csv", "Show");
        Check("game/CommercialReceptions.json", "Name");
        foreach (var cards in Directory.EnumerateFiles(Path.Combine(content, "game", EventCards.Table)))
            Check(cards, "Requirements", EventCards.Table);
        Check("save/ZeroRiziStoryTemplates.json", "StoryType");
        Check("game/ZeroRiziStoryTemplates.json", "StoryType");
    }

    private void Check(string name, string kindColumn) => Check(Path.Combine(content, name), kindColumn, Path.GetFileNameWithoutExtension(name));

    private void Check(string file, string kindColumn, string table)
    {
        var flags = filled.Where(group => group.Key.Table == table && group.Key.Kind.Length > 0).ToList();
        foreach (var row in TableFile.Read(file))
        {
            // A card's kind is the flag it waits for, which stands among its conditions.
            var kind = row.Text(kindColumn);
            var own = kind.StartsWith('[') ? flags.Where(flag => kind.Contains($"\"{flag.Key.Kind}\"")).SelectMany(flag => flag) : filled[(table, kind)];
            var known = filled[(table, "")].Concat(own).ToHashSet();
            // What has happened is told in the story alone; its choices and outcomes are filled with names of their own.
            var story = row.Text("EventText");
            var redrawn = own.Intersect(filled[(table, "")])
                .Where(token => table == EventCards.Table && story.Contains(token) && row.Text("Options").Contains(token));
            errors.AddRange(redrawn.Select(token => new ContentError(file, row.Line, $"{token} names somebody else in the choices")));
            var texts = row.Columns.Zip(row.Values).Where(cell => cell.First != kindColumn).Select(cell => cell.Second).OfType<string>();
            foreach (var unknown in texts.SelectMany(text => Placeholder().Matches(text)).Select(match => match.Value).Where(token => !known.Contains(token)))
            {
                errors.Add(new ContentError(file, row.Line, $"nothing fills {unknown} here"));
            }
        }
    }

    // Lists and objects inside a cell are JSON: their brackets hold quotation marks.
    [GeneratedRegex(@"\[[^\[\]{}"",]+\]|\{[^{}\[\]"",:]+\}")]
    private static partial Regex Placeholder();
}
