/*
 * Checks what record labels tell the player: their directory and profiles, the goals and house
 * rules of the own label, its answer to a release and the sale of masters. The screens are reached
 * by pressing, but signing, goals and release approvals are brought about directly, through
 * managers and table rows, and then shown. Such calls go through Loop.Call, followed by Rest
 * before the screen is looked at. The labels' character in recordlabels decides which rules
 * appear, so it is set before the contract is signed.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;

namespace KEL.Desktop.Tests;

public class LabelTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void Labels_are_looked_up_and_the_own_one_speaks_its_mind(double width, double height, string suffix)
    {
        using var player = Player.AtHome(width, height);
        Given.Fame(70);
        Db.Execute("UPDATE recordlabels SET WorkEthic = 'Lazy', Artistic = 'Indie', Budget = 'Frugal', Professionalism = 'Petty', Management = 'Controlling'");
        ContractManager.MakeOffer(LabelRows.InCatalogue("Harbor & Pine")!.Recid);
        player.Press("World");
        player.Press("Themes");
        player.Save("themes" + suffix);
        player.Press("Back");
        player.Press("Record Labels");
        player.Save("label-directory" + suffix);
        // The profile starts out hidden; "Find out" and "Yes" uncover it for the second picture.
        var first = KEL.Engine.Scene.First<RecordLabelsUI>()!.recordLabelsAdapter.Data[0];
        player.Press(first.recordCompanyName);
        player.Save("label-profile-hidden" + suffix);
        player.Press("Find out");
        player.Press("Yes");
        player.Save("label-profile" + suffix);
        player.Press("Back");
        // Whoever wants to hear something of the player says where that is made.
        Given.Song("Weather Vane", isRecorded: false);
        // The screen is fetched again, and the label chosen is one that is listening, since only
        // there the way to a demo is looked for.
        player.Press(KEL.Engine.Scene.First<RecordLabelsUI>()!.recordLabelsAdapter.Data.First(label => label.IsListening).recordCompanyName);
        player.Save("label-profile-demo" + suffix);
        player.Press("Record a demo");
        player.Save("label-demo" + suffix);
        player.Press("Back");
        player.Press("Back");
        // The third Back leaves the directory too, so that the next press opens it afresh.
        player.Press("Back");
        player.Press("Record Labels");

        var label = LabelRows.InCatalogue(first.recordCompanyId)!;
        KEL.Engine.Loop.Call(() =>
        {
            // Signed without haggling. It has to come first, as the mandates and goals below
            // belong to a contract.
            ContractManager.Sign(label,
                new PlayerContract { RecordLabel = label.Label, KType = "Standard Deal", ContractLength = "Option Periods", Albums = 2, AlbumsLeft = 2 }, 65);
            GoalsManager.CheckMandate("FrugalRecord", 60_000);
            GoalsManager.CheckMandate("FrugalFilm", 100);
            // Any short-term goal will do; the first row found is marked, so that the goals page
            // has a completed one.
            GoalsManager.MarkGoalAsCompleted(Db.ExecuteScalar<string>("SELECT Tag FROM AssignedGoals WHERE GoalType = 'Short Term'")!);
            // The contract was made past the screens, so the header has to be told.
            UIMaster.updateHeaderUI();
        });
        player.Rest();
        player.Save("label-directory-signed" + suffix);
        // A visit for which no label is named goes to the player's own.
        Assert.Equal(label.Label, new LabelVisit().Label);
        player.Press("Your label");
        player.Save("label-signed" + suffix);
        player.Press("What you did");
        player.Save("label-signed-actions" + suffix);
        player.Press("Contract details");
        player.Save("label-contract" + suffix);
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Press("Goals");
        player.Save("label-goals" + suffix);
        player.Press("Help");
        player.Press("OK");
        player.Press("Back");
        player.Press("Home");
        player.Save("label-home" + suffix);

        // The high ids keep these rows apart from those of the game and tie song, disc and
        // approval together.
        Db.Execute("INSERT INTO Songs (SongID, Band, Player, Song, Genre, RecordedQuality, Recorded, RecordCompanyId, ownsMasters) VALUES (900001, ?, 1, 'Weather Report', 'Pop', 42.5, 1, ?, 0)",
            GameManager.bandName, label.Recid);
        // Two discs without masters: the unreleased single is for the refusal, the released album
        // is bought back at the end.
        Db.Execute("INSERT INTO Discs (DiscID, Title, DiscFormat, Artist, Player, Released, Quality, tracks, RecordCompanyId, ownsMasters) VALUES (900001, 'Weather Report', 'Single', ?, 1, 0, 42, 1, ?, 0), (900002, 'Old Umbrella', 'Album', ?, 1, 1, 72, 11, ?, 0)",
            GameManager.bandName, label.Recid, GameManager.bandName, label.Recid);
        // ApprovalStatus 0 is the refusal; the test below uses 1 for a release that is allowed.
        Db.Execute("INSERT INTO songsdiscs (SongID, DiscID) VALUES (900001, 900001); INSERT INTO releaseapprovals (RecID, DiscID, ApprovalStatus, PlayerNotified, RecordLabelID) VALUES (900001, 900001, 0, 1, ?)", label.Recid);
        KEL.Engine.Loop.Call(() => UIMaster.ShowReleaseApproval("900001"));
        player.Rest();
        player.Save("label-refusal" + suffix);
        // Enter, which has closed the week's messages, would take the reason away unread.
        player.Strike(Key.Enter);
        // Still there to be pressed, so Enter has not closed the refusal.
        player.Press("Continue");
        // Once the refusal has been read, the disc is gone from the table.
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE DiscID = 900001"));

        KEL.Engine.Loop.Call(() => ContractManager.EndCurrentContract());
        player.Rest();
        Attributes.money = 2_000_000_000;
        // All labels were petty until now; this has to change before the page with the rights is
        // opened.
        Db.Execute("UPDATE recordlabels SET Professionalism = 'Professional'");
        // The contract is over, but the old label still holds the album, so its rights are asked
        // for by name.
        KEL.Engine.Loop.Call(() => UIMaster.ShowCatalogueRights(label.Label));
        player.Rest();
        player.Press("Old Umbrella");
        player.Save("label-masters" + suffix);
        player.Press("Buy the songs back");
        player.Press("Yes");
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT ownsMasters FROM Discs WHERE DiscID = 900002"));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void House_rules_are_named_where_one_would_break_them()
    {
        using var player = Player.AtHome(1280, 800);
        Given.Fame(70);
        Attributes.money = 500_000;
        Given.Song("Every Umbrella in Town Is Broken", 41);
        Given.Song("Cheap Seats", isRecorded: false);
        // Five weekly updates fill the marketplace, so that there is a listing to be opened
        // further down.
        for (var week = 0; week < 5; week++)
            MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
        // Set before signing, since the warnings below follow from this character: "Frugal" and
        // the others for the whole table.
        Db.Execute("UPDATE recordlabels SET WorkEthic = 'Hardworking', Artistic = 'Indie', Budget = 'Frugal', Professionalism = 'Professional', Management = 'Controlling'");
        var label = LabelRows.InCatalogue("Harbor & Pine")!;
        KEL.Engine.Loop.Call(() => ContractManager.Sign(label,
            new PlayerContract { RecordLabel = label.Label, KType = "Standard Deal", ContractLength = "Option Periods", Albums = 2, AlbumsLeft = 2 }, 65));
        player.Rest();
        player.Press("Plan your week");
        player.Save("rules-week");
        // The warning must stand on the list of activities and again on the page of the tour
        // itself.
        Assert.True(player.Sees("Your label won't like it"));
        player.Press("Go on Tour");
        player.Save("rules-tour");
        Assert.True(player.Sees("Your label won't like it"));
        player.Press("Back");
        player.Press("Write Songs");
        player.Press("Buy Songs");
        player.Press("Song Marketplace");
        // Takes the title of the newest active listing, the one with the highest ListingID,
        // because the songs on offer aren't known beforehand.
        player.Press(Db.ExecuteScalar<string>(
            "SELECT m.Title FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.Status = 'Active' ORDER BY l.ListingID DESC LIMIT 1")!);
        player.Save("rules-song");
        Assert.True(player.Sees("Buy no songs."));

        KEL.Engine.Loop.Call(XamlManager.ShowReleaseWizardPopup);
        player.Rest();
        player.Save("rules-release");
        Assert.True(player.Sees("Release nothing with a quality below 42."));
        player.Press("Back");

        // The label lets out what its house rules call weak, and says so.
        Db.Execute("INSERT INTO Discs (DiscID, Title, DiscFormat, Artist, Player, Released, Quality, tracks, RecordCompanyId) VALUES (900001, 'Weather Report', 'Single', ?, 1, 0, 41, 1, ?)",
            GameManager.bandName, label.Recid);
        // Approved with status 1, although the disc's quality of 41 is one below the 42 that the
        // rule asks for.
        Db.Execute("INSERT INTO releaseapprovals (RecID, DiscID, ApprovalStatus, PlayerNotified, RecordLabelID) VALUES (900001, 900001, 1, 1, ?)", label.Recid);
        KEL.Engine.Loop.Call(() => UIMaster.ShowReleaseApproval("900001"));
        player.Rest();
        player.Save("rules-approved");
        Assert.True(player.Sees("Release nothing with a quality below 42."));
        player.Press("Wonderful");

        Db.Execute("UPDATE recordlabels SET Budget = 'Lavish'");
        KEL.Engine.Loop.Call(() =>
        {
            // Changing the budget in the table doesn't change the mandates by itself; they have to
            // be made again for the lavish label.
            GoalsManager.CreateMandates();
            (ContractManager.playerContract.ContractLength, ContractManager.playerContract.FixedTermLeft) = ("Fixed Term", 3);
            // Opened after the contract has been turned into a fixed term with 3 left, which is
            // what the sentence about the recordings needs.
            XamlManager.ShowRecordingPopup();
        });
        player.Rest();
        player.Press("Book the studio");
        player.Save("rules-session");
        // The lavish label has turned the rule around: now it is spending too little that breaks
        // it.
        Assert.True(player.Sees("Never record for less than"));
        Assert.True(player.Sees("The label keeps whatever you've recorded"));
        Assert.Empty(player.Errors);
    }
}
