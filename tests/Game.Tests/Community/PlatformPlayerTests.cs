namespace KEL.Tests;

/// <summary>What plays, is liked and reported while the player browses.</summary>
public sealed class PlatformPlayerTests : PlatformTest
{
    private readonly ZorezOruziViewModel screen;

    public PlatformPlayerTests()
    {
        ZorezOruziViewModel? opened = null;
        Loop.Call(() => opened = new(null));
        screen = opened!;
        Until(() => !screen.IsBusy);
    }

    public override void Dispose()
    {
        screen.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_card_plays_where_it_is_listed_and_all_cards_of_the_track_show_it()
    {
        Open("fan-favorites");
        var card = screen.DiscoverySectionTracks[0];
        Do(card.PlayCommand);
        Until(() => card.IsPlaying && screen is { ShowMiniPlayer: true, CanToggleMiniPlayer: true });
        Assert.Equal((card.Title, card.Track!.artist!.display_name), (screen.MiniTitle, screen.MiniSubtitle));
        Assert.Single(screen.DiscoverySectionTracks, other => other.IsSelected);
        Do(card.PlayCommand);
        Until(() => card is { IsSelected: true, IsPlaying: false });
        Assert.Equal("Play", screen.MiniPlayLabel);

        Until(() => screen.MiniLikeCard is { CanLike: true });
        Assert.True(card.CanLike);
        Do(screen.MiniLikeCard!.LikeCommand);
        Until(() => card.HeartColor == "#FF6500"
            && screen.DiscoverySections[3].Favorites.Any(other => other.TrackId == card.TrackId && other.HeartColor == card.HeartColor));
        Assert.True(People.Likes(Uid, Platform.Tracks.Single(track => track.track_id == card.TrackId)));
        Until(() => screen.DiscoverySectionTracks.All(other => other.CanLike));

        Do(screen.MiniDetailsCommand);
        Until(() => screen is { IsTrack: true, TrackDetail.Selected: true });
        Assert.False(screen.ShowMiniPlayer);
    }

    [Fact]
    public void A_track_is_reported_once_and_one_that_is_gone_leaves_all_lists()
    {
        Open("fan-favorites");
        var card = screen.DiscoverySectionTracks[0];
        Do(card.ReportCommand);
        Assert.Equal((true, card.Title), (screen.IsReportVisible, screen.ReportTitle));
        Loop.Call(() => screen.SubmitReportCommand.Execute("Spam"));
        using (Server.Fail("POST /zorezoruzi/tracks/{id}/reports", 503))
        {
            Loop.Call(() => screen.SubmitReportCommand.Execute("spam"));
            Until(() => screen.CanReport);
        }
        Loop.Call(() => screen.SubmitReportCommand.Execute("spam"));
        Until(() => !screen.IsReportVisible);
        Assert.Equal("Report submitted.", screen.Message);
        Assert.Equal([(card.TrackId, "spam")], People.Reports);

        Platform.Remove(Platform.Tracks.Single(track => track.track_id == card.TrackId));
        Do(card.PlayCommand);
        Until(() => screen.Message == "This recording isn’t available. Refresh ZorezOruzi.");
        Assert.DoesNotContain(screen.DiscoverySectionTracks, other => other.TrackId == card.TrackId);
    }

    private void Open(string section)
    {
        Do(screen.DiscoverySections.Single(row => row.Id == section).SeeAllCommand);
        Until(() => !screen.IsBusy);
    }

    private static void Do(System.Windows.Input.ICommand? command) => Loop.Call(() => command!.Execute(null));

    private static void Until(Func<bool> done) => Assert.True(Loop.RunUntil(done, sleep: 1, frames: 2000));
}
