namespace KEL;

/// <summary>The acts that will enter the world in the next fifty years, and their records: the template knows them all.</summary>
public partial class UpgradeDatabase
{
    private static readonly RecordColumns plannedActColumns = new(
        "BandName", "DebutYear", "DebutWeek", "Tier", "Genre", "GenreLane", "HomeMarket", "Members", "LabelStatus", "LabelName", "StartingAge", "CareerStage",
        "PersonalityTags", "PlannedBeats", "PublicReputation", "IndustryReputation", "StartingFanbase", "PromoModifier", "FanbaseModifier",
        "PlaylistPushModifier", "LabelInvestmentModifier", "IsEnabled", "Notes");

    private static readonly RecordColumns plannedRecordColumns = new(
        "BeatType", "Title", "DiscFormat", "PlannedYear", "PlannedWeek", "PromoModifier", "FanbaseModifier", "PlaylistPushModifier", "LabelInvestmentModifier",
        "ScandalTieIn", "ChartPriority", "Notes");

    private static void SeedPlannedNpcCanon(DataService template)
    {
        template.Query<PlannedNpcArtist>("SELECT * FROM PlannedNpcArtists ORDER BY PlanID").ForEach(SeedPlannedNpcArtist);
        template.Query<PlannedNpcReleaseBeat>("SELECT * FROM PlannedNpcReleaseBeats ORDER BY BeatID").ForEach(SeedPlannedNpcReleaseBeat);
    }

    /// <summary>An act that is known already keeps what has become of it.</summary>
    public static void SeedPlannedNpcArtist(PlannedNpcArtist artist)
    {
        Db.Execute("INSERT OR IGNORE INTO PlannedNpcArtists (ArtistKey, BandName, DebutYear, LaunchStatus) VALUES (?, ?, ?, 'Planned')",
            artist.ArtistKey, artist.BandName, artist.DebutYear);
        plannedActColumns.Update(Db, "PlannedNpcArtists", "ArtistKey", artist.ArtistKey, artist);
    }

    /// <summary>A record that is out, or never will be, stays as it was.</summary>
    public static void SeedPlannedNpcReleaseBeat(PlannedNpcReleaseBeat beat)
    {
        Db.Execute("INSERT OR IGNORE INTO PlannedNpcReleaseBeats (ArtistKey, BeatKey, BeatType, PlannedYear, ReleaseStatus) VALUES (?, ?, ?, ?, 'Planned')",
            beat.ArtistKey, beat.BeatKey, beat.BeatType, beat.PlannedYear);
        var id = Db.ExecuteScalar<int>("SELECT BeatID FROM PlannedNpcReleaseBeats WHERE ArtistKey = ? AND BeatKey = ? AND ReleaseStatus = 'Planned'",
            beat.ArtistKey, beat.BeatKey);
        if (id != 0)
            plannedRecordColumns.Update(Db, "PlannedNpcReleaseBeats", "BeatID", id, beat);
    }
}
