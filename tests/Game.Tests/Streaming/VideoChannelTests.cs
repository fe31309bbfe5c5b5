/*
 * Checks what the player sees of videos, from their age and the filtered feed to the editor that
 * plans them, and then the recap of the year. The feed and the recap work on rows written straight
 * into the save of a TestCareer, while the editor is driven through its own selections and buttons
 * and judged by its texts. The recap also reads the monthly figures in
 * AchievementManager.playerStats, so songs and statistics both have to be set up before its
 * milestones are asked for.
 */
namespace KEL.Tests;

public sealed class VideoChannelTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Four weeks make a month and the remainder is dropped, so 7 weeks are still 1 month. Years
    /// begin only after week 52, which therefore reads as 13 months; from then on 52 weeks make a
    /// year. A video that isn't released has no age, whatever its weeks.
    /// </summary>
    [Theory]
    [InlineData(0, false, "Awaiting Release")]
    [InlineData(0, true, "Today")]
    [InlineData(1, true, "1 week ago")]
    [InlineData(3, true, "3 weeks ago")]
    [InlineData(4, true, "1 month ago")]
    [InlineData(7, true, "1 month ago")]
    [InlineData(52, true, "13 months ago")]
    [InlineData(53, true, "1 year ago")]
    [InlineData(104, true, "2 years ago")]
    public void A_video_tells_how_old_it_is(int weeks, bool isReleased, string age) => Assert.Equal(age, VideoItemModel.AgeOf(weeks, isReleased));

    [Fact]
    public void The_feed_is_filtered_by_kind_and_by_tag()
    {
        var song = TestCareer.RecordedSong("Rain");
        // ?1 binds the one song to all three rows. Their ages of 9, 2 and 1 weeks decide both the
        // order, newest first, and what counts as recently uploaded.
        TestCareer.Save.Execute("""
            INSERT INTO musicvideos (SongId, Player, VideoType, Influencer, Tags, Wks, Released, TotalViews, ReactionRating) VALUES
                (?1, 1, 'Lyric Video', NULL, 'indie,rain', 9, 1, 1000, 0), (?1, 1, 'Music Video', NULL, 'indie', 2, 1, 1500000, 0), (?1, 0, 'Reaction Video', 'Dot', NULL, 1, 1, 999, 59)
            """, song);
        var feed = new SongsAdapter("Feed", new SceneObject());
        foreach (var (filter, titles) in new (string, string[])[]
        {
            ("All", ["Dot: Rain - Reaction Video", "The O'Haras - Rain (Official Music Video)", "The O'Haras - Rain (Lyric Video)"]),
            ("Recently Uploaded", ["Dot: Rain - Reaction Video", "The O'Haras - Rain (Official Music Video)"]),
            ("Reaction Videos", ["Dot: Rain - Reaction Video"]),
            ("RAIN", ["The O'Haras - Rain (Lyric Video)"])
        })
        {
            // "RAIN" finds only the lyric video though all three titles contain the word, so it is
            // matched against the tags, and without regard to case.
            feed.callMusicVideosFilter(filter);
            Assert.Equal(titles, feed.Videos.Select(video => video.Title));
        }
        // Brings back the whole feed after the last filter had left one video. The figures are
        // rounded, 1,500,000 views to 2M, and 9 weeks make 2 months.
        feed.callMusicVideos();
        Assert.Equal(["999 views • 1 week ago", "2M views • 2 weeks ago", "1K views • 2 months ago"], feed.Videos.Select(video => video.Figures));
        // A reaction shows the picture of the video that it is about.
        Assert.Equal((feed.Videos[1].PictureId, "😐😐😐", "lyricvideo"), (feed.Videos[0].PictureId, feed.Videos[0].ReactionText, feed.Videos[2].VideoTheme));
    }

    /// <summary>A video there leads to its single, and that offers to film another.</summary>
    [Fact]
    public void The_editor_also_opens_where_the_videos_are_seen()
    {
        PopupTemplateAttribute.RegisterAll();
        UIMaster.ShowDuvAvoziModal();
        UIMaster.ShowVideoEditor("Rain");
        Assert.True(YoutubeUI.instance!.EditVideoUI.IsOpen);
    }

    [Fact]
    public void Another_kind_of_video_keeps_what_it_has_too()
    {
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 1 WHERE SongID = ?", TestCareer.RecordedSong("Rain"));
        var editor = new EditVideo(new SceneObject()) { IsOpen = true };
        editor.Reset(VideoPlan.Visualizer);
        editor.SongSelected("Rain");
        editor.BudgetSelected("$50,000");
        editor.UpdateDirectorCost("Bruno Vale", "$24,000");
        // The price is the budget and the director together: 50,000 + 24,000.
        Assert.Equal(("Film a video for $74,000", "Rain - Visualizer"), (editor.Confirm.Text, editor.SelectedSong.Text));
        // A lyric video has no director, so the price falls back to the budget of 50,000. The song
        // stays selected.
        editor.Types.Children.OfType<VideoTypeButton>().First(type => type.Text == VideoPlan.LyricVideo).Press();
        Assert.Equal(("Film a video for $50,000", "Rain - Lyric Video", false, "lyricvideo"),
            (editor.Confirm.Text, editor.SelectedSong.Text, editor.SelectedDirector.Active, editor.Backdrop));
        // Going on to a music video, by contrast, drops the song, and it has to be selected again.
        editor.Types.Children.OfType<VideoTypeButton>().First(type => type.Text == VideoPlan.MusicVideo).Press();
        Assert.Equal("Tap to Select Song", editor.SelectedSong.Text);
    }

    [Fact]
    public void The_recap_adds_up_the_year()
    {
        var (one, two) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"));
        // Before this year the song had 1,020 - 40 = 980 million streams, so it passes the billion
        // within the year. The second one has 30 streams this year and was far beyond a billion
        // before.
        TestCareer.Save.Execute(
            "UPDATE Songs SET Released = 1, SongLength = 180, ThisYearRuveveriv = 40000000, totalRuveverivUSA = 1020000000 WHERE SongID = ?", one);
        TestCareer.Save.Execute(
            "UPDATE Songs SET Released = 1, SongLength = 120, ThisYearRuveveriv = 30, totalRuveverivUSA = 3000000000 WHERE SongID = ?", two);
        // What the player has written for others is theirs.
        TestCareer.Save.Execute("""
            INSERT INTO Songs (Song, Band, Player, Released, SongLength, ThisYearRuveveriv, StreamsLWRuveverivPremiumUSA, totalRuveverivUSA) VALUES ('Lent', 'Somebody Else', 1, 1, 200, 50000000, 5000000, 1020000000)
            """);
        RuveverivWrapped.AddCurrentMonthStreams();
        // The length is in whole hours: 40,000,000 streams of 180 seconds make 2,000,000 hours,
        // and 30 streams of 120 seconds make one more. The lent song's 50,000,000 streams are in
        // neither number.
        Assert.Equal((40_000_030, 2_000_001), (YearRecap.Streams, YearRecap.CalculateSongLength()));
        Assert.Equal(["Rain", "Sun"], YearRecap.TopSongs().Select(song => song.Song));
        // Only the song that passed a billion in this year, not the one that did long ago.
        Assert.Equal("Your track 'Rain' hit over 1 billion streams this year. That's right, one BILLION!", Assert.Single(YearRecap.CheckMilestones()).Body);

        // The week's record comes first and the billion second, both with -1 for no month. Months
        // count from 0, so 2 is March; April and August add no milestone of their own.
        var year = AchievementManager.playerStats.Ruveveriv;
        (year.March, year.April, year.August, year.biggestStreamWeek) = (5_000_000, 9_000_000, 4_000_000, 999_999);
        Assert.Equal([-1, -1, 2], YearRecap.CheckMilestones().Select(milestone => milestone.Month));
        Assert.Contains("hit play 999,999 times", YearRecap.CheckMilestones()[0].Body);
        // Closes the year. The song with 1,020 million streams now counts as one that passed the
        // billion earlier, and the milestones of week and month go as well.
        Releases.EndOfYearReleaseCheck();
        Assert.Empty(YearRecap.CheckMilestones());
    }

    /// <summary>
    /// Below 20 a single country is open, at 20 half of the 54, and at 60 all of them.
    /// </summary>
    [Theory]
    [InlineData(19.9, 1)]
    [InlineData(20, 27)]
    [InlineData(60, 54)]
    public void Fame_opens_countries(float popularity, int countries) => Assert.Equal(countries, YearRecap.CalculateCountriesForRegion(popularity, 54));

    /// <summary>
    /// One decimal is written even for small numbers. A billion exactly still counts in millions;
    /// 1.1 billion is written with B.
    /// </summary>
    [Theory]
    [InlineData(999, "999.0")]
    [InlineData(1_000_000_000, "1000.0M")]
    [InlineData(1_100_000_000, "1.1B")]
    public void The_recap_writes_large_numbers(long value, string text) => Assert.Equal(text, ShortNumber.Headline(value));
}
