namespace KEL;

/// <summary>How the records themselves join the game.</summary>
internal sealed class ReleasesFeature : Feature
{
    private const string FirstRecord = "First Record", FirstWeek = "First Week";

    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 20, "Releases", "Your records and how they do", "compact-disc",
            UIMaster.ShowReleasesModal, group: HomeScreen.Records, isThere: HasRecord, news: () => Newest(
                "SELECT Title FROM Discs WHERE Artist = ? AND Player = true AND isApproved = 1 ORDER BY ReleaseDateUNIX DESC, DiscID DESC LIMIT 1"));

        ActivityRules.Add("Record & Release", new() { Detail = SongsReady, Lock = () => SongsFeature.HasSong("true") ? null : "Write a song first." });
        ActivityRules.Add("Schedule Release", new()
        {
            Opens = XamlManager.ShowReleaseWizardPopup, Detail = SongsReady, Lock = () => SongsFeature.HasRecordedSong() ? null : "Record a song first."
        });
        ActivityRules.Add("Single", new() { OpensFor = UIMaster.ChooseSongs });
        ActivityRules.Add("EP", new() { OpensFor = UIMaster.ChooseSongs, Lock = () => LockOf("EP") });
        ActivityRules.Add("Album", new() { OpensFor = UIMaster.ChooseSongs, Lock = () => LockOf("Album") });
        ActivityRules.Add("Deluxe Album", new()
        {
            OpensFor = UIMaster.ChooseSongs, Lock = () => LockOf("Deluxe Album"),
            IsThere = () => HasDisc("DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0")
        });
        ActivityRules.Add("Single from Album",
            new() { Beside = "Album", Tag = "Recording", IsThere = () => HasDisc("DiscFormat = 'Album'"), OpensFor = UIMaster.ChooseSongs });
        ActivityRules.Add("Single from EP",
            new() { Beside = "EP", Tag = "Recording", IsThere = () => HasDisc("DiscFormat = 'EP'"), OpensFor = UIMaster.ChooseSongs });

        TurnNews.Opens(FirstRecord, entry => ReleaseInfov2.Open(entry.Title, entry.Text, entry.Id));
        TurnNews.Opens(FirstWeek, entry => XamlManager.ShowFirstWeek(entry.Id));
        StatsHooks.On<SongReleased>(TellOfFirst);

        Bills.Add(ActiveAdvertisingManager.CostOf);

        ActNames.AddPlaces("Discs", "Artist");
        ActNames.AddPlaces("DiscsArchive", "Artist");
        GameManager.OnLeaveCareer(() => UIMaster.FeatureSongSelected = 0);
    }

    /// <summary>The day on which the first single or EP comes out is worth a look at it, and that of every album.</summary>
    private static void TellOfFirst(SongReleased record)
    {
        if (Discs.Find(record.DiscId) is { } disc && (IsFirst(disc) || disc.DiscFormat == "Album" && disc.Artist == GameManager.bandName))
            TurnNews.Tell(FirstRecord, disc.DiscID, disc.Title, disc.DiscFormat);
    }

    /// <summary>After its first whole week it has figures. By then the next one may be out.</summary>
    internal static void TellOfFirstWeek()
    {
        foreach (var disc in Db.Query<Discs>("SELECT * FROM Discs WHERE Artist = ? AND Released = true AND Wks = 1", GameManager.bandName)
            .Where(disc => IsFirst(disc, disc.WkRelease)))
        {
            TurnNews.Tell(FirstWeek, disc.DiscID);
        }
    }

    /// <param name="week">Only what came out before it counts against a record of this week; 0 for whatever is out.</param>
    private static bool IsFirst(Discs disc, int week = 0) => disc.DiscFormat is "Single" or "EP" or "Album" && disc.Artist == GameManager.bandName
        && Db.ExecuteScalar<int>("""
            SELECT EXISTS (SELECT 1 FROM AllDiscs WHERE Artist = ?1 AND Released = true AND DiscFormat = ?2 AND DiscID <> ?3
                AND (?4 = 0 OR WkRelease < ?4 OR WkRelease = ?4 AND DiscID < ?3))
            """, disc.Artist, disc.DiscFormat, disc.DiscID, week) == 0;

    /// <summary>Recorded, on no record yet, and no former label's.</summary>
    internal static string? SongsReady() =>
        Db.Query<Songs>("SELECT ownsMasters, RecordCompanyId FROM Songs WHERE Band = ? AND Recorded = 1 AND COALESCE(Single, 0) + COALESCE(EP, 0) + COALESCE(Album, 0) = 0", GameManager.bandName).Count(song => !song.IsHeldByLabel)
            is > 0 and var count ? $"{count} song(s) ready".WithPlurals() : null;

    /// <summary>Towards its end a deal has no room for another record of some kinds.</summary>
    internal static string? LockOf(string format)
    {
        if (format == "Single" || format != "Album" && ContractManager.playerContract.ContractLength != DealLength.OptionPeriods || !ContractManager.isReleaseBlocked(format))
            return null;
        return $"You cannot release {format.WithArticle()} because your contract is approaching completion.{ContractManager.StillOwed(format)}";
    }

    /// <summary>Records come out on Fridays; one that its label has approved after its day, on the next.</summary>
    internal static DateTime DayOf(long planned) => GameCalendar.FridayFrom(new[] { GameCalendar.FromSeconds(planned), GameCalendar.Today }.Max());

    /// <summary>A deluxe edition comes out a week after its album at the earliest; none where the album is out.</summary>
    internal static DateTime? FirstDayOfEdition(Discs? album) =>
        album is { Released: false, ReleaseDateUnix: > 0 } ? DayOf(album.ReleaseDateUnix).AddDays(7) : null;

    /// <summary>A line for the door of what this query finds the newest of.</summary>
    internal static string Newest(string query) => Db.ExecuteScalar<string>(query, GameManager.bandName) is { Length: > 0 } title ? "Newest: " + title : "";

    /// <summary>A record of the player's is planned or out.</summary>
    internal static bool HasRecord() => HasDisc("Player = true");

    /// <summary>The world can hear something of the player, be it from others' mouths: what comes with that begins to matter.</summary>
    internal static bool IsHeard() => !AchievementManager.playerStats.IsOnStage || HasDisc("Released = true");

    internal static bool HasDisc(string condition) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Discs WHERE Artist = ? AND {condition})", GameManager.bandName) == 1;
}
