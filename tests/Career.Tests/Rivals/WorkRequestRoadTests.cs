/*
 * Follows a request from another act through its card, its acceptance and what comes of it. One
 * test sells a song and checks the fee, the release under the act's name and the songwriter's
 * popularity; the other joins a production team and looks it up among the contacts. Both first set
 * a career flag through OutcomesManager and then get their invitation from WorkRequestManager.
 * PassWeeksUntil lets weeks go by until the awaited state is there.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class WorkRequestRoadTests
{
    /// <summary>From the card on the hub to the charts, and what it does for the writer.</summary>
    [AvaloniaFact]
    public void A_song_for_another_act_is_paid_once_and_comes_out_under_its_name()
    {
        using var player = Player.AtHome();
        OutcomesManager.ApplyEffect(new EffectData { effectType = "newFlag", textValue = "careerTransitionTripleThreat", outcomeContext = new Outcome() });
        var act = Db.ExecuteScalar<string>("SELECT name FROM bands WHERE genre = 'Rock' AND performer = 1 ORDER BY talent DESC LIMIT 1")!;
        // With a SuccessChance of 100 the outcome must speak of a single and not of the demo. The
        // invitation is made directly, without waiting for the end of a week.
        WorkRequestManager.CreateWorkRequestInvite(new WorkRequestData
        {
            RequesterName = act, RequesterGenre = "Rock", Fee = 12_500, SuccessChance = 100, SuccessReleaseType = "single", FailureReleaseType = "demo",
            InputMode = WorkRequestInputMode.SubjectAndTitleInput
        });

        player.Press("Plan your week");
        player.Save("request-1-hub");
        player.Press("Songwriting Request");
        player.Save("request-2-card");

        // Who only looked finds it where it was.
        player.Press("Not now");
        player.Press("Songwriting Request");
        player.Press("Accept the writing request");
        player.Type("Title", "Night Ferry");
        player.Save("request-3-title");
        // Read just before accepting, so the difference afterwards is the fee alone.
        var cash = Attributes.money;
        player.Press("Accept");
        player.WaitFor(() => player.Sees("plans to release it as a new single"), "the outcome");
        player.Save("request-4-done");
        Assert.Equal(cash + 12_500, Attributes.money);
        Assert.Equal(12_500, GameManager.Career.moneyAhead["Songs for others"]);
        player.Press("Continue");
        Assert.False(player.Sees("Songwriting Request"));
        player.Press("Back");

        var song = Db.QueryFirstRecord<Songs>("SELECT SongID, Band, Player, PlayerWritten FROM Songs WHERE Song = 'Night Ferry'")!;
        // Band names the other act while Player and PlayerWritten are both true: the song comes
        // out as the act's and still counts as the player's work.
        Assert.Equal((act, true, true), (song.Band, song.Player, song.PlayerWritten));
        Db.Execute("DELETE FROM GameEvents");
        // Starting values for two comparisons: the weeks until the release, and the popularity
        // before the review.
        var (week, before) = (GameManager.weekTotal, Attributes.CareerPopularity("Songwriter", "USA"));
        PassWeeksUntil(player, () => Db.ExecuteScalar<bool>("SELECT Released FROM Discs WHERE Title = 'Night Ferry' AND Artist = ?", act));
        Assert.InRange(GameManager.weekTotal - week, 1, 4);

        // The writer of a single is known two weeks later, and only once.
        Assert.Equal(before, Attributes.CareerPopularity("Songwriter", "USA"));
        PassWeeksUntil(player, () => Db.ExecuteScalar<bool>("SELECT Processed FROM WorkRequestPerformanceReviews"));
        Assert.True(Db.ExecuteScalar<long>("SELECT TotalStreamsUSA FROM Songs WHERE SongID = ?", song.SongID) > 0);
        var known = Attributes.CareerPopularity("Songwriter", "USA");
        Assert.InRange(known, before + 0.1f, before + 8);
        // At least one more week has to pass after the review, so that a second raise would show
        // up as a difference.
        var reviewed = GameManager.weekTotal;
        PassWeeksUntil(player, () => GameManager.weekTotal > reviewed);
        Assert.Equal(known, Attributes.CareerPopularity("Songwriter", "USA"));
        player.Press("World");
        player.Press("Artists");
        player.Press(act);
        player.Press("Discography");
        player.Press("Night Ferry");
        player.Save("request-5-record");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void A_known_producer_is_taken_into_a_team()
    {
        using var player = Player.AtHome();
        OutcomesManager.ApplyEffect(new EffectData { effectType = "newFlag", textValue = "careerTransitionProducer", outcomeContext = new Outcome() });
        ProducerLevelsManager.instance.LevelValue = 3;
        // Null as long as no work request with IsTeamRequest set is stored, which is what the loop
        // below goes by.
        string? Act() => Db.ExecuteScalar<string>("SELECT String1 FROM Invites WHERE InviteType = 'Work Request' AND json_extract(String2, '$.IsTeamRequest')");
        // The test doesn't fix what the end of a week brings, so it is run again until a team
        // request turns up. Clearing the table first leaves no invitations of earlier rounds on
        // the hub.
        while (Act() is null)
        {
            Db.Execute("DELETE FROM Invites");
            WorkRequestManager.RunEndOfWeekWorkRequests();
        }

        player.Press("Plan your week");
        player.Press("Production Team Request");
        player.Press("Join the production team");
        // The request may ask for a title first or be settled at once, so this step is taken only
        // when it is offered.
        if (player.IsOffered("Accept"))
        {
            player.Type("Title", "Glass Elevator");
            player.Press("Accept");
        }
        player.Press("Continue");
        player.Press("Back");
        player.Press("Profile");
        player.Press("Contacts");
        player.Press("Producers");
        player.Press("Teams");
        player.Press("Teams You're On");
        player.Save("request-team");
        Assert.True(player.Sees(Act() + " Production Team"));
        // The team belongs under its own tab and must not turn up among the producers to choose
        // for a session.
        Assert.DoesNotContain(SessionChoice.LoadProducers(), producer => producer.Name.Contains("Production Team"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Asks before each week, so a state that already holds costs no time. After ten weeks at most
    /// it asks once more and fails the test if the state hasn't come.
    /// </summary>
    private static void PassWeeksUntil(Player player, Func<bool> until)
    {
        for (var week = 0; week < 10 && !until(); week++)
            player.PassWeeks();
        Assert.True(until());
    }
}
