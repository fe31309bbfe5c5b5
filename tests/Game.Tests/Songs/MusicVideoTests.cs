/*
 * Follows a music video from the choice of song through payment, premiere and weekly views to new
 * subscribers, and checks which songs a former label holds back. Plan supplies an order that can
 * be carried out, and tests vary it to provoke a refusal. The steps of the first test build on
 * each other: filming writes the row that the premiere reads, and the views of one week are the
 * basis of the next.
 */
namespace KEL.Tests;

public sealed class MusicVideoTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Comes to 70,000, 50,000 of budget and 20,000 for the director, which the career's 100,000
    /// can cover. Theme and director are taken from the data, because an unknown director is
    /// refused.
    /// </summary>
    private static VideoPlan Plan(string type) => new()
    {
        VideoType = type, Song = "Rain", Budget = 50_000, DirectorCost = 20_000, ReleaseWeek = 3, Tags = "",
        Theme = Catalogue.ExecuteScalar<string>("SELECT theme FROM mvthemes LIMIT 1")!,
        Director = TestCareer.Read<string>("SELECT name FROM bands WHERE director = 1 LIMIT 1"),
    };

    [Fact]
    public void A_video_is_paid_filmed_premiered_and_watched()
    {
        var song = TestCareer.RecordedSong("Rain");
        // Two singles with the same title: disc 4 has a video already, disc 5 has none. The song
        // is offered because of disc 5, and this is the disc that later gets the video's quality
        // and sales.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, isApproved, ownsMasters, musicvideo, hasSalesUSA, extraUSA)
            VALUES (4, 'Rain', ?1, 'Single', 1, 1, 1, 1, 1, 0), (5, 'Rain', ?1, 'Single', 1, 1, 1, 0, 1, 0);
            """, TestCareer.Band);
        TestCareer.Save.Execute("INSERT INTO songsdiscs (DiscID, SongID) VALUES (5, ?)", song);
        Assert.Equal(["Rain"], VideoMaking.SongsForVideo(VideoPlan.MusicVideo));
        // The list starts at week 3 and runs round the turn of the year to week 2.
        Assert.Equal((3, 2), (VideoMaking.WeeksForVideo()[0], VideoMaking.WeeksForVideo()[^1]));
        // A refused order returns 0 and costs nothing, whether the money or the director is
        // missing.
        Assert.Equal(0, VideoMaking.FilmVideo(Plan(VideoPlan.MusicVideo) with { Budget = 10_000_000 }));
        Assert.Equal(0, VideoMaking.FilmVideo(Plan(VideoPlan.MusicVideo) with { Director = "Nobody" }));
        Assert.Equal(100_000, Attributes.money);

        var id = VideoMaking.FilmVideo(Plan(VideoPlan.MusicVideo));
        // 100,000 - 70,000 leaves 30,000. Expenses are booked as negative amounts.
        Assert.Equal((30_000, -70_000), (Attributes.money, Finances.musicvideoExpenses));
        Assert.Empty(VideoMaking.SongsForVideo(VideoPlan.MusicVideo));
        Assert.InRange(TestCareer.Read<float>("SELECT VideoJP - mvquality FROM Discs WHERE DiscID = 5"), 1, 6);

        // SELECT * doesn't include SQLite's implicit rowid, so it is named separately.
        var video = TestCareer.Save.QueryFirstRecord<MusicVideos>("SELECT *, rowid AS rowid FROM musicvideos WHERE rowid = ?", id)!;
        Assert.Equal("Your music video for 'Rain' has just been released!", PlayerActions.checkMusicVideoReleases(video));
        Assert.True(TestCareer.Read<int>("SELECT extraUSA FROM Discs WHERE DiscID = 5") > 0);
        // Disc 5 is on sale in the USA alone, so the premiere adds nothing in the UK.
        Assert.Equal(0, TestCareer.Read<int>("SELECT extraUK FROM Discs WHERE DiscID = 5"));
        Assert.True(TestCareer.Read<float>("SELECT extraUSA FROM Songs WHERE SongID = ?", song)
            > TestCareer.Read<float>("SELECT extraUSA FROM Discs WHERE DiscID = 5"));

        // Of the two passes just one may count this video. Otherwise the total would already be
        // larger than last week's views.
        Releases.calculateViewsv2(true);
        Releases.calculateViewsv2(false);
        Releases.calculateMusicVideoCharts();
        var (first, total) = (TestCareer.Read<long>("SELECT ViewsLW FROM musicvideos WHERE rowid = ?", id),
            TestCareer.Read<long>("SELECT TotalViews FROM musicvideos WHERE rowid = ?", id));
        Assert.True(first > 0 && first == total);
        Releases.calculateViewsv2(true);
        // Without anything new, the second week brings about 80 percent of the first.
        Assert.InRange(TestCareer.Read<long>("SELECT ViewsLW FROM musicvideos WHERE rowid = ?", id), first * 0.79, first * 0.81);
        Releases.updateSubscribers();
        // About 0.12 percent of the first week's views become subscribers: 100,000 views allow 110
        // to 131. The added 1 makes room for rounding.
        Assert.InRange(Attributes.subscribers, (long)(first * 0.0011), (long)(first * 0.0013) + 1);
    }

    [Fact]
    public void A_former_label_stands_in_the_way_only_of_what_it_owns()
    {
        TestCareer.Save.Execute("UPDATE Songs SET RecordCompanyId = 7 WHERE SongID = ?", TestCareer.RecordedSong("Rain"));
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player, isApproved, ownsMasters, RecordCompanyId, musicvideo) VALUES ('Rain', ?, 'Single', 1, 1, 0, 7, 0)", TestCareer.Band);
        foreach (var type in new[] { VideoPlan.MusicVideo, VideoPlan.LyricVideo })
        {
            // Song and single belong to company 7. Signed to 7, the player may film the song. With
            // 0 it is held back and the list is empty. Both kinds of video follow the same rule.
            foreach (var label in new[] { 0, 7 })
            {
                Attributes.recordLabelID = label;
                Assert.Equal((label == 0, label == 7), (VideoMaking.IsHeldByLabel(type), VideoMaking.SongsForVideo(type).Count == 1));
            }
        }
    }
}
