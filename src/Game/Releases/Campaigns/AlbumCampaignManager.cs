using System.Globalization;

namespace KEL;

/// <summary>The campaign for an album that is about to come out: its hype decides how the album sells.</summary>
public static partial class AlbumCampaignManager
{
    public const int LeastManagerLevel = 3;

    public const string PreRelease = "Pre-Release", Launch = "Launch", PostRelease = "Post-Release";

    private const int LaunchDays = 28;

    /// <summary>From which hype on an album does better, and how many times as well it does then.</summary>
    private const int SomeHype = 50, MuchHype = 75;
    private const decimal SomeLift = 1.1m, MuchLift = 1.25m;

    /// <summary>What an album's campaign has of the hype that advertising makes.</summary>
    private const decimal PartOfAdverts = 0.2m;

    private static readonly string[] phases = [PreRelease, Launch, PostRelease];

    /// <summary>What the hype is good for, as players read it.</summary>
    public static string HypeNote => $"At {SomeHype}% hype the album does {(SomeLift - 1) * 100:0}% better, at {MuchHype}% it does {(MuchLift - 1) * 100:0}% better. Hype fades, but when you end the campaign, the album keeps its boost.";

    /// <summary>What a week of advertising brings.</summary>
    public static string HypeOf(AdvertisingChannel channel) =>
        $"Hype: +{(int)(channel.BaseHypeMinPerWeek * PartOfAdverts)}-{(int)(channel.BaseHypeMaxPerWeek * PartOfAdverts)}";

    public static string LaunchNote => $"Release day and {LaunchDays / 7} weeks after it";

    public static AlbumCampaign? Active => Db.QueryFirstRecord<AlbumCampaign>("SELECT * FROM AlbumCampaigns WHERE CampaignStatus = 'active' LIMIT 1");

    public static string GetCurrentPhase(Discs disc) => PhaseOn(GameCalendar.Today, disc.ReleaseDateUnix);

    /// <summary>Which phase of a campaign a day belongs to.</summary>
    public static string PhaseOf(AlbumCampaign campaign, DateTime day) =>
        PhaseOn(day, Db.ExecuteScalar<long>("SELECT ReleaseDateUNIX FROM Discs WHERE DiscID = ?", campaign.DiscID));

    public static string ColorOf(string phase) => phase switch { PreRelease => "#FFD700", Launch => "#90EE90", _ => "#ADD8E6" };

    private static bool IsBefore(string? phase, string other) => Array.IndexOf(phases, phase) < Array.IndexOf(phases, other);

    private static string PhaseOn(DateTime day, long releaseDate)
    {
        var release = GameCalendar.FromSeconds(releaseDate);
        if (releaseDate == 0 || day < release)
            return PreRelease;
        return day <= release.AddDays(LaunchDays) ? Launch : PostRelease;
    }

    /// <summary>The player's albums to come that have had no campaign yet.</summary>
    public static List<Discs> AlbumsToPromote() => Db.Query<Discs>("""
        SELECT * FROM Discs WHERE Player = 1 AND Released = 0 AND DiscFormat = 'Album' AND COALESCE(ReleaseDateString, '') <> ''
            AND DiscID NOT IN (SELECT DiscID FROM AlbumCampaigns WHERE DiscID IS NOT NULL)
        """);

    public static int Create(Discs album)
    {
        Db.Execute("INSERT INTO AlbumCampaigns (DiscID, AlbumName, CampaignStartDate, TotalHype, TotalCost) VALUES (?, ?, ?, 0, 0)",
            album.DiscID, album.Title, StoredDate.Text(GameCalendar.Today));
        var id = (int)Db.getLastInsertRowId();
        Db.Execute("UPDATE Discs SET AlbumCampaignID = ? WHERE DiscID = ?", id, album.DiscID);
        return id;
    }

    /// <summary>As if there had never been one.</summary>
    public static void Cancel(int albumCampaignID)
    {
        Lift(Db.ExecuteScalar<int>("SELECT DiscID FROM AlbumCampaigns WHERE AlbumCampaignID = ?", albumCampaignID), null);
        Db.Execute("DELETE FROM CampaignEvents WHERE AlbumCampaignID = ?; DELETE FROM AlbumCampaigns WHERE AlbumCampaignID = ?; DELETE FROM ActiveAdvertising WHERE AlbumCampaignID = ?", albumCampaignID);
    }

    /// <summary>Refused while something of the campaign is still to come.</summary>
    public static bool Complete(int albumCampaignID)
    {
        if (HasEventsToCome(albumCampaignID))
            return false;
        Db.Execute("UPDATE AlbumCampaigns SET CampaignStatus = 'Complete' WHERE AlbumCampaignID = ?; DELETE FROM ActiveAdvertising WHERE AlbumCampaignID = ?",
            albumCampaignID);
        return true;
    }

    public static bool HasEventsToCome(int albumCampaignID) => EventsOf(albumCampaignID).Any(step => ReadDate(step.ScheduledDate) > GameCalendar.Today);

    /// <summary>What was done and booked for a campaign, in the order of planning.</summary>
    public static List<CampaignEvent> EventsOf(int albumCampaignID) =>
        Db.Query<CampaignEvent>("SELECT * FROM CampaignEvents WHERE AlbumCampaignID = ? ORDER BY CampaignEventID", albumCampaignID);

    /// <summary>Screens have written campaign dates with dots, dashes and blanks.</summary>
    public static DateTime? ReadDate(string? text) =>
        DateTime.TryParseExact(text?.Replace(" ", "").Replace('.', '-'), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? date : null;

    /// <summary>Folds the week's hype into the campaign, lets the album and its songs feel it, and then fades it.</summary>
    public static void UpdateWeeklyHype()
    {
        if (Active is not { } campaign || Discs.Find(campaign.DiscID) is not { } album)
        {
            Log.Info("No active campaign found");
            return;
        }

        var total = (int)Math.Min(campaign.TotalHype + campaign.RecentHype * 0.8m + campaign.RecentAdHype * PartOfAdverts, 100);
        var multiplier = total switch { >= MuchHype => MuchLift, >= SomeHype => SomeLift, _ => 1 };
        Log.Info("Hype multiplier: " + multiplier);
        Lift(album.DiscID, multiplier);

        var fading = GetCurrentPhase(album) switch { PreRelease => 0.02m, Launch => 0.05m, _ => 0.1m };
        var left = total - (int)(total * fading);
        Db.Execute("UPDATE AlbumCampaigns SET TotalHype = ?, RecentHype = 0, RecentAdHype = 0 WHERE AlbumCampaignID = ?", left, campaign.AlbumCampaignID);
        Log.Info($"Hype reduced by decay factor ({fading * 100}%). New Total Hype: {left}");
    }

    /// <summary>A song that stands on several albums keeps the best that any of them has won.</summary>
    private static void Lift(int disc, decimal? hype) => Db.Execute("""
        UPDATE Discs SET AlbumHype = ?1 WHERE DiscID = ?2;
        UPDATE Songs SET AlbumHype = (SELECT MAX(d.AlbumHype) FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE l.SongID = Songs.SongID)
        WHERE SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID = ?2)
        """, hype, disc);
}
