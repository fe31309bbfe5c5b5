/*
 * Records drafts under controlled conditions and compares the resulting quality with what the
 * screens promise. Draft makes an unrecorded song, Mixer opens the desk for a session, Leave sets
 * the faders and presses one of its two buttons, and Quality reads the stored result. Luck plays a
 * part in each recording, so tests either seed Rand just before the step they compare or average
 * many tries against a tolerance.
 */
namespace KEL.Tests;

/// <summary>What a week in the studio makes of the songs that went into it.</summary>
public sealed class RecordingTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Writing_is_half_of_a_song_however_it_is_mixed()
    {
        // The drafts are 40 points apart in writing, so half of that, about 20, should remain
        // between the recordings.
        int[] songs = [Draft("Weak", 20), Draft("Good", 60)];
        // Record seeds the same luck for both runs, which leaves the mix as the difference.
        var (flat, mixed) = (Record(songs, false), Record(songs, true));
        Assert.All(new[] { flat, mixed }, quality => Assert.InRange(quality[1] - quality[0], 18, 22));
        Assert.True(mixed.Average() > flat.Average() + 3);
    }

    [Theory]
    [InlineData(0, 40)]
    [InlineData(0, 100)]
    [InlineData(100, 100)]
    public void Both_buttons_of_the_desk_say_what_they_leave_and_a_perfect_mix_is_never_the_worse_one(int producer, int studio)
    {
        Attributes.AddToPopularity("Local", 60);
        var quality = new Dictionary<bool, float>();
        foreach (var isMixed in new[] { true, false })
        {
            // Seeded again in each round, so that the finished and the skipped mix are compared on
            // the same day's luck.
            Rand.Seed(5);
            var song = Draft("Rain " + isMixed, 60);
            var mixer = Mixer(studio, producer, song);
            Leave(mixer, isMixed);
            quality[isMixed] = Quality(song);
            // The number on the button must match what was stored, rounded to whole points.
            Assert.Equal(isMixed ? mixer.FinishText : mixer.SkipText, $"{(isMixed ? "Finish" : "Skip")} the mix (quality {quality[isMixed]:0})");
        }
        // The small negative limit is for rounding alone. A perfect mix may not lose real points
        // even where producer and studio are at their best.
        Assert.InRange(quality[true] - quality[false], -0.01f, 30);
    }

    [Fact]
    public void Whoever_leaves_the_faders_alone_loses_nothing_of_a_good_studio()
    {
        var song = Draft("Rain", 60);
        var mixer = Mixer(90, 90, song);
        // Confirming with untouched faders must give the quality that is promised for skipping.
        mixer.ConfirmCommand.Execute();
        Assert.Equal(mixer.SkipText, $"Skip the mix (quality {Quality(song):0})");
    }

    [Fact]
    public void A_better_mix_is_not_lost_to_one_press()
    {
        var mixer = Mixer(0, 0, Draft("Rain", 60));
        foreach (var track in mixer.Board.Tracks)
            track.MixLevel = track.DesiredValue;
        // With the faders moved, the first press on skip records nothing. When they are untouched,
        // as in Leave, one press is enough.
        mixer.CancelCommand.Execute();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE Recorded = 1"));
    }

    /// <summary>The newest song is chosen already, and a second press takes a choice back.</summary>
    [Fact]
    public void The_last_page_names_the_song_that_is_recorded()
    {
        Draft("Rain", 60);
        Draft("Newest", 60);
        var session = new RecordingPopupViewModel();
        session.Initialize(0);
        var rain = session.AvailableTracks.Single(track => track.TrackName == "Rain");
        session.ToggleTrackCommand.Execute(rain);
        session.ToggleTrackCommand.Execute(rain);
        session.NextPageCommand.Execute();
        Assert.Equal("Record \"Newest\"", session.Heading);
    }

    /// <summary>
    /// The search covers title, genre and the text handed over beside the song, ignoring case and
    /// accents: cafe finds Café. The letters lo occur in none of them.
    /// </summary>
    [Theory]
    [InlineData("cafe", true)]
    [InlineData("pop", true)]
    [InlineData("rain", true)]
    [InlineData("lo", false)]
    public void Songs_to_record_are_found_by_what_is_read_of_them(string search, bool isFound) =>
        Assert.Equal(isFound, new RecordingTrack(new Songs { Song = "Café", Genre = "Pop" }, "Rain").Matches(search));

    [Theory]
    [InlineData(5)]
    [InlineData(40)]
    [InlineData(90)]
    public void A_bad_day_takes_from_everybody_but_never_more_than_half(int talent)
    {
        Attributes.talent = talent;
        // The list fixes the 300 results. A lazy query would roll new luck each time it is read,
        // and the maximum would no longer belong to the days compared with it.
        var days = Enumerable.Range(0, 300).Select(_ => new Performance(20).In(Attributes.genre)).ToList();
        var best = days.Max();
        // Whichever limit is higher applies. From a best day of 40 it is half, 20, since 40 - 25.1
        // is less. From 80 it is 54.9, well above half.
        Assert.All(days, day => Assert.InRange(day, Math.Max(best / 2, best - 25.1f), best));
        Assert.True(days.Min() < best * 0.8f);
        // What is forecast is the middle.
        var (plain, mixed) = Performance.Usual([Attributes.genre], 40, 0);
        var withMix = days.ConvertAll(_ => new Performance(20) { Mix = Performance.ValueOf(100, 20, 0) }.In(Attributes.genre));
        // The forecast for 40 and 0 is compared with performances at 20, their mean. The tolerance
        // of 1.5 covers the scatter of 300 tries.
        Assert.Equal(days.Average(), plain, 1.5f);
        Assert.Equal(withMix.Average(), mixed, 1.5f);
        // Luck 0 and 1 are the ends of the forecast, and no rolled day may fall outside them.
        var (worst, luckiest) = (Performance.Usual([Attributes.genre], 40, 0, luck: 0).Plain, Performance.Usual([Attributes.genre], 40, 0, luck: 1).Plain);
        Assert.All(days, day => Assert.InRange(day, worst, luckiest));
    }

    [Theory]
    [InlineData(4, "Good luck added")]
    [InlineData(1, "Bad luck took")]
    public void Who_has_recorded_reads_what_was_luck(int seed, string told)
    {
        var song = Draft("Rain", 60);
        // Has to be worked out before the recording, from the song as it is while still a draft.
        var expected = RecordingSession.Expect(RecordingSession.SongsOf([song]), 40, 40).Plain;
        // One song of the session was recorded before. Luck must be measured on the draft alone,
        // as the comparison with its quality shows.
        var session = new SessionOrder { SongIDs = [TestCareer.RecordedSong("Earlier", 60), song], Quality = 40 };
        // Seed 4 leads to a good day and seed 1 to a bad one. The seed is set last, so that
        // nothing before the recording uses up its numbers.
        Rand.Seed(seed);
        RecordingSession.Record(session);
        Assert.Equal(Quality(song) - expected, session.Luck, 0.01f);
        Assert.StartsWith($"{told} {Math.Abs(session.Luck):0} points.", new RecordingResultsViewModel(session, 0).Notes);
    }

    /// <summary>A bad day takes less from beginners, so being tired costs them less, too.</summary>
    [Theory]
    [InlineData(100)]
    [InlineData(20)]
    public void What_being_tired_costs_is_said_as_it_is(int talent)
    {
        var song = RecordingSession.SongsOf([Draft("Rain", 60)]);
        // Reads the attributes anew on each call, so the same function gives the rested and the
        // tired value.
        float Usual() => RecordingSession.Expect(song, 20, 20).Plain;
        (Attributes.talent, Attributes.creativity, Attributes.health) = (talent, 100, 100);
        var rested = Usual();
        Assert.Equal("", Performance.Toll([Attributes.genre], 20));
        Attributes.health = 10;
        // The cost named to the player has to equal the drop in the forecast, rounded to whole
        // points.
        Assert.Equal($"Health at 10 cost {rested - Usual():0} points.", Performance.Toll([Attributes.genre], 20));

        // A second song in another genre, recorded at the same low health. The outlook has to say
        // how many songs lose points and not speak for both.
        Draft("Beat", 60, "Rap");
        var session = new RecordingPopupViewModel();
        session.Initialize(0);
        session.SelectAllTracksCommand.Execute();
        session.NextPageCommand.Execute();
        Assert.EndsWith(" points on 1 of 2 songs for good. Resting a week first hardly helps.", session.Outlook);
    }

    [Theory]
    [InlineData(14)]
    [InlineData(15)]
    public void Short_of_ideas_a_new_song_says_what_recording_it_next_would_cost(int creativity)
    {
        (Attributes.talent, Attributes.creativity, Attributes.health) = (40, creativity, 100);
        var card = new SongResultsViewModel(new() { SongId = Draft("Rain", 60), Genre = Attributes.genre });
        // The limit is a creativity of 15. At 14, recording is no longer the suggested next step
        // and a reason appears, but the command still works: it is advice and not a lock.
        Assert.Equal((creativity == 15, creativity == 15), (card.IsRecordingNext, card.WhyWait == ""));
        Assert.True(card.RecordCommand.CanExecute());
    }

    [Fact]
    public void Guests_bring_their_talent_and_no_more()
    {
        TestCareer.Save.Execute("INSERT INTO bands (name, talent) VALUES ('High Tide', 80), ('Low Tide', 60)");
        // The guests average (80 + 60) / 2 = 70, the same as the writing and the performance. The
        // result must stay at 70, so guests add no bonus just for being there.
        Assert.Equal(70, RecordingSession.QualityOf(new() { WrittenQuality = 70, FeaturedArtists = true, Feature1 = "High Tide", Feature2 = "Low Tide" }, 70));
    }

    /// <summary>The guests of a song aren't heard on its demo.</summary>
    [Theory]
    [InlineData("Demo")]
    [InlineData(RecordingSession.CollaborateOnWrittenSongs)]
    public void A_studio_promises_what_comes_out_of_it(string session)
    {
        var song = Draft("Rain", 60);
        // The demo is filled by a cross join, which yields one row because there is one demo and
        // one song. The guest's talent of 100 would show clearly in the result if it counted where
        // it shouldn't.
        TestCareer.Save.Execute("""
            INSERT INTO bands (name, talent) VALUES ('High Tide', 100); UPDATE Songs SET FeaturedArtists = 1, Feature1 = 'High Tide';
            INSERT INTO demo (DemoTitle) VALUES ('Tape'); INSERT INTO demosongs (DemoID, SongID) SELECT DemoID, SongID FROM demo, Songs
            """);
        // Outlook takes the planned session from this shared field, so it is set just for the
        // question and cleared again before the tries.
        UIMaster.nextSession = new() { Kind = session, SongIDs = [song] };
        // The promised number is the second word of the sentence.
        var promised = float.Parse(RecordingSession.Outlook(65)!.Split(' ')[1]);
        UIMaster.nextSession = null;
        Assert.Equal(promised, Enumerable.Range(0, 200).Average(_ => Make()), 1.5f);

        // One try: a demo is rated in its table and read back, while the other session computes
        // the quality directly from the song and a new performance.
        float Make()
        {
            if (session != "Demo")
                return RecordingSession.QualityOf(RecordingSession.SongsOf([song])[0], new Performance(65).In("Pop"));
            DemoManager.GetDemoQuality(65);
            return TestCareer.Read<float>("SELECT DemoQuality FROM demo");
        }
    }

    [Fact]
    public void A_strange_genre_shakes_the_band_for_its_own_song_only()
    {
        // The odd genre stands in the middle, so the third song shows whether its effect lingers.
        // The first and the last have the same genre and writing.
        int[] songs = [Draft("Home", 60), Draft("Abroad", 60, "Metal"), Draft("Home again", 60)];
        var talent = Attributes.talent;
        var quality = Record(songs, true);
        Assert.InRange(quality[2] - quality[0], -3, 3);
        Assert.True(quality[1] < quality[0] - 10);
        // The weaker performance must be worked out for the song without changing the player's
        // talent.
        Assert.Equal(talent, Attributes.talent);
    }

    /// <summary>
    /// Takes a finished song and sets it back to unrecorded, so that it has its written quality but
    /// no result yet.
    /// </summary>
    private static int Draft(string title, float quality, string genre = "Pop")
    {
        var song = TestCareer.RecordedSong(title, quality);
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 0, RecordedQuality = 0, Genre = ? WHERE SongID = ?", genre, song);
        return song;
    }

    private static RecordingMixerViewModel Mixer(int studio, int producer, params int[] songs)
    {
        var mixer = new RecordingMixerViewModel();
        mixer.Initialize(new SessionOrder { SongIDs = [.. songs], Studio = "Shed", Quality = studio }, producer);
        return mixer;
    }

    /// <summary>
    /// Resets the songs first, which lets a test record the same ones twice. The results come back
    /// in the order of the ids passed in.
    /// </summary>
    private static float[] Record(int[] songs, bool isMixed)
    {
        Rand.Seed(3);
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 0, RecordedQuality = 0");
        Leave(Mixer(40, 60, songs), isMixed);
        return [.. songs.Select(Quality)];
    }

    /// <param name="isMixed">Every fader stands where it sounds right; else none has been touched.</param>
    private static void Leave(RecordingMixerViewModel mixer, bool isMixed)
    {
        foreach (var track in isMixed ? mixer.Board.Tracks : [])
            track.MixLevel = track.DesiredValue;
        (isMixed ? mixer.ConfirmCommand : mixer.CancelCommand).Execute();
    }

    /// <summary>
    /// Asks for a recorded song, so the 0 that Draft stores can't pass for a result.
    /// </summary>
    private static float Quality(int song) => TestCareer.Read<float>("SELECT RecordedQuality FROM Songs WHERE SongID = ? AND Recorded = 1", song);
}
