/*
 * Covers what is made out of existing songs: remixes, remastered albums and songs with samples in
 * them. The tests write songs, samples and bands into the career's database, then call
 * PlayerActions or drive the wizards' view models, and read the outcome back with SQL. Release
 * puts songs on an album for the remaster tests, which then mark discs and songs as released
 * themselves. The sample tests share the static SampleBalanceConfig.BasePenaltyChance, so whoever
 * changes it has to put 0.05 back for the tests that expect a 5% risk.
 */
namespace KEL.Tests;

/// <summary>Remixes and remasters of the player's songs.</summary>
public sealed class VersionTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_remix_is_a_song_of_its_own_and_each_further_one_brings_out_less()
    {
        // The featured version points to the original too, yet the first remix below is still
        // called "Rain (Remix)", without a number.
        var original = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("UPDATE Songs SET FeaturedArtists = 1, OriginalSongRowid = ? WHERE SongID = ?",
            original, TestCareer.RecordedSong("Rain feat. Vex"));
        TestCareer.Save.Execute("""
            INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, DateAcquired, BoostAmount, WasLicensed, SourcePopularity)
            VALUES (1, 'Beat', 'Drums', 1, 60, 1, 90), (2, 'Riff', 'Guitar', 1, 60, 1, 90)
            """);
        // Mixes the given song under fixed studio values, so that results differ only by the song
        // that is mixed and the samples put in.
        RemixTempData Remix(int version, params int[] samples) => TestCareer.Stored(new SessionOrder
        {
            Remix = new() { OriginalSongId = version, OverallQuality = 60, StudioQuality = 80, RemixEnergy = 70, SelectedSampleIds = [.. samples] },
        }).Remix!;

        var first = PlayerActions.CreateRemixSong(Remix(original));
        var second = PlayerActions.CreateRemixSong(Remix(first));
        // With a chance of 0 no penalty can strike by luck, which keeps the quality of the sampled
        // remix exact. The usual 0.05 comes back right after the call.
        SampleBalanceConfig.BasePenaltyChance = 0;
        var sampled = PlayerActions.CreateRemixSong(Remix(original, 1, 2));
        SampleBalanceConfig.BasePenaltyChance = 0.05f;

        // A remix of the remix falls from 47.6 to 40.5, while two samples lift a second remix of
        // the original to 49.4. That one gets a 2 because "Rain (Remix)" is taken.
        Assert.Equal(["Rain (Remix) 47.6", "Rain (Remix) (Remix) 40.5", "Rain (Remix) 2 49.4"], TestCareer.Save.Query<string>(
            "SELECT Song || ' ' || ROUND(RecordedQuality, 1) FROM Songs WHERE SongID IN (?, ?, ?) AND Recorded = 1 AND maxStreamsUSA = 0",
            first, second, sampled));
        // Both samples have a BoostAmount of 60, but the first is booked with 15 and the second
        // with 0.
        Assert.Equal([15, 0], TestCareer.Save.Query<int>("SELECT QualityBoostApplied FROM SampleUsage ORDER BY SampleID"));
        // No label has it, and there is none.
        Assert.False(new SongDetailsViewModel(new MainViewModel(), first).HasMasterOwnershipInfo);

        // Sample 99 is not in the library, so the call returns 0 and writes no song: the five are
        // the original, the featured version and three remixes.
        Assert.Equal(0, PlayerActions.CreateRemixSong(Remix(original, 99)));
        Assert.Equal(5, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs"));
        // A remix has to stay usable as a source when the song at the start of its chain is gone.
        TestCareer.Save.Execute("DELETE FROM Songs WHERE SongID = ?", original);
        Assert.NotEqual(0, PlayerActions.CreateRemixSong(Remix(second)));
        career.Faults.Clear();
    }

    [Fact]
    public void Samples_lift_the_song_that_they_are_written_into()
    {
        var song = TestCareer.RecordedSong("Rain");
        // Written and recorded quality start apart, so that the check below can tell which of the
        // two the sample changes.
        TestCareer.Save.Execute("UPDATE Songs SET WrittenQuality = 50, RecordedQuality = 0");
        TestCareer.Save.Execute("""
            INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, PartType, StatBoosted, DateAcquired, BoostAmount, LicenseCost, WasLicensed, SourcePopularity)
            VALUES (1, 'Beat', 'Drums', 'Beat', 'UrbanAppeal', 1, 20, 500, 1, 90)
            """);
        SampleBalanceConfig.BasePenaltyChance = 0;
        var rack = new SampleSelectionViewModel();
        // The sample goes into the last slot, so a sample has to count even when the slots before
        // it are empty.
        rack.Put(rack.SampleSlots[^1], rack.OwnedSamples[0]);
        rack.ApplySamplesToSong(song);
        SampleBalanceConfig.BasePenaltyChance = 0.05f;
        // The sample's BoostAmount of 20 adds 10: written quality goes from 50 to 60. Recorded
        // quality stays 0, since the song counts as not recorded yet.
        Assert.Equal("60 0", TestCareer.Read<string>("SELECT CAST(WrittenQuality AS INTEGER) || ' ' || CAST(RecordedQuality AS INTEGER) FROM Songs"));
        Assert.Equal(10, TestCareer.Read<int>("SELECT QualityBoostApplied FROM SampleUsage"));
        // The license fee of 500 has been taken from 100,000.
        Assert.Equal(99_500, Attributes.money);
    }

    [Fact]
    public void What_samples_bring_and_risk_is_told_before_the_song_is_written()
    {
        TestCareer.Save.Execute("""
            INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, PartType, DateAcquired, BoostAmount, LicenseCost, WasLicensed, SourcePopularity)
            VALUES (1, 'Riff', 'Guitar', 'Guitar', 2, 15, 0, 0, 0), (2, 'Beat', 'Drums', 'Beat', 1, 20, 40000, 1, 90)
            """);
        var picker = new SamplePicker { PaysLicenses = true };
        // Without a sample chosen both texts are empty, so joining them checks the two at once.
        Assert.Equal("", picker.Outlook(38) + picker.Risk);

        picker.SelectCommand.Execute(picker.Browsable[0]);
        Assert.Equal("Quality about 47 if it fits (65%), 30 if not, 38 without.", picker.Outlook(38));
        Assert.Equal("No license: 5% risk that its owner wants $50,000.", picker.Risk);
        // The Riff has no license and no fee, so there is nothing to skip. That changes once the
        // Beat with its fee of 40,000 is chosen as well.
        Assert.False(picker.CanSkipFees);

        picker.SelectCommand.Execute(picker.Browsable[1]);
        // A second sample widens the range around 38: from 30 to 47 with one, from 28 to 53 with
        // two.
        Assert.Equal("Quality about 53 if all fit (62%), 28 if none does, 38 without.", picker.Outlook(38));
        Assert.Equal("1 without a license: 5% risk that its owner wants $50,000.", picker.Risk);
        Assert.True(picker.CanSkipFees);

        // Skipping the fees makes the Beat count as unlicensed too, hence 2. Risk and price are
        // matched by their form alone, not by their numbers.
        picker.Selection.UseIllegalSampling = true;
        Assert.Matches(@"^2 without a license: \d+% risk that owners want \$[\d,]+ each\.$", picker.Risk);
    }

    /// <summary>Without paying for them they are to be had in debt, too.</summary>
    [Fact]
    public void A_song_waits_until_its_samples_can_be_paid()
    {
        TestCareer.Save.Execute("""
            INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, PartType, DateAcquired, BoostAmount, LicenseCost, WasLicensed, SourcePopularity) VALUES (1, 'Beat', 'Drums', 'Beat', 1, 20, 500, 1, 90)
            """);
        var written = 0;
        using var wizard = new SongwritingPopupViewModel();
        wizard.Confirmed += (_, _) => written++;
        wizard.Samples.SelectCommand.Execute(wizard.Samples.Browsable[0]);
        // Confirms the same wizard again with the given cash. The expected number of songs is the
        // total since the start of the test, not what this call adds.
        void Write(float cash, int songs)
        {
            Attributes.money = cash;
            wizard.ConfirmCommand.Execute();
            Assert.Equal(songs, written);
        }
        // The fee is 500: half a dollar less holds the song back, and exactly 500 is enough. With
        // illegal sampling no fee is due, so even a debt of 20 doesn't stop it.
        Write(cash: 499.5f, songs: 0);
        Write(cash: 500, songs: 1);
        wizard.Samples.Selection.UseIllegalSampling = true;
        Write(cash: -20, songs: 2);
    }

    [Fact]
    public void What_a_sample_brings_is_known_before_it_is_paid_and_stays()
    {
        var song = TestCareer.RecordedSong("Rain");
        // Opens a new page for each part, so nothing can be carried over from one look to the
        // next. Equal results from two rounds mean the boost isn't rolled anew, and the check for
        // several distinct values rules out that it is the same for all parts.
        string[] Look() => [.. new[] { "Beat", "Vocals", "Lead", "Bass", "Guitar", "Synth" }.Select(part =>
        {
            var page = new SampleCreationViewModel(song, "Rain", "Ana", 0);
            page.SetPartTypeCommand.Execute(part);
            return page.BoostAmountDisplay;
        })];
        Assert.Equal(Look(), Look());
        Assert.True(Look().Distinct().Count() > 1);
    }

    [Fact]
    public void A_remastered_album_comes_out_in_its_originals_group()
    {
        int[] songs = [TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun")];
        var album = Release("Weather", songs);
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1; UPDATE Songs SET Released = 1");

        RemasterTempData Choice(params int[] tracks) => new()
        {
            OriginalAlbumDiscId = album, ArtistName = TestCareer.Band, SongIds = [.. tracks], StudioQuality = 80, ProductionSkill = 50, OverallQuality = 50
        };
        // Song 999 isn't on the album, so the whole order is turned down. The count of two songs
        // shows that no copy of "Rain" was made before the refusal.
        Assert.Equal(0, PlayerActions.CreateRemasterSong(Choice(songs[0], 999)));
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs"));

        var prepared = PlayerActions.CreateRemasterSong(Choice(songs));
        Assert.Equal(82, TestCareer.Read<int>("SELECT Quality FROM Discs WHERE DiscID = ?", prepared));
        // The same album can't be remastered a second time while its prepared copy waits.
        Assert.Equal(0, PlayerActions.CreateRemasterSong(Choice(songs)));

        var copies = TestCareer.Save.Query<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ?", prepared).ToArray();
        // The prepared album is found by its full set of tracks; one of the two copies isn't
        // enough.
        Assert.Null(RemasterManager.GetPreparedAlbum(copies[..1], "Album"));
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE " + RemasterManager.PendingTrackCondition));
        Assert.Equal("Album • not released yet", GridUtil.CreateAlbumsWithSinglesFlat().Single(cell => cell.Release.DiscID == prepared).Release.Detail);
        var wizard = new ReleaseWizardPopupViewModel(null) { SelectedFormat = "Album" };
        wizard.SelectAllTracksCommand.Execute();
        // The title of the prepared album is free for the complete set of copies. Once a track is
        // taken out, the same title is a problem.
        Assert.Equal(("Weather (2024 Remaster)", ""), (wizard.ReleaseTitle, wizard.TitleProblem));
        wizard.ToggleTrackCommand.Execute(wizard.AvailableTracks[0]);
        Assert.NotEqual("", wizard.TitleProblem);
        var reissue = Release("Weather (2024 Remaster)", copies);

        // Original and reissue both carry the original's DiscID as their group. Two discs in all
        // means that the prepared one doesn't stay behind next to the reissue.
        Assert.Equal($"{album} {album}", TestCareer.Read<string>(
            "SELECT GroupDiscID || ' ' || (SELECT GroupDiscID FROM Discs WHERE DiscID = ?) FROM Discs WHERE DiscID = ?", album, reissue));
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs"));
        Assert.Null(RemasterManager.GetPreparedAlbum(copies, "Album"));
        // The reissue's songs become released here, which brings the sum to 4: two originals, set
        // by SQL above, and two copies.
        Releases.checkReleases(TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", reissue)!, false, 1);
        Assert.Equal(4, TestCareer.Read<int>("SELECT SUM(Released) FROM Songs"));
        career.Faults.Clear();
    }

    /// <summary>A remaster with a song more or less is no new album, can't be polished again, and leaves nothing behind.</summary>
    [Fact]
    public void A_record_is_heard_for_what_is_new_on_it()
    {
        int[] songs = [TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun")];
        var album = Release("Weather", songs);
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1; UPDATE Songs SET Released = 1");
        var prepared = PlayerActions.CreateRemasterSong(new()
        {
            OriginalAlbumDiscId = album, ArtistName = TestCareer.Band, SongIds = [.. songs], StudioQuality = 80
        });
        var copies = TestCareer.Save.Query<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ?", prepared);

        var (waiting, last) = (new List<int>(), 0);
        // The three records hold a remaster alone, a remaster with a new song, and a new song
        // alone. The ToList at the end matters: Select is lazy, and both waiting and last are
        // filled while it runs.
        var reach = new[] { [copies[0]], [copies[1], TestCareer.RecordedSong("Fog")], new[] { TestCareer.RecordedSong("Hail") } }.Select((tracks, i) =>
        {
            var disc = last = Release("Weather " + i, tracks);
            waiting.Add(TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE " + RemasterManager.PendingTrackCondition));
            TestCareer.Save.Execute("UPDATE Discs SET maxUSA = 1000, Released = 1 WHERE DiscID = ?", disc);
            RemasterManager.LimitReach(disc);
            return TestCareer.Read<int>("SELECT ROUND(maxUSA) FROM Discs WHERE DiscID = ?", disc);
        }).ToList();
        // A remastered track counts for 35% and a new one in full: 1000 becomes 350 for the copy
        // alone, (350 + 1000) / 2 = 675 for the mixed record, and stays 1000 for the new song.
        Assert.Equal([350, 675, 1000], reach);
        // Tracks still pending after each release: the first record uses up one copy, the second
        // the other.
        Assert.Equal([1, 0, 0], waiting);
        Releases.checkReleases(Discs.Find(last)!, false, 1);
        Assert.Null(Discs.Find(prepared));
        // The two records with remastered tracks are missing from the list, so they can't be
        // remastered again.
        Assert.Equal(["Weather 2"], RemasterManager.GetEligibleAlbumsForRemaster().Where(disc => disc.DiscID != album).Select(disc => disc.Title));
    }

    [Theory]
    [InlineData(40, 26)]
    [InlineData(100, 45)]
    public void A_friends_song_is_remixed_also_when_it_has_left_the_market_but_no_better_than_the_band_plays(float quality, int remixed)
    {
        var song = TestCareer.RecordedSong("Rain", quality);
        // The song moves to the archive and leaves Songs, so a lookup in Songs alone would miss
        // it.
        TestCareer.Save.Execute("UPDATE Songs SET Band = 'High Tide', Player = 0; INSERT INTO SongsArchive SELECT * FROM Songs; DELETE FROM Songs");
        TestCareer.Save.Execute("INSERT INTO bands (name, performer) VALUES ('High Tide', 1); INSERT INTO relationships (bandRowid, relationValue) VALUES (last_insert_rowid(), 50)");
        var wizard = new RemixingPopupViewModel();
        wizard.ChooseArtistCommand.Execute();
        wizard.Choice!.Options.Single(act => act.Text == "High Tide").Pick.Execute();
        // The song must be found both by choosing the act in the wizard and by handing its id to
        // the constructor.
        Assert.Equal((song, song), (wizard.SelectedSong?.SongId, new RemixingPopupViewModel(song).SelectedSong?.SongId));
        var remix = PlayerActions.CreateRemixSong(new() { OriginalSongId = song, OverallQuality = 60, ProductionSkill = 100 });
        // The remix belongs to the player's band, while the friend stays its songwriter.
        Assert.Equal($"Rain (Remix) {TestCareer.Band} {remixed}, by High Tide",
            TestCareer.Read<string>(
                "SELECT Song || ' ' || Band || ' ' || CAST(RecordedQuality AS INTEGER) || ', by ' || SongwriterName FROM Songs WHERE SongID = ?", remix));
    }

    [Fact]
    public void A_search_finds_old_songs_to_remix_and_only_what_is_listed_is_mixed()
    {
        var songs = Enumerable.Range(1, 60).Select(number => TestCareer.RecordedSong($"Song {number}.")).ToList();
        var wizard = new RemixingPopupViewModel();
        // Of sixty songs fifty are listed, and the one recorded last is chosen at the start.
        Assert.Equal((50, songs[^1]), (wizard.AvailableSongs.Count, wizard.SelectedSong?.SongId));
        wizard.SongSearchQuery = "song 7.";
        // The search ignores case. It also moves the selection to what it finds, and a search that
        // finds nothing leaves no song to go on with.
        Assert.Equal(songs[6], wizard.SelectedSong?.SongId);
        wizard.SongSearchQuery = "Rain";
        Assert.False(wizard.CanGoToNextPage);
    }

    [Fact]
    public void Faders_stay_where_they_are_while_the_song_is_looked_at_again()
    {
        TestCareer.RecordedSong("Sun");
        var wizard = new RemixingPopupViewModel(TestCareer.RecordedSong("Rain"));
        (wizard.Board.Tracks[0].MixLevel, wizard.RemixTitle) = (71, "Drizzle");
        wizard.BackCommand.Execute();
        wizard.NextPageCommand.Execute();
        Assert.Equal((71, "Drizzle"), (wizard.Board.Tracks[0].MixLevel, wizard.RemixTitle));
        wizard.BackCommand.Execute();
        // Going back to the same song keeps fader and title; choosing another song replaces the
        // title.
        wizard.SelectSongCommand.Execute(wizard.AvailableSongs.Single(song => song.SongTitle == "Sun"));
        wizard.NextPageCommand.Execute();
        Assert.Equal("Sun", wizard.RemixTitle);
    }

    [Fact]
    public void Who_asks_for_a_songs_remix_mixes_at_once_and_a_team_helps_without_a_fee()
    {
        int[] songs = [TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun")];
        TestCareer.Save.Execute("INSERT INTO Teams (TeamID, TeamName, TeamType) VALUES (1, 'Desk', 'Producer'); INSERT INTO TeamMembers (TeamID, MemberEntityID, MemberType) VALUES (1, 1, 'Producer')");

        Assert.True(new RemixingPopupViewModel().IsPage1Visible);
        var remix = new RemixingPopupViewModel(songs[0]);
        Assert.Equal((true, "Rain • 100% fresh", "Rain"), (remix.IsPage2Visible, remix.Board.Info, remix.RemixTitle));

        // The same team costs 1000 for a recording and 0 for a remix. For a remaster it isn't
        // offered, which FeeOfTeam reports as null.
        Assert.Equal([1000, 0, null], new[] { new RecordingPopupViewModel().Plan, remix.Plan, new RemasteringPopupViewModel().Plan }.Select(FeeOfTeam));

        static int? FeeOfTeam(SessionPlan plan)
        {
            plan.ChooseProducerCommand.Execute();
            return plan.Choices!.FirstOrDefault(producer => producer.Name == "Desk (Team)")?.Cost;
        }
    }

    /// <summary>
    /// Returns the DiscID of the new album. The order alone doesn't bring it out: the tests set
    /// Released by SQL or call checkReleases.
    /// </summary>
    private static int Release(string title, int[] songs) => PlayerActions.AddSong(new ReleaseOrder
    {
        Type = "Album", Title = title, SongIDs = [.. songs], Date = new(2024, 1, 5), Regions = { ["USA"] = new("Full Release", 5) },
    });
}
