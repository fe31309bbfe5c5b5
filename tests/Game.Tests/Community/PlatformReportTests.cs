/*
 * Checks how a listener reports a track from an artist's page. The constructor opens the screen
 * and an artist with releases, so each test starts with cards whose ReportCommand can be used.
 * Server.Received shows which reports were really sent.
 */
namespace KEL.Tests;

public sealed class PlatformReportTests : PlatformTest
{
    private const string Reports = "POST /zorezoruzi/tracks/{id}/reports";

    private readonly ZorezOruziViewModel screen;

    public PlatformReportTests()
    {
        ZorezOruziViewModel? opened = null;
        Loop.Call(() => opened = new(null));
        screen = opened!;
        // The screen has to finish its own first load before an artist is opened on it.
        Wait(() => !screen.IsBusy);
        Loop.Call(() => screen.OpenArtist(Platform.Tracks[0].artist!.artist_id));
        Wait(() => screen.PublicArtistCatalog is { Releases.Count: > 0 });
    }

    public override void Dispose()
    {
        screen.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_report_is_sent_with_a_known_reason_and_stays_open_until_it_is_accepted()
    {
        var card = screen.PublicArtistCatalog!.Releases[0];
        card.ReportCommand!.Execute(null);
        // Reasons are matched by case: "Spam" sends nothing, while "spam" in Submit does.
        screen.SubmitReportCommand.Execute("Spam");
        Assert.Empty(Server.Received(Reports));
        using (Server.Fail(Reports, 503))
            Submit();
        Assert.Equal((true, card.Title), (screen.CanReport, screen.ReportTitle));
        Submit();
        Assert.Equal((false, "Report submitted."), (screen.IsReportVisible, screen.Message));
        // Two requests are expected, the failed one and the accepted one. Splitting
        // ".../tracks/{id}/reports" at the slashes puts the track id second from the end.
        Assert.Equal([card.TrackId, card.TrackId], Server.Received(Reports).Select(request => request.Address.Split('/')[^2]));
    }

    [Fact]
    public void An_answer_to_a_report_that_was_given_up_changes_nothing()
    {
        var cards = screen.PublicArtistCatalog!.Releases;
        cards[0].ReportCommand!.Execute(null);
        using var late = Server.Trouble(Reports, TroubleKind.Late, times: 1);
        Loop.Call(() => screen.SubmitReportCommand.Execute("other"));
        // The report must have reached the server before it is closed, otherwise there would be no
        // late answer to ignore.
        Wait(() => late.Seen == 1);
        screen.CloseReportCommand.Execute();
        cards[1].ReportCommand!.Execute(null);
        late.Release();
        Frames(20);
        Assert.Equal(cards[1].Title, screen.ReportTitle);
    }

    private void Submit()
    {
        Loop.Call(() => screen.SubmitReportCommand.Execute("spam"));
        Wait(() => screen.CanReport || !screen.IsReportVisible);
    }

    private static void Wait(Func<bool> isDone) => Assert.True(Loop.RunUntil(isDone, sleep: 1, frames: 3000));
}
