using System.Text.Json;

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

    internal const string InviteType = "Feature Request";

    private readonly int invite;
    private readonly Offer offer;

    private FeatureRequest(int invite, Bands act, Offer offer) => (this.invite, Act, this.offer) = (invite, act, offer);

    /// <summary>What the invitation keeps: it is the same however often it is read.</summary>
    private sealed record Offer(string Song, int Fee, int Quality);

    public Bands Act { get; }

    /// <summary>0 to 100.</summary>
    public int Popularity => CalculateBandPopularity(Act);

    public string Song => offer.Song;

    /// <summary>What the act pays; nothing between labelmates.</summary>
    public int Fee => offer.Fee;

    /// <summary>What the song turns out like.</summary>
    public int ExpectedQuality => offer.Quality;

    /// <summary>What becomes of the song.</summary>
    public string Outlook =>
        RivalActs.IsOfOwnLabel(Act) ? "Your label can release the song whenever you like." : "The song should be released in the next few weeks.";

    /// <summary>An act asks today.</summary>
    internal static void Create(string act)
    {
        if (Bands.Find(act) is { } asker)
            Invites.Add(InviteType, act, JsonSerializer.Serialize(Draw(asker), Json.Plain));
    }

    /// <summary>None when the invitation or its act is gone.</summary>
    public static FeatureRequest? Load(int inviteRowId)
    {
        if (Invites.Find(inviteRowId) is not { } invite || Bands.Find(invite.String1) is not { } act)
            return null;
        if (invite.String2 is { Length: > 0 } kept && JsonSerializer.Deserialize<Offer>(kept, Json.Plain) is { } offer)
            return new(inviteRowId, act, offer);
        // Invitations of earlier careers come without one.
        offer = Draw(act);
        Db.Execute("UPDATE Invites SET String2 = ? WHERE rowid = ?", JsonSerializer.Serialize(offer, Json.Plain), inviteRowId);
        return new(inviteRowId, act, offer);
    }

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
        float quality = ExpectedQuality;
        var title = $"{Song} feat. {GameManager.bandName}";
        var song = AddSong(title, quality);
        Releases.AddAISpecificIRelease(Act.name, "Single", title, quality, ref song, playerAppearsOn: true);
        Answer(true, "Accept Offer");
        if (Fee > 0)
            Attributes.AddToMoney(Fee, Finances.Misc);
        var patience = PlayerActions.getRelationship(Act.name) switch { >= 75 => 99, >= 50 => 90, >= 25 => 80, _ => 75 };
        var gotOn = Rand.Int(0, 101) <= patience;
        PlayerActions.updateRelationship(gotOn ? Rand.Int(5, 13) : Rand.Int(-12, -6), Act.name);
        AchievementManager.playerStats.hasCollaboratedWithArtist = true;
        if (PlayerActions.LearnGenreFrom(Act.genre))
            PlayerStatsService.IncrementStat("songwriter.genresLearnedViaCollaborations", 1);
        StatsHooks.Tell(new FeatureGiven(Act.name, Popularity, title, Fee));
        return gotOn;
    }

    private static Offer Draw(Bands act)
    {
        var isLabelmate = Attributes.recordLabel != "" && act.company == Attributes.recordLabel;
        return new(Titles.ForSong(act.name), isLabelmate ? 0 : AmongFriends(act, CalculateFeatureCost(CalculateBandPopularity(act))),
            Math.Clamp((int)MathF.Round(DrawQuality(act)), 0, 100));
    }

    /// <summary>An act who also writes, and whom the player has met as a songwriter, pays by how close they are.</summary>
    private static int AmongFriends(Bands act, int fee) =>
        Db.ExecuteScalar<int?>("SELECT SongwriterID FROM Songwriters WHERE hasMet = 1 AND FirstName || ' ' || LastName = ? LIMIT 1", act.name) is { } writer
            ? PlayerActions.CalculateSongwriterFee(fee, writer) : fee;

    private static float Around(float talent) => Rand.Real(Math.Max(talent - 10, 0), Math.Min(talent + 40, 100));

    private static float DrawQuality(Bands act) => PlayerActions.ProbablisticQuality((Around(Attributes.talent) + Around(act.talent) + 2) * 0.5f);

    private long AddSong(string title, float quality)
    {
        var theme = RivalReleases.DrawTheme();
        return new NewSong
        {
            Band = Act.name, Player = true, Song = title, OriginalTitle = Song, Genre = Act.genre, Subject = theme?.Subject ?? "",
            ThemeID = theme?.Id ?? 0, ThemeRating = 77, WrittenQuality = PlayerActions.ProbablisticQuality(Rand.Real(20, 100)),
            Recording = false, Recorded = true, RecordedQuality = quality, Guests = [GameManager.bandName], ContractID = 0, RecordCompanyId = 0,
            ownsMasters = false, Single = true, SingleTitle = title, Hype = 0, SongLength = MathF.Round(Rand.Real(120, 240), 2),
        }.Add();
    }

    private void Answer(bool accepts, string response) =>
        Invites.Answer(invite, accepts, response);
}
