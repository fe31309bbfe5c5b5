/*
 * Plays through the two ways onto a festival's bill: an invitation that is negotiated, signed and
 * performed, and a request sent to a promoter. Invite prepares the first by moving an existing
 * edition to the end of the current week and offering the player its headline slot; the second
 * sets fame, level, genre and a manager directly. The tests then press buttons, save pictures by
 * window size, and finish by checking that no errors were met. The first also reads its edition
 * back from the database, using the id that Invite returned.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>The player signs an invitation, plays the festival and reads how it went, by pressing buttons.</summary>
public class FestivalWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "", 5)]
    [InlineData(1280, 800, "-wide", 1)]
    public void From_the_invitation_to_the_result(double width, double height, string size, int weather)
    {
        using var player = Player.AtHome(width, height);
        // A soloist's evening looks different from a band's.
        if (width > 1000)
            Given.Band();
        Given.Single("Old Umbrella");
        // Assigned inside the lambda below and kept to the end, where the same edition is looked
        // up again.
        var edition = 0;
        Loop.Call(() => edition = Invite("Saltmarsh Sound Festival", weather));
        player.Press("World");
        player.Press("Festivals");
        player.Save("festivals" + size);
        player.Press("Your festivals");
        // Taken before anything is played, to set beside the picture of the same page at the end.
        player.Save("festival-profile-empty" + size);
        player.Press("Back");
        player.Press("Saltmarsh Sound Festival");
        player.Save("festival" + size);
        player.Press("Back");
        player.Press("Back");
        player.Press("Home");
        player.Press("Plan your week");
        player.Save("festival-invitation" + size);
        player.Press("Saltmarsh Sound Festival");
        player.Save("festival-contract" + size);
        // It may come up by itself, among messages that Enter closes.
        player.Strike(Key.Enter);
        player.Press("Negotiate");
        player.Type("Your counter-offer", "$40,000");
        player.Save("festival-negotiation" + size);
        player.Press("Send");
        // The counter-offer uses up one of three attempts, and this text shows that the promoter
        // has answered it; only then is Accept pressed.
        player.WaitFor(() => player.Sees("1/3 attempts used"), "the promoter's answer");
        player.Save("festival-answer" + size);
        player.Press("Accept");
        player.Save("festival-signed" + size);
        player.Press("Practice");
        player.PlayUntil("It's Festival Day!");
        player.Save("festival-day" + size);
        player.Press("I'm so excited! This is going to be amazing!");
        player.Save("festival-ready" + size);
        player.Press("Next");
        var day = (FestivalEventSequenceViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        // The first value above zero has to be 3, so the wait catches the countdown at its start
        // and the next check would notice one that began elsewhere.
        player.WaitFor(() => day.CountdownValue > 0, "the countdown");
        Assert.Equal(3, day.CountdownValue);
        player.Save("festival-countdown" + size);
        player.WaitFor(() => player.Sees("Payment"), "the result");
        player.WaitForAll();
        player.Save("festival-result" + size);
        player.Press("Continue");
        player.PlayUntilHome();
        player.Press("World");
        player.Press("Festivals");
        player.Press("Your festivals");
        player.Save("festival-profile" + size);
        player.Press("Saltmarsh Sound Festival");
        player.Save("festival-past" + size);
        // Read afresh from the database, so it proves that the festival was recorded as played and
        // not only shown so.
        Assert.True(FestivalDatabaseHelper.GetFestivalInstanceById(edition)!.IsCompleted);
        Assert.Empty(player.Errors);
    }

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void From_a_request_to_the_bill(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        Given.Single("Old Umbrella");
        // Popularity, a hired manager, level and genre are all in place before the festival pages
        // are opened, so the request is made by an established folk act.
        Loop.Call(() =>
        {
            Db.Execute("UPDATE bandmembers SET USAPop = 100; INSERT INTO Managers (FirstName, LastName, Gender, Level, CutPercentage, isHired) VALUES ('Nell', 'Ashby', 'Female', 3, 10, 1)");
            (LevelsManager.LevelValue, Attributes.genre) = (8, "Folk");
        });
        player.Press("World");
        player.Press("Festivals");
        player.Press("Mosquito Porch Sessions");
        player.Save("festival-unannounced" + size);
        player.Press("Contact Promoter");
        player.Press("Night Sundown");
        player.Save("festival-slots" + size);
        player.Press("Send request");
        player.Press("Accept");
        player.WaitFor(() => player.Sees("ALREADY BOOKED"), "the name on the poster");
        // The toast would otherwise still lie over the booked bill in the picture.
        player.WaitFor(() => !player.Sees("Contract accepted"), "the toast to go");
        player.Save("festival-booked" + size);
        Assert.Empty(player.Errors);
    }

    /// <summary>A festival at the end of this week: its bill is full, but for the headline that is offered to the player.</summary>
    private static int Invite(string name, int weather)
    {
        // Find gives null for an unknown name and the exclamation mark only quiets the compiler,
        // so a misspelt festival fails on the next line.
        var festival = FestivalDatabaseHelper.GetActiveFestivals().Find(festival => festival.FestivalName == name)!;
        var id = FestivalDatabaseHelper.GetFestivalInstanceByFestivalIdAndYear(festival.FestivalID, 1)!.InstanceID;
        // Four days on is a Friday when today is a Monday. The announcement, 60 days before that,
        // then lies 56 days in the past, and the festival ends on the Sunday.
        var friday = GameCalendar.Today.AddDays(4);
        Db.Execute("UPDATE FestivalInstances SET WeatherCondition = ?, AnnouncementDate = ?, StartDate = ?, EndDate = ? WHERE InstanceID = ?",
            weather, $"{friday.AddDays(-60):yyyy-MM-dd}", $"{friday:yyyy-MM-dd}", $"{friday.AddDays(2):yyyy-MM-dd}", id);
        // Read again after the update, so that the calls below work with the new dates and
        // weather.
        var edition = FestivalDatabaseHelper.GetFestivalInstanceById(id)!;
        // The order matters: the player's offer for the headline stands before the other slots are
        // filled. First throws if the festival has no headline slot.
        FestivalManager.CreatePlayerInvite(edition, festival,
            FestivalDatabaseHelper.GetFestivalLineupSlots(festival.FestivalID).First(slot => slot.IsHeadliner));
        FestivalManager.ProcessGradualSlotFillingForInstance(edition);
        return id;
    }
}
