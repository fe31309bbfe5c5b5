/*
 * Works the older release popups as a player would and then checks the rows they store. A popup is
 * opened through UIMaster or an order, fetched from its static instance, changed and confirmed, so
 * it has to be shown before its instance is read. The tests cover a label's terms, a deluxe
 * edition, a cancelled session, the loss of listeners when records come too close together, and
 * versions of a song with a guest. The last two look at the reach and the songs that result more
 * than at the popup itself.
 */
namespace KEL.Tests;

/// <summary>What the legacy release screens offer and refuse.</summary>
public sealed class ReleasePopupTests : IDisposable
{
    private readonly TestCareer career = new();

    public ReleasePopupTests() => PopupTemplateAttribute.RegisterAll();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_label_sells_and_advertises_where_it_wants()
    {
        // MinQuality is 71 because a song from RecordedSong has 70 unless told otherwise: one
        // point short, so the note must warn of a refusal.
        Catalogue.Execute("""
            INSERT INTO RecordLabels (Recid, Label, LabelLevel, PromoUSA, PromoUK, hasSalesUSA, MinQuality) VALUES (900, 'Northlight', 5, 2, 3, 1, 71)
            """);
        (Attributes.recordLabel, Attributes.recordLabelID) = ("Northlight", 900);
        // One ban is active and one isn't. Only the first may switch its platform off, so a flag's
        // mere presence isn't enough.
        TestCareer.Save.Execute("INSERT INTO PlayerFlags (FlagKey, IsActive) VALUES ('hasPlatformBan_Rudido', 1), ('hasPlatformBan_Ruveveriv', 0)");
        UIMaster.ShowPopupRelease(new ReleaseOrder { SongIDs = [TestCareer.RecordedSong("Rain")] });
        var popup = ReleasePopup.instance!;
        var (usa, uk) = (popup.Campaigns[0], popup.Campaigns.Single(campaign => campaign.RegionName == "UK"));

        // The label pays 100,000 for the USA. PromoUK is 3 as well, but the row sets no sales for
        // the UK, and there the popup shows a plain $0 instead of a perk.
        Assert.Equal(("Label Perk", 100_000, "$0"), (usa.CostDisplay, usa.LabelShare, uk.CostDisplay));
        Assert.Contains("Northlight will refuse it", popup.StandardNote.Text);
        var chosen = popup.Distribution.Values.ToList();
        Assert.Equal(["Full Release", .. Enumerable.Repeat("Streaming Release", 8)], chosen);
        // The USA is already chosen as a full release, yet without the store it is counted among
        // those that stream: 9, not 8.
        Assert.Equal("Streams in 9 regions", popup.DistributionText.Text);
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        // The setting was written behind the popup's back, so the choices have to be shown again
        // before the text can change.
        popup.ShowChoices();
        Assert.Equal("Sold in 1, streams in 8", popup.DistributionText.Text);
        // Opening the distribution screen must leave the choices as they were.
        UIMaster.ShowSetDistribution();
        Assert.Equal(chosen, popup.Distribution.Values);
        Assert.InRange(popup.FirstDatePossible, new DateTime(2024, 1, 19), new DateTime(2024, 2, 2));
        Assert.Equal(["Rudido (Banned)"], popup.StreamingToggleGroup.Children.OfType<PlatformToggle>()
            .Where(platform => !platform.IsOn).Select(platform => platform.Text));

        // Level 3 is one above the 2 that the label pays for. The order is refused and no disc is
        // stored; back at 2 it goes through, and the player's 100,000 stay whole.
        usa.CampaignLevelIndex = 3;
        Assert.False(UIMaster.OnClickNewRecord());
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs"));
        usa.CampaignLevelIndex = 2;
        Assert.True(UIMaster.OnClickNewRecord());
        // The warning about quality doesn't stop the player: the disc is stored, but not approved.
        Assert.Equal((1, 100_000f),
            (TestCareer.Read<int>("SELECT COUNT(*) FROM Discs WHERE Title = 'Rain' AND hasSalesUSA = 1 AND isApproved = 0"), Attributes.money));
    }

    [Fact]
    public void A_deluxe_edition_takes_its_album_along_and_two_songs_more()
    {
        TestCareer.RecordedSong("New 1");
        var album = Enumerable.Range(1, 8).Select(number => TestCareer.RecordedSong("Old " + number)).ToList();
        TestCareer.Save.Execute(
            "INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released) VALUES (5, 'Weather', ?, 'Album', 1, 1)", TestCareer.Band);
        // Track numbers are 100 less the song's id, so the album runs from Old 8 down to Old 1. An
        // edition that went by ids instead of track numbers would come out the other way round.
        foreach (var song in album)
            TestCareer.Save.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (5, ?, ?); UPDATE Songs SET Album = 1, AlbumTitle = 'Weather' WHERE SongID = ?", song, 100 - song, song);
        TestCareer.RecordedSong("New 2");
        // Another company holds this song's masters. It shows up in the list, which makes 11
        // entries, but can't be chosen, which leaves 10.
        TestCareer.Save.Execute(
            "INSERT INTO Songs (Band, Player, Song, Recorded, ownsMasters, RecordCompanyId) VALUES (?, 1, 'Sold', 1, 0, 77)", TestCareer.Band);

        // The popup learns the kind of record from this global, so it is set before the popup
        // opens.
        GameManager.preMenuVariable1 = "Deluxe Album";
        UIMaster.ShowSongSelectionPopup();
        var popup = SongSelectionPopup.instance!;
        foreach (var song in popup.tSongListView.Items)
            popup.tSongListView.Toggle.Execute(song);
        Assert.Equal((11, 10), (popup.tSongListView.Items.Count, popup.tSongListView.Selected.Count));

        // The last one chosen is a bonus song. With it gone only one new song is left, and
        // confirming must not open the release popup.
        var bonus = popup.tSongListView.Selected[^1];
        popup.tSongListView.Toggle.Execute(bonus);
        popup.OnClickConfirm();
        Assert.Null(ReleasePopup.instance);
        popup.tSongListView.Toggle.Execute(bonus);
        // The album is now still to come, on March 1. Its edition can't be out before it and gets
        // the Friday after, March 8.
        TestCareer.Save.Execute("UPDATE Discs SET Released = 0, ReleaseDateUNIX = ?", GameCalendar.ToSeconds(new(2024, 3, 1)));
        popup.OnClickConfirm();
        Assert.Equal("Weather (Deluxe Edition)", ReleasePopup.instance!.RecordTitle.Text);
        Assert.Equal(new DateTime(2024, 3, 8), ReleasePopup.instance!.FirstDatePossible);
        Assert.True(UIMaster.OnClickNewRecord());
        // The album's tracks come first in their own order, then the bonus songs. The inner query
        // sorts, so that the names are joined by track number.
        Assert.Equal("Old 8, Old 7, Old 6, Old 5, Old 4, Old 3, Old 2, Old 1, New 2, New 1", TestCareer.Read<string>("""
            SELECT GROUP_CONCAT(Song, ', ') FROM (SELECT Song FROM songsdiscs JOIN Discs USING (DiscID) JOIN Songs USING (SongID) WHERE isDeluxe = 1 AND ParentDiscID = 5 ORDER BY TrackNumber)
            """));
    }

    [Fact]
    public void A_release_called_off_after_the_studio_keeps_its_recordings_and_older_masters()
    {
        var old = TestCareer.RecordedSong("Old");
        // These are the values that the new session must not overwrite.
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 1, RecordedWeek = 40");
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, Recording) VALUES (?, 1, 'New', 'Pop', 60, 1)", TestCareer.Band);
        (Attributes.recordLabel, Attributes.recordLabelID) = ("Northlight", 900);
        // The song just inserted has the id after Old, hence old + 1.
        UIMaster.ShowPopupRelease(ReleaseOrder.Of(new SessionOrder { Kind = "EP", SongIDs = [old, old + 1], Quality = 50 }));
        UIMaster.OnClickCancelNewRecord();
        // Each entry reads title, own masters, week recorded, company. Old keeps its masters and
        // week 40 with no company; New is recorded in week 1 and belongs to label 900, though the
        // release was called off.
        Assert.Equal("Old 1 40 0, New 0 1 900", TestCareer.Read<string>(
            "SELECT GROUP_CONCAT(Song || ' ' || ownsMasters || ' ' || RecordedWeek || ' ' || COALESCE(RecordCompanyId, 0), ', ') FROM Songs"));
    }

    /// <summary>Else three singles a week made millions in the first year.</summary>
    [Fact]
    public void From_the_fifth_record_within_twelve_weeks_on_fewer_people_hear_it()
    {
        var friday = GameCalendar.FridayFrom(GameCalendar.Today);
        var first = Heard(0);
        // Together with the first this makes three records on that Friday, so the note below
        // speaks of a fourth. A week later there is nothing to warn of.
        Assert.All([0, 0], week => Heard(week));
        Assert.Equal(("4 records on one day are too much for your fans: you'd lose up to 40 points of popularity in each region.", ""),
            (Attention.NoteOn(friday), Attention.NoteOn(friday.AddDays(7))));
        Heard(0);
        // Four are out by now, so these are the shares that would hear a fifth: 1% on the same
        // day, half after six weeks, all after twelve.
        Assert.Equal((0.01, 0.5, 1), (On(0), On(6), On(12)));
        // Given a disc's id, the count leaves that disc out. The fourth record has just three
        // others beside it and keeps its full reach.
        Assert.Equal(1, Attention.ReachOn(friday, TestCareer.Read<int>("SELECT MAX(DiscID) FROM Discs")));
        Assert.EndsWith($"only 50% of your listeners notice this one. On {friday.AddDays(7 * 12):MMMM d}, all of them do.",
            Attention.NoteOn(friday.AddDays(7 * 6)));
        Assert.Equal(Attention.NoteOn(friday.AddDays(7)),
            new ReleaseWizardPopupViewModel(null) { ReleaseDate = GameCalendar.Text(friday.AddDays(7)) }.DateNote);
        Assert.InRange(Heard(0), 1, first / 4);
        // Dates ahead of the records suffer as well. The curve isn't a straight line: at ten of
        // twelve weeks that would give 0.83, not 0.93.
        Assert.Equal((0.5, 0.93), (On(-6), On(-10)));
        // With two of them before it and three after it a date is no quieter.
        Db.Execute(
            "UPDATE Discs SET ReleaseDateUNIX = ReleaseDateUNIX + 6 * 7 * 86400 WHERE DiscID IN (SELECT DiscID FROM Discs ORDER BY DiscID DESC LIMIT 3)");
        // Week 3 has two records three weeks before it and three as long after. Five then lie
        // within six weeks, just as for On(6) above, so half notice again. Counting only earlier
        // records would find two and no loss.
        Assert.Equal(0.5, On(3));

        double On(int week) => Math.Round(Attention.ReachOn(friday.AddDays(7 * week)), 2);

        long Heard(int week)
        {
            // Two records can't share a title, so each song gets its own.
            var song = TestCareer.RecordedSong("Song " + Guid.NewGuid());
            Assert.NotEqual(0, PlayerActions.AddSong(new ReleaseOrder { Type = "Single", SongIDs = [song], Date = friday.AddDays(7 * week) }));
            // Adds up the song's USA ceilings on all platforms; COALESCE counts one that isn't set
            // as 0, since a NULL would make the whole sum NULL.
            return TestCareer.Read<long>($"SELECT {string.Join(" + ", Market.Platforms.Select(platform => $"COALESCE({platform.Ceiling("USA")}, 0)"))} FROM Songs WHERE SongID = ?", song);
        }
    }

    [Fact]
    public void A_guest_is_paid_once_and_leaves_the_song_as_it_was()
    {
        var song = TestCareer.RecordedSong("Rain");
        Attributes.money = 10_000_000;
        UIMaster.ShowSongSelectionFeaturesPopup("Recorded");
        var songs = SongSelectionPopup.instance!;
        songs.tSongListView.Toggle.Execute(songs.tSongListView.Items.Single());
        songs.OnClickConfirm();
        UIMaster.ShowFeaturesModal();
        // Two guests with a price: the first is hired now, the second is needed further down.
        var guests = FeaturedArtistsModal.instance!.Artists.Data.Where(artist => artist.Price > 0).Take(2).ToList();
        var guest = guests[0];
        FeaturedArtistsModal.instance.Pick.Execute(guest);
        TestGame.Press(CollabPopup.instance!.Confirm);

        var version = TestCareer.Save.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE Song = ?", "Rain feat. " + guest.name)!;
        // The quality is the mean of the recording's 70 and the guest's talent: a talent of 90
        // would give 80.
        Assert.Equal((true, (70f + guest.talent) / 2, guest.name), (version.Recorded, version.RecordedQuality, version.Feature1));
        Assert.Equal(10_000_000 - guest.Price, Attributes.money);
        Assert.Equal(70, TestCareer.Read<int>("SELECT RecordedQuality FROM Songs WHERE SongID = ?", song));
        Assert.NotEqual(0, PlayerActions.getRelationship(guest.name));

        Loop.Tick(0.1);
        UIMaster.ShowCollabPopup();
        // Picking the same guest again adds no song, and the money checked further down shows that
        // it costs nothing either.
        Assert.Equal(2, SongsWith(guest));
        // Who costs next to nothing would make a new song of it each week, under whichever title.
        Assert.Equal(1, StudioSongMetadata.Rename(TestCareer.Save, song, TestCareer.Band, "Snow"));
        // This artist bears the second guest's name but has hardly any fame and the price of
        // 1,000. No version is made, neither now nor from the remix.
        var unknown = new FeaturedArtistsModel { name = guests[1].name, LocalPop = 1 };
        unknown.SetPrice([]);
        Assert.Equal((1_000, 2), (unknown.Price, SongsWith(unknown)));
        // Nor does a remix make another song of it.
        UIMaster.FeatureSongSelected = TestCareer.RecordedSong("Snow (Remix)");
        TestCareer.Save.Execute("INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (?, ?)", UIMaster.FeatureSongSelected, song);
        Assert.Equal(3, SongsWith(unknown));
        Assert.Equal(10_000_000 - guest.Price, Attributes.money);
        // The same name at its full price does get a version, so it wasn't the name that was
        // turned down before.
        Assert.Equal(4, SongsWith(guests[1]));

        static int SongsWith(FeaturedArtistsModel again)
        {
            CollabPopup.instance!.UpdateSelection(again);
            TestGame.Press(CollabPopup.instance.Confirm);
            return TestCareer.Read<int>("SELECT COUNT(*) FROM Songs");
        }
    }
}
