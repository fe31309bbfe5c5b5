/*
 * Carries the player's evening at an award show from invitation to last envelope. Plan packs it
 * into a news entry and Load rebuilds it from that entry, so only the entry needs keeping in
 * between. Perform then rates the song and sells the single, Open settles one envelope at a time,
 * and End tells the winners. Perform must come before End, because it leaves the sentence about
 * the performance that End passes on. Count is shared with AwardDay, which uses it for wins in the
 * player's absence.
 */
namespace KEL;

/// <param name="IsOwn">The player's own act.</param>
public sealed record AwardNominee(string Act, string Title, string Format, string Genre, bool IsOwn, bool IsWinner)
{
    /// <summary>
    /// Empty for a nomination without a title, in which case Line is the act alone.
    /// </summary>
    public string Quoted => Title == "" ? "" : $"\"{Title}\"";

    /// <summary>As the presenter reads it.</summary>
    public string Line => Title == "" ? Act : $"{Act}, {Quoted}";
}

/// <param name="Nominees">In the order in which they are read, which tells nothing.</param>
public sealed record AwardEnvelope(string Award, IReadOnlyList<AwardNominee> Nominees)
{
    /// <summary>
    /// Null when no nominee is marked as winner, which Open treats like a loss.
    /// </summary>
    public AwardNominee? Winner => Nominees.FirstOrDefault(nominee => nominee.IsWinner);
}

/// <summary>What an opened envelope does to the player.</summary>
public sealed record AwardReaction(bool IsWon, string Text, int Hype, int Industry, int Public, int Happiness)
{
    public string Mood => IsWon ? Tone.Good : Tone.Bad;
}

/// <summary>The player's evening at an award show. What it brings comes as it is played: a song on stage, then one envelope after the other.</summary>
public sealed class AwardNight
{
    /// <summary>
    /// The same happiness is gained for a win and lost for a defeat.
    /// </summary>
    private const int MostStars = 5, HappinessOfAward = 5;

    private readonly Awardshows show;
    private readonly string line;
    private readonly int year;
    private string performance = "";

    /// <summary>
    /// Reads back what Plan stored: the text is the winners' line and the id is the year. Both, and
    /// the show, must be set before FindEnvelopes runs, because its query uses the show and the
    /// year.
    /// </summary>
    private AwardNight(Awardshows show, NewsEntry evening)
    {
        (this.show, line, year) = (show, evening.Text, evening.Id);
        IsPerforming = evening.Values.ContainsKey(nameof(IsPerforming));
        // The key's presence is the flag; its value is empty. The list is made once here, so the
        // random reading order holds for this instance.
        Envelopes = evening.Values.ContainsKey(nameof(Envelopes)) ? [.. FindEnvelopes()] : [];
    }

    public string Show => show.Awardshow ?? "";
    public bool IsPerforming { get; }
    public IReadOnlyList<AwardEnvelope> Envelopes { get; }

    /// <summary>What the player has agreed to; none for who only wanted to watch others.</summary>
    internal static NewsEntry? Plan(Invites invite, string line)
    {
        var type = invite.InviteType ?? "";
        var evening = new NewsEntry { Kind = AwardDay.Night, Title = invite.String1 ?? "", Text = line, Id = invite.Year };
        // An invitation can be for performance and nomination at once. An answer containing
        // "Attend" means coming without singing.
        if (type.Contains("Performance") && !(invite.PlayerResponse ?? "").Contains("Attend"))
            evening.Values[nameof(IsPerforming)] = "";
        if (type.Contains("Nomination"))
            evening.Values[nameof(Envelopes)] = "";
        // With neither key there is nothing to play, and AwardDay.Hold settles the show itself.
        return evening.Values.Count > 0 ? evening : null;
    }

    /// <summary>
    /// Null when the catalogue has no show by the entry's title.
    /// </summary>
    internal static AwardNight? Load(NewsEntry evening) =>
        Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = ?", evening.Title) is { } show
            ? new AwardNight(show, evening) : null;

    /// <summary>The player's latest single on the show's stage: its country listens, and buys.</summary>
    public (int Stars, string Text) Perform()
    {
        // The cast drops fractions, so five stars need a form of at least 100; Min holds the cap
        // above that.
        var stars = Math.Min((int)(LiveBand.Form(Attributes.talent) / 100 * MostStars), MostStars);
        AchievementManager.playerStats.hasPerformedAtAwardsCeremony = true;
        // Stars are turned into a percentage: 3 stars read as 60.
        performance = $"{GameManager.bandName} performed at the {Show} and received a rating of {stars * 100 / MostStars} (on a scale of 1-100).";
        var applause = DynamicText.getApplauseLevel(stars);
        // The highest DiscID counts as the latest. Without a released single the performance still
        // gets its stars, but Sell is skipped, so there is neither hype nor sales.
        if (Db.QueryFirstRecord<Discs>("SELECT DiscID, Title FROM Discs WHERE DiscFormat = 'Single' AND Artist = ? AND Released = true AND Player = true ORDER BY DiscID DESC LIMIT 1", GameManager.bandName) is not { } single)
            return (stars, "You performed a brand new song. " + applause);
        Sell(single);
        return (stars, $"You performed your single \"{single.Title.WithStop()}\" {applause}");
    }

    public AwardReaction Open(AwardEnvelope envelope)
    {
        if (envelope.Winner is not { IsOwn: true })
        {
            Attributes.AddToHappiness(-HappinessOfAward);
            return new(false, DynamicText.getLoseReaction(), 0, 0, 0, -HappinessOfAward);
        }
        var award = Count(Show, envelope.Award);
        // Added here and not in Count, because Count also runs for wins in the player's absence.
        Attributes.AddArtistHype(null, award.ArtistHype);
        Attributes.AddToHappiness(HappinessOfAward);
        PublicOpinionsManager.AddOpinion(new TalentedOpinion());
        TurnNews.TellLine("award", $"You won {envelope.Award} at the {Show}.", NewsWeight.Great);
        return new(true, DynamicText.getWinReaction(), award.ArtistHype, award.IndustryPrestige, award.PublicPrestige, HappinessOfAward);
    }

    /// <summary>What a win is worth wherever the winner spends the evening.</summary>
    internal static Awardcategories Count(string show, string name)
    {
        var award = Catalogue.QueryFirstRecord<Awardcategories>("SELECT * FROM awards WHERE Awardshow = ? AND Award = ?", show, name) ?? new Awardcategories();
        // The record itself is zeroed, so the hype that Open adds and the numbers it shows are
        // zero as well.
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            award.ArtistHype = award.IndustryPrestige = award.PublicPrestige = 0;
        Attributes.AddIndustryPrestige(award.IndustryPrestige);
        Attributes.AddPublicPrestige(award.PublicPrestige);
        AchievementManager.playerStats.hasWonAwardAtAwardShow = true;
        StatsHooks.Tell(new AwardReceived(name, show));
        return award;
    }

    public void End() => AwardDay.TellWinners(show, line, performance);

    private void Sell(Discs single)
    {
        var known = Awards.PopularityAskedBy(show);
        // Hype grows with the popularity returned for the show: 60 gives 10, and anything under 25
        // gives 2. It is added even if no region is found below.
        Attributes.AddArtistHype(null, known switch { >= 75 => 20, >= 50 => 10, >= 25 => 4, _ => 2 });
        if (Regions.Code(show.WhereLocation) is not { } region)
            return;
        // Bounds for the copies sold. At a popularity of 60 a local show sells 1000 to 2499,
        // another 2500 to 9999.
        var (least, most) = (region == "Local", known) switch
        {
            (false, >= 75) => (5000, 19_999),
            (false, >= 50) => (2500, 9999),
            (false, >= 25) => (1250, 4999),
            (false, _) => (250, 999),
            (true, >= 75) => (2500, 4999),
            (true, >= 50) => (1000, 2499),
            (true, >= 25) => (500, 999),
            _ => (100, 499)
        };
        // The region is part of the column name, so it is pasted in and not bound. COALESCE is
        // needed because NULL plus a number stays NULL in SQL.
        Db.Execute($"UPDATE Discs SET extra{region} = COALESCE(extra{region}, 0) + ? WHERE DiscID = ?", Rand.Int(least, most + 1), single.DiscID);
    }

    /// <summary>One for each award that names the player, also as a guest on somebody else's record.</summary>
    private IEnumerable<AwardEnvelope> FindEnvelopes() => Db.Query<Entry>("""
        WITH mine AS (SELECT DISTINCT Award FROM Nominees WHERE Awardshow = ?1 AND Year = ?2 AND (Nominee = ?3 OR instr(Collaborators, ',' || ?3 || ',') > 0))
        SELECT n.*, (SELECT Genre FROM AllDiscs d WHERE d.Artist = n.Nominee AND d.Title = n.DiscTitle) AS Genre
        FROM Nominees n JOIN mine ON mine.Award = n.Award WHERE n.Awardshow = ?1 AND n.Year = ?2 ORDER BY n.Award, RANDOM()
        """, Show, year, GameManager.bandName).GroupBy(entry => entry.Award).Select(award => new AwardEnvelope(award.Key,
            [.. award.Select(entry => new AwardNominee(entry.Nominee, entry.DiscTitle,
                entry.DiscFormat, entry.Genre, entry.Nominee == GameManager.bandName, entry.Winner))]));

    /// <summary>
    /// One nominee's row from the query in FindEnvelopes, filled by column name, with Genre looked
    /// up among the discs. Rows with the same Award are grouped into one envelope. Grouping keeps
    /// their order, so the shuffle made by the query survives and the winner's place gives nothing
    /// away.
    /// </summary>
    private sealed class Entry
    {
        public string Award { get; set; } = "";
        public string Nominee { get; set; } = "";
        public string DiscTitle { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public string Genre { get; set; } = "";
        public bool Winner { get; set; }
    }
}
