/*
 * Plays two record deals in one long test and compares money, masters and contract rows after each
 * stage. The stages build on one another and can't be reordered: the advance returned by Sign and
 * the id of the first label are what later sums and rows are held against. Sign haggles and signs
 * through the screens; Release books a record there too, then brings its date forward in the
 * database so that few weeks have to pass. Read takes the results straight from the tables.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;

namespace KEL.Desktop.Tests;

/// <summary>A newcomer's first deal, from the demo to the last album, and a second one with another label.</summary>
public class DealRoadTests
{
    private const string First = "Harbor & Pine", Second = "Kestrel Lane";

    /// <summary>
    /// Eight songs; with the single "Rain" they make the nine that are counted when the deal is
    /// over.
    /// </summary>
    private static readonly string[] album =
    [
        "Paper Lanterns", "Window Seat", "Salt on the Radio", "Small Hours", "Harbour Lights", "Long Way Down", "Kite String", "Last Bus"
    ];

    [AvaloniaFact]
    public void From_the_demo_to_the_last_album_and_on()
    {
        using var player = Player.AtHome();
        // The thresholds lie in the catalogue, the labels' character in the save, hence two
        // databases. Both are set for all labels before the demo goes out, so that the answer
        // doesn't hang on them.
        Catalogue.Execute("UPDATE recordlabels SET MinDemoQuality = 0, MinInterest = 0, MinQuality = 0");
        Db.Execute("UPDATE recordlabels SET Professionalism = 'Professional', Artistic = 'Commercial'");
        Given.Fame(60);
        // Comes before the songs, which take their genre from here.
        Attributes.genre = LabelRows.GenreOf(First);
        foreach (var title in (string[])[.. album, "Rain"])
            Given.Song(title, genre: Attributes.genre);
        Given.Song("First Tape Ever", isRecorded: false, genre: Attributes.genre);

        // Unsigned: the demo goes out and is answered.
        player.Press("Plan your week");
        player.Press("Record & Release");
        player.Press("Demo");
        player.Type("Title", "Tape One");
        player.Press("First Tape Ever");
        player.Save("deal-demo");
        player.Press("Confirm");
        player.Press("Bedroom Session");
        player.Press("Book it");
        player.PlayUntil("Send Your Demo", "Not now");
        player.Save("deal-demo-labels");
        player.Press(First);
        player.Press("Send the demo");
        player.PlayUntilHome("Not now");
        // Three more weeks at most: if no offer comes, the loop ends and the check below tells
        // why.
        for (var week = 0; week < 3 && !ContractManager.HasOffers(); week++)
            player.PassWeeks();
        player.Save("deal-demo-answered");
        Assert.Equal("Accepted", Read<string>("SELECT SubmissionStatus FROM demosubmissions"));
        // Recorded before any contract, the demo belongs to the player: masters 1, company 0.
        Assert.Equal("1 0", Read<string>("SELECT ownsMasters || ' ' || RecordCompanyId FROM Songs WHERE isRecordedDemo = 1"));

        // Signed for one album: the advance is there, and has to come back.
        var cash = Attributes.money;
        var advance = Sign(player, First);
        var label = LabelRows.InCatalogue(First)!.Recid;
        // The bonus is a gift, only the advance is noted as still to be recouped.
        Assert.Equal((cash + advance + ContractManager.playerContract.SigningBonus, advance, label),
            (Attributes.money, Attributes.recoupedAdvancesLeft, Attributes.recordLabelID));
        Assert.Equal(0, Read<int>("SELECT COUNT(*) FROM contractoffers WHERE isActive = 1"));

        // A song of the time before comes out under the deal: the masters are the label's, and all it earns goes into the advance.
        Release(player, "Single", "Rain", afterWeeks: 1);
        Release(player, "Album", "Weather for Beginners", afterWeeks: 4, album);
        // Rain is due after 11 days and the album after 32, so the loop stops while the album is
        // still to come. One more week lets the single earn something.
        while (Read<int>("SELECT COUNT(*) FROM Discs WHERE Title = 'Rain' AND Released = 1 AND Player = 1") == 0)
            player.PassWeeks();
        player.PassWeeks();
        Assert.Equal($"{label} 0 1",
            Read<string>("SELECT RecordCompanyId || ' ' || ownsMasters || ' ' || ContractID FROM Songs WHERE Song = 'Rain' AND Player = 1"));
        var deal = ContractManager.playerContract;
        Assert.True(deal.AdvancesRecouped > 0);
        // What has been recouped and what is left must add up to the advance, whatever the single
        // has earned.
        Assert.Equal(advance, deal.AdvancesRecouped + Attributes.recoupedAdvancesLeft);
        // No royalties reach the player while the advance is open, and a single doesn't count as
        // the album that is owed.
        Assert.Equal((0, 1), (deal.RoyaltiesEarned, deal.AlbumsLeft));

        // The only album ends the deal, and brings no other advance: the label has not got its money back.
        cash = Finances.advanceIncome;
        while (Attributes.recordLabel != "")
            player.PassWeeks();
        player.Save("deal-over");
        // The part of the advance that was never earned back is dropped with the contract.
        Assert.Equal((cash, 0, ""), (Finances.advanceIncome, Attributes.recoupedAdvancesLeft, Attributes.kType));
        // The songs stay with the old label after the deal: the eight of the album and "Rain".
        Assert.Equal(9,
            Read<int>("SELECT COUNT(*) FROM Songs WHERE Player = 1 AND Released = 1 AND ContractID = 1 AND RecordCompanyId = ? AND ownsMasters = 0", label));

        // Old records go on paying by the old terms, to the player alone, also under another label.
        ContractManager.MakeOffer(LabelRows.InCatalogue(Second)!.Recid);
        player.PassWeeks();
        advance = Sign(player, Second);
        Assert.Equal($"1 {Second}", Read<string>("SELECT COUNT(*) || ' ' || RecordLabel FROM Contracts WHERE Active = 1"));
        // Adds up one column per platform and region. COALESCE is needed since a single NULL would
        // make the whole sum NULL.
        var streams = string.Join(" + ", from platform in Market.Platforms from region in Regions.Codes select $"COALESCE({platform.Weekly}{region}, 0)");
        var income = Finances.streamingIncome;
        // Called on its own instead of passing a week, so that the difference in income comes from
        // this call alone.
        Releases.calculateRoyaltiesv3();
        // 0.08 is the stream royalty that was signed for; 100,000 streams would bring 100,000 *
        // 0.004 * 0.08 * 0.6 = 19.20.
        var due = Read<double>($"SELECT SUM(({streams}) * 0.004 * 0.08 * 0.6) FROM Songs WHERE Player = 1 AND Released = 1");
        // Otherwise an income of nothing would pass the next check, which allows a difference of
        // 1.
        Assert.True(due > 1);
        Assert.Equal(due, Finances.streamingIncome - income, 1.0);
        // The old songs' income must not pay off the new label's advance.
        Assert.Equal(advance, Attributes.recoupedAdvancesLeft);
        Assert.Empty(player.Errors);
    }

    /// <returns>The advance.</returns>
    private static int Sign(Player player, string label)
    {
        player.Press("View Offers");
        player.Press(label);
        var contract = KEL.Engine.Scene.First<ContractUI>()!;
        contract.KLength.Choice!.Selected = 0;
        contract.KType.Choice!.Selected = 0;
        player.Type("Advance per album", "$50,000");
        player.Type("Record royalty", "8%");
        player.Type("Stream royalty", "8%");
        // One album and no EPs, so that a single album fulfils the contract. These fields are
        // found by name and filled directly.
        foreach (var (figure, count) in new[] { ("albums", "1"), ("EPs", "0") })
            contract.Figures.Children.OfType<TermField>().First(term => term.Name == figure).Input!.Text = count;
        player.Save("deal-terms");
        player.Press("Sign");
        player.Sign();
        player.Press("Submit");
        player.Press("OK");
        // The 8% typed above are kept as the fraction 0.08.
        Assert.Equal((label, 0.08f, 0), (Attributes.recordLabel, ContractManager.playerContract.StreamRoyalties, ContractManager.playerContract.EPsLeft));
        return ContractManager.playerContract.RecordAdvance;
    }

    /// <param name="afterWeeks">Sooner than the label would have it, so that the road is short.</param>
    private static void Release(Player player, string format, string title, int afterWeeks, params string[] songs)
    {
        (UIMaster.menuLink, GameManager.preMenuVariable1) = ("Recording", format);
        // The popup is opened directly, with the menu and the format set beforehand in the shared
        // state above.
        UIMaster.ShowSongSelectionPopup();
        player.Rest();
        // Without a list of songs the title is itself the song: "Rain" is pressed alone, the album
        // presses its eight.
        foreach (var song in songs.DefaultIfEmpty(title))
            player.Press(song);
        player.Press("Confirm");
        // Only an album is given a title here; a single is found below under the name of its song.
        if (format == "Album")
            player.Type("Title", title);
        player.Press("Schedule the release");
        player.Press("OK");
        // Brings the release forward to 7 * afterWeeks + 4 days from today: 11 days for one week,
        // 32 for four.
        Db.Execute("UPDATE Discs SET ReleaseDateUNIX = ? WHERE Player = 1 AND Title = ?",
            GameCalendar.ToSeconds(GameCalendar.Today.AddDays(7 * afterWeeks + 4)), title);
        // News and popups may lie above home in any number, so they are answered and closed until
        // "Lifestyle" can be seen.
        while (!player.Sees("Lifestyle"))
        {
            KEL.Engine.Loop.Call(() => TurnNews.Answer());
            player.Strike(Key.Escape);
        }
    }

    private static T Read<T>(string sql, params object?[] values) => Db.ExecuteScalar<T>(sql, values)!;
}
