/*
 * Checks the text that the public profile, the chart history and the artist directory show for a
 * rival act. Each test adds an act through Add, writes its records or its engagements straight
 * into the tables and then builds the view models, which read the database. The rows therefore
 * have to be in place before a view model is created. Expected strings are compared whole, so a
 * change of wording or number format shows up here.
 */
namespace KEL.Tests;

public sealed class ProfileTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Old_records_count_though_they_have_left_the_shelves()
    {
        // Rope has places 3 and 1, so its peak is 1; its sales are 4000 + 600 = 4.6K and its
        // streams 1,200,000 + 34,567 = 1.2M. Sail is unreleased and must not be listed. Harbour
        // lies in the archive table and must be.
        var act = Add("Glass Harbour", members: 4);
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Artist, Title, DiscFormat, Released, yearRelease, WkRelease, ChartPeakUK, ChartPeakJP, ChartTWUK, ChartWkUK, TotalStreamsUK, TotalStreamsJP, TotalSalesUK, PhysicalTotalJP)
                VALUES (7, ?1, 'Rope', 'Single', 1, 3, 110, 3, 1, 9, 12, 1200000, 34567, 4000, 600), (8, ?1, 'Sail', 'Album', 0, 4, 160, 0, 0, 0, 0, 0, 0, 0, 0), (9, ?1, 'Tide', 'EP', 1, 3, 108, 0, 0, 0, 0, 0, 0, 0, 0);
            INSERT INTO DiscsArchive (DiscID, Artist, Title, DiscFormat, Released, yearRelease, WkRelease, ChartPeakUSA, ChartWkUSA) VALUES (3, ?1, 'Harbour', 'Album', 1, 1, 10, 8, 30)
            """, act);
        var profile = new PublicArtistProfileViewModel(act);
        // Newest first, by week of release: 110, 108, 10. Game year 1 is shown as 2024, so year 3
        // is 2026. A peak of 0 means no place at all.
        Assert.Equal(["Rope|Single • 2026 • Peak #1\n4.6K sold|1.2M", "Tide|EP • 2026 • No peak\n0 sold|0", "Harbour|Album • 2024 • Peak #8\n0 sold|0"],
            profile.Releases.Select(release => $"{release.Title}|{release.Detail}|{release.StreamsText}"));
        Assert.Equal(("Best peak #1 • 1 #1s • 2 top 10s", "Rope is charting now"), (profile.ChartSummaryText, profile.CurrentChartingText));

        // Disc 3 exists only in the archive, and regions without a place are left out.
        var old = new PlayerChartHistoryViewModel(null, 3);
        Assert.Equal(("#8", 30, "USA"), (old.PeakPosition, old.WeeksOnChart, Assert.Single(old.ChartData).Region));
        var listed = new OtherArtistsDirectoryViewModel().Artists.First(artist => artist.Name == act);
        Assert.Equal(("Single: Rope", "Charting", "50% pop"), (listed.LatestRelease, listed.Status, listed.PopularityText));
    }

    [Fact]
    public void A_profile_tells_who_they_are_and_what_they_are_busy_with()
    {
        // Add writes no artists, so the four member names have to be made up from the band's name
        // and size.
        var act = Add("Glass Harbour", members: 4);
        // The headliner's name differs in case and must still match; two later years as a guest
        // give "2x".
        TestCareer.Save.Execute("""
            INSERT INTO ArtistWorkStatus (BandID, CurrentStatus) SELECT BandId, 'OnTour' FROM bands WHERE name = ?1;
            INSERT INTO DavevErizezuvFootballGameLineups (GameYear, HeadlinerName, Guest1Name) VALUES (1, 'GLASS harbour', 'Somebody'), (2, 'Somebody', ?1), (3, 'Somebody', ?1)
            """, act);
        var profile = new PublicArtistProfileViewModel(act);
        Assert.Equal(["Glass Harbour Lead", "Glass Harbour Member 2 Member", "Glass Harbour Member 3 Member", "Glass Harbour Member 4 Member"],
            profile.HeaderMembers.Select(member => $"{member.Name} {member.Role}"));
        Assert.Equal(("On Tour", "2026 - Present", "Independent"), (profile.StatusText, profile.CareerText, profile.LabelName));
        Assert.Equal("Glass Harbour is a Pop 4-member band working as an independent artist.", profile.BiographyText);
        Assert.Equal("Former Derid Odudazer halftime headliner; 2x guest performer", profile.NplHalftimeNoteText);

        // An unknown name gives a plain sentence and no figures rather than an error.
        var stranger = new PublicArtistProfileViewModel("Nobody");
        Assert.Equal(("Nobody is active in the current music world.", 0), (stranger.BiographyText, stranger.Stats.Count));
    }

    private static string Add(string name, int members)
    {
        // Column names and values are built from the same Regions.Codes, so their numbers agree.
        // The padded lower-case company tests that it is still read as independent.
        TestCareer.Save.Execute($"""
            INSERT INTO bands (name, genre, company, whenDate, members, performer, {string.Join(", ", Regions.Codes.Select(code => code + "Pop"))}) VALUES (?, 'Pop', ' self-released ', 3, ?, 1, {string.Join(", ", Regions.Codes.Select(_ => 50))})
            """, name, members);
        return name;
    }
}
