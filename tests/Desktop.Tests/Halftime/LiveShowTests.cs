namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

/// <summary>The halftime show as it is played, moment by moment.</summary>
public class LiveShowTests
{
    [AvaloniaTheory]
    [InlineData(1280, 800)]
    [InlineData(375, 812)]
    public void A_headliner_plays_the_show_to_its_end(int width, int height)
    {
        using var player = new Player(width, height);
        player.StartCareer();
        var preparation = Prepare("Paper Lanterns", "Window Seat", "The Long Way Home from the Harbour Lights", "Neon Tide", "Good Morning, Glass City");
        Rand.Seed(5);
        XamlManager.ShowLiveEvent(preparation, LiveEventViewModel.Halftime);
        var show = XamlManager.MainViewModel!.LiveEvent!;
        for (var beat = 1; beat <= 5; beat++)
        {
            for (var frame = 0; frame < (beat == 5 ? 21 : 17); frame++) player.Look();
            player.Save($"show-{width}-intro-{beat}");
            for (var frame = 0; frame < 13; frame++) player.Look();
        }
        player.WaitFor(() => show.IsMomentCardVisible, "the first moment");
        for (var act = 1; act <= 5; act++)
        {
            Settle();
            player.Save($"show-{width}-{act}-choice");
            player.Press(show.ActiveMomentCard!.Choices[act % 2].Text!);
            if (show.IsAnimationPreviewActive)
            {
                Settle();
                player.Save($"show-{width}-{act}-reaction");
            }
            player.WaitFor(() => show.IsActBeatVisible, "what came of it");
            Settle();
            player.Save($"show-{width}-{act}-result");
            player.Press("Continue");
        }
        Assert.True(show.IsPerformanceComplete);
        Settle();
        Thread.Sleep(2500);
        Settle();
        player.Save($"show-{width}-end");
        var grade = Db.ExecuteScalar<string>("SELECT ResultGrade FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'HeadlinerCompleted'");
        Assert.Equal(show.PerformanceGrade, grade);
        player.Press("Continue");
        Assert.Null(XamlManager.MainViewModel.LiveEvent);
        player.PlayUntilHome();
        Assert.Empty(player.Errors);

        void Settle()
        {
            PictureStore.Settle();
            player.Rest();
            PictureStore.Settle();
            player.Rest();
        }
    }

    /// <summary>A show that was agreed on, with these songs and one guest.</summary>
    private static int Prepare(params string[] songs)
    {
        Db.Execute("UPDATE bandmembers SET singing = 82, rapping = 60, dancing = 75, live = 80, chemistry = 70");
        Db.Execute("INSERT INTO DavevErizezuvFootballGameHistory (InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Role, ResponseStatus, Accepted) VALUES (1, 1, 6, 7, '', 'Headliner', 'Accept', 1)");
        Db.Execute("INSERT INTO DavevErizezuvFootballGamePreparation (HistoryID, InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Status) VALUES (last_insert_rowid(), 1, 1, 6, 7, '', 'LiveEvent')");
        var preparation = (int)Db.getLastInsertRowId();
        foreach (var (song, index) in songs.Select((song, index) => (song, index)))
        {
            Db.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, RecordedQuality, Recorded) VALUES (?, 1, ?, 'Pop', ?, ?, 1)", GameManager.bandName, song, 74 + index * 5, 74 + index * 5);
            DavevErizezuvFootballGameManager.TogglePreparationSetlistSong(preparation, (int)Db.getLastInsertRowId());
        }
        var guest = DavevErizezuvFootballGameManager.GetPreparationGuestOptions(preparation)[0];
        DavevErizezuvFootballGameManager.TogglePreparationGuest(preparation, guest.BandRowId, false);
        return preparation;
    }
}
