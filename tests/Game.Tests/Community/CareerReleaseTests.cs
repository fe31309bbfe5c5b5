/*
 * Checks the release page of the streaming screen in two situations. In the first, a release and
 * its songs are written to the career database and the opened page must show their summed streams.
 * In the second, a page is requested while nobody is signed in and must still be the open one
 * after the server returns and the player refreshes.
 */
namespace KEL.Tests;

public sealed class CareerReleaseTests : StudioTest
{
    [Fact]
    public void A_release_shows_what_its_songs_were_streamed_in_the_career()
    {
        Db.Execute("INSERT INTO Discs (DiscID, Artist, Player, Title, DiscFormat, Released) VALUES (900, ?, 1, 'First Light', 'EP', 1)", TestCareer.Band);
        var other = TestCareer.RecordedSong("Basements");
        foreach (var song in (int[])[other, Song])
            Db.Execute("INSERT INTO songsdiscs (SongID, DiscID) VALUES (?, 900)", song);
        var platform = Market.Platform("ZorezOruzi");
        // The page adds up the regions: 1200 from USA and 34 from UK become "1,234 career
        // streams", while the other song, left without an update, shows 0.
        Db.Execute($"UPDATE Songs SET {platform.Total("USA")} = 1200, {platform.Total("UK")} = 34 WHERE SongID = ?", Song);

        using var screen = new ZorezOruziViewModel(null);
        Loop.Call(() => screen.OpenCareerRelease(900, "First Light"));
        Pass(1);
        Assert.Equal(("First Light", false, ""), (screen.Title, screen.IsBusy, screen.Message));
        Assert.Equal([("Basements", "0 career streams"), ("Rooftops", "1,234 career streams")],
            screen.CollectionTracks.Select(card => (card.Title, card.Plays)));
        Loop.Call(() => screen.OpenCareerRelease(901, "Nothing"));
        Assert.Equal("No tracks are available for this release.", screen.Message);
    }

    [Theory]
    [InlineData("First Light")]
    [InlineData("Your profile")]
    public void A_page_that_waited_for_somebody_stays_when_they_are_signed_in(string page)
    {
        // The server goes down before the sign-out, so the page opens with no account, as the null
        // uid asserted below confirms.
        Server.IsDown = true;
        ZorezOruziViewModel? screen = null;
        Loop.Call(() =>
        {
            Cloud.Accounts.SignOut();
            screen = new(null);
            if (page == "Your profile")
                screen.ProfileCommand.Execute();
            else
                screen.OpenCareerRelease(900, page);
        });
        Pass(1);
        Assert.Null(SignedCalls.CurrentUid);
        Server.IsDown = false;
        Loop.Call(() => screen!.RefreshCommand.Execute());
        Pass(1);
        Assert.Equal((page, false), (screen!.Title, screen.IsBusy));
        screen.Dispose();
    }
}
