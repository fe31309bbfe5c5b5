/*
 * Turns trophies already handed out into stories. AwardStories joins the winners with their shows,
 * keeps those that are news, puts the latest night first and cuts the list to MostAwards. StoryOf
 * then writes each one, from a template or from the built-in texts, with BodyOfAward and
 * ShortStatValue helping. An empty record title means throughout that the act itself was honoured
 * and not a record.
 */
namespace KEL;

/// <summary>Who has won, once the envelopes are open.</summary>
internal static partial class Newsroom
{
    private static List<ZeroRiziStoryViewModel> AwardStories(StoryTemplates templates, HashSet<string> told)
    {
        // Keyed by name for the lookups below. ToDictionary throws on a name that occurs twice, so
        // show names have to be unique.
        var shows = Catalogue.Query<Awardshows>("SELECT * FROM awardshows").ToDictionary(show => show.Awardshow ?? "");
        // Rows of an unknown show are dropped first, so the lookup in the Select finds its key.
        // IsOver holds back winners whose night has not come yet. The player's wins pass even if
        // told of before. The tuple compares the year and then the week, so year 3, week 2 comes
        // before year 2, week 50; the player's wins lead only within the same year and week.
        List<(AwardWinner Row, Awardshows Show)> wins =
        [
            .. Db.Query<AwardWinner>("SELECT rowid AS SourceID, * FROM Nominees WHERE Winner = true")
                .Where(row => shows.TryGetValue(row.Awardshow, out var show) && Awards.IsOver(show, row.Year))
                .Select(row => (Row: row, Show: shows[row.Awardshow]))
                .Where(win => IsNews(win.Show.Week, win.Row.Year, UIMaster.DayOfWeekNum(win.Show.Day ?? ""))
                    && (win.Row.IsPlayers || !told.Contains(win.Row.Nominee)))
                // The latest night is the news, whichever show it was; the player's own trophies never lack.
                .OrderByDescending(win => (win.Row.Year, win.Show.Week)).ThenByDescending(win => win.Row.IsPlayers)
                .ThenByDescending(win => win.Row.SourceID).Take(MostAwards)
        ];
        // Counts the earlier wins of the same kind: a record, an act and another record get places
        // 0, 0 and 1.
        return [.. wins.Select((win, i) => StoryOf(win.Row, win.Show.Week, templates,
            wins.Take(i).Count(other => other.Row.IsForRecord == win.Row.IsForRecord)))];
    }

    /// <param name="place">Among the issue's trophies for records, or for acts: each desk has its own words.</param>
    private static ZeroRiziStoryViewModel StoryOf(AwardWinner row, int week, StoryTemplates templates, int place)
    {
        // A missing title becomes "", the one sign for an act's award that all texts below test.
        var (show, award, record) = (row.Awardshow, row.Award, row.DiscTitle ?? "");
        // Must give at least one name, since names[0] is read below.
        var names = Awards.NamesIn(row.Nominee, row.Collaborators);
        var winner = string.Join(" & ", names);
        // Found by a part of the show's name, whatever its case; renaming a show can therefore
        // change its category, tone and texts.
        var (isLegacy, isBuzz) =
            (show.Contains("Legacy", StringComparison.OrdinalIgnoreCase), show.Contains("Buzz Factor", StringComparison.OrdinalIgnoreCase));
        // An award without a row here gets a blank category, so the story is still written.
        var category = Catalogue.QueryFirstRecord<Awardcategories>("SELECT * FROM awards WHERE Awardshow = ? AND Award = ?", show, award) ?? new();
        // The highest of the three counts; from 80 on the story is archived, and has the legacy
        // tone unless the player won or it is a Buzz Factor show.
        var prestige = Math.Max(category.Prestige, Math.Max(category.PublicPrestige, category.IndustryPrestige));
        // The first argument tells whether the winner is more than one person: either several
        // names, or one name whose lineup has several people.
        StoryWords tokens = new(names.Length > 1 || new Lineup(names[0]).People.Count > 1,
            ("ArtistName", winner), ("Title", record), ("Award", award), ("Show", show));
        // A night has many winners, and an issue should read like more than one desk's. Most templates have the winner in the hall.
        var template = place == 0 || row.IsPlayers && !Awards.IsAttended(show, row.Year) ? null
            : templates.ResolveTemplate("Award", record == "" ? "Act" : "Record", place + week);
        // Without a template every Render falls back to the text given here. That holds for the
        // first trophy of each kind and for the player's wins at a show not attended; place 1 in
        // week 10 asks for turn 11 instead. TemplateKey depends on the show alone, not on the
        // template used.
        return new()
        {
            Category = isLegacy ? "LEGACY AWARDS" : isBuzz ? "ZERORIZI AWARDS" : "AWARDS",
            ToneTag = row.IsPlayers ? "Player Milestone" : isBuzz ? "Zerorizi Awards Signal" : prestige > 79 ? "Legacy Signal" : "Awards Desk",
            Headline = StoryTemplates.Render(template?.HeadlineTemplate, tokens,
                record == "" ? $"{winner} Leads The {show} Winners List" : $"{winner} Turns {show} Win Into A Zerorizi Signal"),
            ShortSummary = StoryTemplates.Render(template?.SummaryTemplate, tokens,
                record == "" ? $"{award} went to {winner}, adding another industry marker to the {show} cycle."
                    : $"{award} went to \"{record}\", giving Zerorizi a fresh read on {winner.Possessive()} awards momentum."),
            ArticleBody = StoryTemplates.Render(template?.BodyTemplate, tokens,
                BodyOfAward(show, award, winner, record, StoryText.FormatWord(row.DiscFormat), isLegacy, isBuzz)),
            Byline = "Zerorizi Awards Desk", DateLine = StoryText.Issue(week, row.Year), PrimaryArtistName = row.IsPlayers ? GameManager.bandName : row.Nominee, IsPlayerStory = row.IsPlayers,
            StatOneLabel = "AWARD", StatOneValue = ShortStatValue(award), StatTwoLabel = "SHOW",
            StatTwoValue = isLegacy ? "LEGACY" : isBuzz ? "ZERORIZI" : ShortStatValue(show),
            TemplateKey = isBuzz ? "buzz_factor_awards_winner" : "legacy_awards_winner",
            SourceType = isBuzz ? "ZeroriziAwards" : isLegacy ? "LegacyAwards" : "Awards", SourceID = row.SourceID,
            InvolvedArtists = [winner], RelatedSongsAlbums = [record == "" ? show : record, award], Awardshow = show,
            VedizaSeedPosts =
            [
                $"{winner} getting a Zerorizi awards write-up after {show} feels like a real industry marker.",
                record == "" ? $"{winner} winning {award} has the awards timeline moving."
                    : $"\"{record}\" winning {award} is going to restart the awards discourse.",
                $"The {show} winners list just got a Zerorizi after-read."
            ],
            FollowUpHooks =
            [
                "Watch whether the win turns into streaming lift, radio leverage, or tour demand.",
                "Track Vediza sentiment once the full winners list settles."
            ],
            ShouldArchive = row.IsPlayers || prestige > 79 || isLegacy || isBuzz
        };
    }

    /// <summary>
    /// Joins three paragraphs: the win, then what the show and the trophy mean, then the outlook.
    /// The format is used only if a record won.
    /// </summary>
    private static string BodyOfAward(string show, string award, string winner, string record, string format, bool isLegacy, bool isBuzz)
    {
        // Legacy is tested before Buzz Factor, as for the category.
        var ofShow = isLegacy ? "The LEGACY Awards are built to turn a strong year into a career-shaping receipt."
            : isBuzz ? show + " is less about polite industry consensus and more about who is shaping the market conversation right now."
            : show + " still matters because it gives the industry a clean signal outside the weekly chart cycle.";
        var ofRecord = record == "" ? winner + " now has a fresh awards line that managers, collaborators, and rival teams can all read differently."
            : $"The {format} now has more than sales and streams behind it. It has a trophy attached, and that changes how the campaign can be framed.";
        return $"{(record == "" ? winner : $"{winner.Possessive()} \"{record}\"")} left {show} with {award}, and the win is already playing as more than a podium moment.\n\n{ofShow} {ofRecord}\n\n"
            + "The practical question is whether the win produces a measurable bump, unlocks better rooms, or simply gives the artist a cleaner story for the next era.";
    }

    /// <summary>
    /// Cuts to ten characters to keep the stat short and trims a space left at the cut: "Legendary
    /// Act" becomes "LEGENDARY".
    /// </summary>
    private static string ShortStatValue(string value) => (value.Length > 10 ? value[..10].TrimEnd() : value).ToUpperInvariant();

    /// <summary>
    /// A winning row of Nominees. The properties bear the names of the columns, and SourceID is
    /// filled from the rowid by the query's alias.
    /// </summary>
    private sealed class AwardWinner
    {
        public int SourceID { get; set; }
        public string Awardshow { get; set; } = "";
        public string Award { get; set; } = "";
        public string Nominee { get; set; } = "";
        public string? DiscTitle { get; set; }
        public string? DiscFormat { get; set; }
        public int Year { get; set; }
        public string? Collaborators { get; set; }

        public bool IsForRecord => !string.IsNullOrEmpty(DiscTitle);
        /// <summary>
        /// The commas on both sides make the whole name count: "Ash" is not found in ",Ashes,". The
        /// list of collaborators therefore needs a comma at its start and its end too. Case matters
        /// for the nominee but not for collaborators.
        /// </summary>
        public bool IsPlayers =>
            Nominee == GameManager.bandName || (Collaborators ?? "").Contains($",{GameManager.bandName},", StringComparison.OrdinalIgnoreCase);
    }
}
