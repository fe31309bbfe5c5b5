/*
 * Maps the event type that a task counts to a button text and the screen where the player can go
 * on. For looks the type up: a known one gives its text, with the action withheld while the game
 * is loading, and a null or unknown one gives "Go to screen" with no action. Callers must
 * therefore expect a text without an action.
 */
namespace KEL;

/// <summary>Where a task can be worked on, by what it counts.</summary>
internal static class ChallengeTaskActions
{
    /// <summary>
    /// Keys must match the event type exactly, case included. Several may share a screen, as the
    /// two tour events do. A key entered twice would silently keep the later entry, since the
    /// initializer assigns by index.
    /// </summary>
    private static readonly Dictionary<string, (string Text, Action Open)> table = new()
    {
        ["SONG_RELEASED"] = ("Go to Studio", XamlManager.NavigateToActivities),
        ["STREAMS_UPDATED"] = ("View Releases", UIMaster.ShowReleasesModal),
        ["WEEKLY_CHART_FINALIZED"] = ("View Charts", XamlManager.NavigateToZeroRiziCharts),
        ["TOUR_COMPLETED"] = ("View Tours", UIMaster.ShowTourHistory),
        ["TOUR_SHOW_COMPLETED"] = ("View Tours", UIMaster.ShowTourHistory),
        ["FESTIVAL_PERFORMANCE_COMPLETED"] = ("View Festivals", XamlManager.NavigateToZovoRidiraHome),
        ["CAREER_LEVEL_INCREASED"] = ("View Career", UIMaster.ShowLevelsUI),
        ["FOLLOWER_MILESTONE"] = ("View Profile", XamlManager.NavigateToVedizaHome),
        ["VEDIZA_POST_CREATED"] = ("Open Vediza", XamlManager.NavigateToVedizaHome),
        ["MARKETPLACE_SONG_SOLD"] = ("Marketplace", XamlManager.NavigateToMarketplace),
        ["RECORD_LABEL_CONTRACT_SIGNED"] = ("View Contracts", UIMaster.ShowRecordLabels),
        ["SONGWRITER_CAMP_ATTENDED"] = ("View Camps", XamlManager.NavigateToSongwritingCamps),
        ["MERCHANDISE_SOLD"] = ("View Merch", UIMaster.ShowShop),
        ["COLLABORATION_COMPLETED"] = ("Collaborate", XamlManager.NavigateToRelationships),
        ["MUSIC_VIDEO_CREATED"] = ("Create Video", UIMaster.ShowDuvAvoziModal),
        ["AWARD_WON"] = ("View Awards", UIMaster.ShowAwardshowsModal),
    };

    /// <returns>The button's text, and what it opens; nothing while the days pass, when the player can't act.</returns>
    public static (string Text, Action? Open) For(string? eventType) => eventType is not null && table.TryGetValue(eventType, out var action)
        ? (action.Text, GameManager.currentState == GameManager.State.Loading ? null : action.Open) : ("Go to screen", null);
}
