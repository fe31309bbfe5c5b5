/*
 * Plays one act's career through the game's own screens, with direct database reads to choose
 * names and check results. The helpers depend on their order: the single planned first is the song
 * that playlists, the deal and the video look for, and the album planned later is what the
 * campaign picks. Each leaves the screen where the next step finds its first button. Money is
 * compared with a balance read just before, so the checks don't depend on what earlier weeks
 * earned. The field isCaught carries the latest verdict on bought followers from an event handler
 * to the two buying loops.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>An act's first year in public, by hand: playlists, a deal, a video, a campaign, bought followers, and the recap of it all.</summary>
public sealed class PlatformYearTests
{
    private const string Single = "Paper Lanterns", Album = "Nothing Is Far";

    /// <summary>
    /// Overwritten by each PayolaNoticed event, so it holds the last verdict and not whether the
    /// act was ever caught.
    /// </summary>
    private bool isCaught;

    [AvaloniaFact]
    public void A_year_in_public_ends_with_its_recap()
    {
        using var player = Player.AtHome();
        // Subscribed before the first purchase, or the buying loop below would never learn that it
        // may stop.
        StatsHooks.On<PayolaNoticed>(fan => isCaught = fan.IsCaught);
        // One purchase of followers costs 1,000,000, and the loops below buy an unknown number of
        // times, so the purse must be deep.
        Attributes.money = 200_000_000;
        var single = Given.Plan("Single", "", 1, Single);
        (Attributes.recordLabel, Attributes.recordLabelID) =
            (Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = 1 LIMIT 1")!, 1);
        player.PlayWeeks(4);
        (Attributes.recordLabel, Attributes.recordLabelID) = ("", 0);
        LookForPlaylists(player);
        SignAndLeave(player, single);
        Film(player);
        Given.Plan("Album", Album, 20, Single, "Cold Coffee Summer", "Window Seat");
        player.HearOut();
        Promote(player);

        // Week numbers are targets, not spans: in week 9 this plays 3 more weeks. The steps before
        // it must therefore end by week 12.
        player.PlayWeeks(12 - GameManager.week);
        player.Press("Profile");
        player.Press("DuvAvozi");
        Assert.False(player.Sees("Awaiting Release"));
        Assert.True(Finances.musicvideoIncome > 0);
        player.Press("Back");
        player.Press("Home");

        // Buys at least once and goes on until a notice says the act was caught.
        do
            BuyFollowers(player); while (!isCaught);
        player.PlayWeeks(26 - GameManager.week);
        // Being caught must not wipe out the album's hype: by week 26 it is out, listed once, and
        // still has some.
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Title = ? AND Released = 1 AND AlbumHype > 0", Album));
        // isCaught is still true from the loop above, so a purchase has to come before the test.
        // The loop ends with a notice that clears the act.
        do
        {
            // Waits out a ban a week at a time before each new purchase, since one that is caught
            // may bring the next ban.
            while (PublicOpinionsManager.opinionData.VedizaBan)
                player.PlayWeeks(1);
            BuyFollowers(player);
        }
        while (isCaught);

        player.PlayWeeks(50 - GameManager.week);
        player.Press("Plan your week");
        player.Press(WrappedUI.Name);
        player.Save("year-recap");
        var recap = Scene.First<WrappedUI>()!;
        // The headline must be the year's streams summed over the band's songs, in the game's
        // short notation, and the top list must hold three songs, as many as the titles planned
        // here.
        Assert.Equal((ShortNumber.Headline(Db.ExecuteScalar<long>("SELECT SUM(ThisYearRuveveriv) FROM Songs WHERE Band = ?", GameManager.bandName)), 3),
            (recap.Pager.Shown.Number, recap.TopSongs.Count));
        Assert.Empty(player.Errors);
    }

    private static void LookForPlaylists(Player player)
    {
        // The editors hear all singles again until one of them likes this one.
        for (var month = 0; month < 50 && Playlist() is null; month++)
            PlaylistManager.UpdatePlaylists(false, "Ruveveriv");
        player.Press("Profile");
        player.Press("Streaming");
        player.Press("Ruveveriv");
        player.Press("Profile");
        player.Save("year-playlists");
        // Which playlist took the song isn't known beforehand, so its name comes from the
        // database.
        player.Press(Playlist()!);
        Assert.True(player.Sees(Single));
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");

        // Gives null until a playlist on this platform holds the single, and that null is what
        // keeps the loop above going.
        static string? Playlist() => Db.ExecuteScalar<string>(
            "SELECT p.name FROM playlists p JOIN songstoplaylists l ON l.playlistId = p.recId JOIN Songs s ON s.SongID = l.songId WHERE p.platform = 'Ruveveriv' AND s.Song = ?", Single);
    }

    private static void SignAndLeave(Player player, int single)
    {
        // The one balance serves both checks: with 1,000 in hand and a bonus of 50, signing must
        // give 1,050 and terminating must bring back 1,000.
        var cash = Attributes.money;
        ReleaseInfov2.Open(Single, "Single", single);
        player.Press("Tracks");
        player.Press("Streams and deals by platform");
        player.Save("year-deals");
        player.Press("Offer");
        player.Save("year-deal");
        player.Press("Sign");
        player.Sign();
        player.Press("Submit");
        // Read while the contract is active, because the query finds only active ones.
        var bonus = Db.ExecuteScalar<float>("SELECT SigningBonus FROM StreamingPlatformContracts WHERE isActive = 1");
        Assert.Equal(cash + bonus, Attributes.money);
        player.Press("Your deal");
        player.Press("Terminate contract");
        player.Press("Yes");
        player.Press("OK");
        Assert.Equal(cash, Attributes.money);
        // Closes however many pages the deal left open, so the count needn't be known here.
        while (Shell.IsOpen)
            player.Press("Back");
        player.Press("Home");
    }

    private static void Film(Player player)
    {
        var cash = Attributes.money;
        player.Press("Profile");
        player.Press("DuvAvozi");
        player.Press("Film a video");
        player.Press("Tap to Select Song");
        player.Press(Single);
        player.Press("Tap to Select Video Theme");
        player.Press("Aquarium Tunnel");
        player.Press("Tap to Hire Director");
        // Ordering by name makes the choice of director the same on each run over the same data.
        player.Press(Db.ExecuteScalar<string>("SELECT name FROM bands WHERE director = 1 ORDER BY name LIMIT 1")!);
        player.Press("Tap to Set Release Week");
        // The first week the game itself offers, so the button exists whatever week the career has
        // reached.
        player.Press("Week " + VideoMaking.WeeksForVideo()[0]);
        player.Press("$50,000");
        var order = EditVideo.instance!.Confirm.Text;
        player.Press(order);
        // The button must have named the sum really taken: if the balance falls by 62,500, it read
        // "Film a video for $62,500".
        Assert.Equal(order, $"Film a video for {cash - Attributes.money:$#,0}");
        Assert.True(player.Sees("Awaiting Release"));
        player.Press("Back");
        player.HearOut();
        player.Press("Home");
    }

    private static void Promote(Player player)
    {
        Given.Manager();
        player.Press("Manager");
        player.Press("New Campaign");
        player.Press("Select Album");
        player.Press(Album);
        player.Press(AlbumCampaignManager.PreRelease);
        player.Press("Announce the Album");
        player.Press("Advertising Channels");
        player.Press("Book Lamp-post Flyers");
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        // One channel was booked, so the campaign must count one strategy.
        Assert.Equal(1, AlbumCampaignManager.StrategiesUsed(AlbumCampaignManager.Active!.AlbumCampaignID));
        player.Press("Back");
    }

    private static void BuyFollowers(Player player)
    {
        var cash = Attributes.money;
        player.Press("World");
        player.Press("Paid promotion");
        player.Press("Followers");
        player.Press("100K followers");
        player.Press("Buy");
        player.Press("OK");
        player.Press("Back");
        player.Press("Home");
        // The price is the same whether or not the purchase is noticed.
        Assert.Equal(cash - 1_000_000, Attributes.money);
    }
}
