namespace KEL;

/// <summary>Another act's wish to have the player on its next single: what it offers, and what comes of it.</summary>
public sealed class FeatureRequest
{
    private const int LeastFee = 10_000;

    /// <summary>People that the player's fame can reach in each region.</summary>
    private static readonly Dictionary<string, int>[] reach =
    [
        new() { ["USA"] = 500_000, ["Local"] = 100_000, ["UK"] = 250_000, ["EU"] = 400_000 },
        new() { ["CA"] = 500_000, ["AF"] = 100_000, ["SK"] = 250_000, ["JP"] = 400_000, ["OC"] = 250_000 },
    ];

    private readonly int invite;

    private FeatureRequest(int invite, Bands act)
    {
        this.invite = invite;
        Act = act;
        Popularity = CalculateBandPopularity(act);
        Song = Titles.ForSong(act.name);
        Fee = IsLabelmate ? 0 : AmongFriends(CalculateFeatureCost(Popularity));
        ExpectedQuality = Math.Clamp((int)MathF.Round(DrawQuality()), 0, 100);
    }

    public Bands Act { get; }

    /// <summary>0 to 100.</summary>
    public int Popularity { get; }

    public string Song { get; }

    /// <summary>What the act pays; nothing between labelmates.</summary>
    public int Fee { get; }

    /// <summary>What such a song may turn out like.</summary>
    public int ExpectedQuality { get; }

    /// <summary>What becomes of the song.</summary>
    public string Outlook => RivalActs.IsOfOwnLabel(Act) ? "Your label can release the song whenever you like." : "The song should be released in the next few weeks.";

    private static DataService Career => Db;
    private bool IsLabelmate => Attributes.recordLabel != "" && Act.company == Attributes.recordLabel;

    /// <summary>None when the invitation or its act is gone.</summary>
    public static FeatureRequest? Load(int inviteRowId) => Career.QueryFirstRecord<Bands>(
        "SELECT bands.* FROM bands JOIN Invites ON Invites.String1 = bands.name WHERE Invites.rowid = ?", inviteRowId) is { } act ? new FeatureRequest(inviteRowId, act) : null;

    /// <summary>The best region counts for half, the other eight for the rest.</summary>
    public static int CalculateBandPopularity(Bands act)
    {
        float[] regions = [act.USAPop, act.LocalPop, act.UKPop, act.EUPop, act.CAPop, act.AFPop, act.SKPop, act.JPPop, act.OCPop];
        var best = regions.Max();
        return (int)MathF.Round(best * 0.5f + (regions.Sum() - best) / 8 * 0.5f);
    }

    /// <summary>Famous acts pay more, and more for a famous guest.</summary>
    public static int CalculateFeatureCost(int popularity)
    {
        var fans = reach.Sum(regions => (int)regions.Sum(region => Attributes.PopularityIn(region.Key) / 100 * region.Value));
        var tier = popularity switch { > 79 => 0.75f, > 59 => 0.5f, > 39 => 0.3f, > 19 => 0.15f, _ => 0.05f };
        var fee = MathF.Round(MathF.Round(fans * Rand.Real(0.5f, 1)) * tier);
        return Math.Max((int)MathF.Round(fee / 1000) * 1000, LeastFee);
    }

    public void Decline() => Answer(false, "Decline");

    /// <returns>Whether the two got on with each other; the song comes out in any case.</returns>
    public bool Accept()
    {
        var quality = DrawQuality();
        var title = $"{Song} feat. {GameManager.bandName}";
        var song = AddSong(title, quality);
        Releases.AddAISpecificIRelease(Act.name, "Single", title, quality, ref song, playerAppearsOn: true);
        Answer(true, "Accept Offer");
        if (Fee > 0)
            Attributes.AddToMoney(Fee, "Misc");
        var patience = PlayerActions.getRelationship(Act.name) switch { >= 75 => 99, >= 50 => 90, >= 25 => 80, _ => 75 };
        var gotOn = Rand.Int(0, 101) <= patience;
        PlayerActions.updateRelationship(gotOn ? Rand.Int(5, 13) : Rand.Int(-12, -6), Act.name);
        AchievementManager.playerStats.hasCollaboratedWithArtist = true;
        if (PlayerActions.LearnGenreFrom(Act.genre))
            PlayerStatsService.IncrementStat("songwriter.genresLearnedViaCollaborations", 1);
        StatsHooks.Tell(new FeatureGiven(Act.name, Popularity, title, Fee));
        return gotOn;
    }

    /// <summary>An act who also writes, and whom the player has met as a songwriter, pays by how close they are.</summary>
    private int AmongFriends(int fee) =>
        Career.ExecuteScalar<int?>("SELECT SongwriterID FROM Songwriters WHERE hasMet = 1 AND FirstName || ' ' || LastName = ? LIMIT 1", Act.name) is { } writer ? PlayerActions.CalculateSongwriterFee(fee, writer) : fee;

    private static float Around(float talent) => Rand.Real(Math.Max(talent - 10, 0), Math.Min(talent + 40, 100));

    private float DrawQuality() => PlayerActions.ProbablisticQuality((Around(Attributes.talent) + Around(Act.talent) + 2) * 0.5f);

    private long AddSong(string title, float quality)
    {
        var theme = Releases.DrawTheme();
        return new NewSong
        {
            Band = Act.name, Player = true, Song = title, OriginalTitle = Song, Genre = Act.genre, Subject = theme?.Subject ?? "", ThemeID = theme?.Id ?? 0, ThemeRating = 77,
            WrittenQuality = PlayerActions.ProbablisticQuality(Rand.Real(20, 100)), Recording = false, Recorded = true, RecordedQuality = quality, Guests = [GameManager.bandName],
            ContractID = 0, RecordCompanyId = 0, ownsMasters = false, Single = true, SingleTitle = title, Hype = 0, SongLength = MathF.Round(Rand.Real(120, 240), 2),
        }.Add();
    }

    private void Answer(bool accepts, string response) =>
        Invites.Answer(invite, accepts, response);
}
