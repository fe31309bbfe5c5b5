/*
 * Turns days of writing and finished sessions into news, events and songs. WritingDay adds a
 * random amount each day until an idea is ripe, RecordingResult picks the outcome by the session's
 * kind, and VideoResult ends a shoot. Writing progress lives in GameManager and not in the item,
 * so what is left over counts for the next one.
 */
namespace KEL;

/// <summary>Days of writing, recording and filming.</summary>
public partial class Item
{
    /// <summary>A song idea asks for its song as soon as it is ripe.</summary>
    internal void WritingDay()
    {
        GameManager.writingTrigger += Rand.Real(0, 60);
        // A day adds at most 60, so from 0 an idea takes two days or more. The surplus is dropped:
        // 55 + 50 = 105 starts again at 0.
        if (GameManager.writingTrigger >= 100)
        {
            GameManager.writingTrigger = 0;
            Running.HadIdea = true;
            TellResult(isInput: true);
        }
        else if (LoopCount + 1 == DaysToIncrease && !Running.HadIdea)
        {
            TurnNews.TellLine("pen", "None of your ideas became a song. Under Profile, Songs, you can write one at any time.", NewsWeight.Lasting);
        }
    }

    internal void RecordingResult()
    {
        // Albums and EPs raise this event and then also reach the default case below, as a missing
        // session does.
        if (Session?.Kind is "Album" or "EP")
            GameEventsManager.TempEventCheck("newRelease", new PlaceholderContext());
        switch (Session?.Kind)
        {
            case "Single" or "General Recording": TurnNews.Tell("New Record"); break;
            case "Remix": TurnNews.Tell("New Remix"); break;
            case "Remaster": TurnNews.Tell("New Remaster"); break;
            case RecordingSession.CollaborateOnWrittenSongs:
                PlayerActions.AddSong();
                TurnNews.Tell("New Collaboration");
                break;
            case "Demo":
                DemoManager.GetDemoQuality(Session.Quality);
                TurnNews.Tell("New Demo");
                break;
            default: TellResult(isInput: true); break;
        }
    }

    internal static void VideoResult()
    {
        // Comes first, so filming ends even when there is no video to tell of and the method
        // returns early.
        GameManager.RemoveFlag("isFilmingVideo");
        if (PlayerActions.AddMusicVideo() is not { Length: > 0 } single)
            return;
        TurnNews.TellLine("video", $"Your video for \"{single}\" is finished. It comes out on {VideoShoot.NextVideo():MMMM d}.");
        var video = new PlaceholderContext();
        video.SetValue("Single", $"\"{single}\"");
        GameEventsManager.TempEventCheck("newVideo", video);
    }
}
