namespace KEL;

/// <summary>What a story's "{Names}" stand for, and whether it is about several people: then "[has|have]" is "have".</summary>
internal sealed record StoryWords(bool AreMany, params (string Name, string Value)[] Tokens);

/// <summary>The words of the magazine's stories, with "{Names}" in place of what they are about.</summary>
internal sealed class StoryTemplates
{
    // Careers keep two templates that aren't used: one speaks of the player, whom no such story is about, the other repeats a better one.
    private const string Active =
        "SELECT * FROM ZeroRiziStoryTemplates WHERE IsActive = 1 AND TemplateKey NOT IN ('artist_player_watch', 'release_trade_report') ORDER BY Priority DESC, TemplateID";

    private readonly HashSet<string> told = [];
    private readonly List<ZeroRiziStoryTemplate> templates = [.. Catalogue.Query<ZeroRiziStoryTemplate>(Active), .. Db.Query<ZeroRiziStoryTemplate>(Active)];

    /// <summary>Chooses a template of the tone that the issue doesn't have yet; without one the best of the kind.</summary>
    /// <param name="words">Chooses among several. The number of the row that a story is about lets it keep its template.</param>
    /// <param name="missing">Figures that there aren't yet: what tells them comes last.</param>
    internal ZeroRiziStoryTemplate? ResolveTemplate(string storyType, string toneTag, int words, params string[] missing)
    {
        var ofType = templates.FindAll(template => template.StoryType == storyType);
        var ofTone = ofType.FindAll(template => template.ToneTag == toneTag);
        if (ofTone.Count == 0)
            return ofType.MaxBy(template => template.Priority);
        var first = words % ofTone.Count;
        var inTurn = ofTone.Skip(first).Concat(ofTone.Take(first)).OrderBy(template => missing.Any(figure => Tells(template, figure))).ToList();
        var choice = inTurn.Find(template => !told.Contains(template.TemplateKey)) ?? inTurn[0];
        told.Add(choice.TemplateKey);
        return choice;
    }

    internal static string Render(string? template, StoryWords words, string fallback = "") =>
        words.Tokens.Aggregate((string.IsNullOrWhiteSpace(template) ? fallback : template).WithVerbs(words.AreMany),
            (text, token) => text.Replace($"{{{token.Name}}}'s", token.Value.Possessive()).Replace($"{{{token.Name}}}", token.Value)).WithOneArticle();

    /// <summary>Fills what a story says, line by line; what the template doesn't have comes from the usual lines.</summary>
    internal static List<string> BuildRenderedList(StoryWords words, IEnumerable<string?> texts, string[] usual) =>
        [.. texts.Select((text, i) => Render(text ?? usual.ElementAtOrDefault(i), words)).Where(text => !string.IsNullOrWhiteSpace(text))];

    private static bool Tells(ZeroRiziStoryTemplate template, string figure) =>
        $"{template.HeadlineTemplate} {template.SummaryTemplate} {template.BodyTemplate}".Contains($"{{{figure}}}");
}
