/*
 * Empties eventList from the front and holds the caller until each entry has been dealt with.
 * EventCheck hands an entry to Show, which plays its story or prepares its text and lets Open
 * choose the screen. Answered wraps each opening and waits for the player, with
 * UIMaster.buttonPressed as the shared signal. Whatever then stands in UIMaster.subEventDetails is
 * shown as a follow-up before the next entry.
 */
using System.Collections;

namespace KEL;

/// <summary>Shows what the day brought, one entry at a time, each until the player has closed it.</summary>
public partial class Item
{
    public IEnumerator EventCheck()
    {
        Log.Info("EventCheck");
        // Entries may be added while others are shown, also by their answers.
        while (eventList.Count > 0)
        {
            // The entry leaves the list before it is shown, so one that throws is logged and
            // passed over instead of coming up again.
            currentEvent = eventList[0];
            eventList.RemoveAt(0);
            yield return Wait.Try(Show(currentEvent), e => Log.Error("[Turn] An event could not be shown: " + e));
        }
    }

    private static IEnumerator Show(EventDetails entry)
    {
        Log.Info($"EventCheck: {entry.eventTitle} {entry.eventCategory} {entry.requiresInput}");
        if (entry.gameEvent is { } story)
        {
            yield return Answered(() => GameEventsManager.PlayEvent(story, entry.priorContext));
            yield break;
        }
        // Dropped without a screen once the player has a label, even if the entry was queued
        // before that.
        if (entry.eventCategory == "Record Label" && Attributes.recordLabel != "") yield break;
        entry.eventText = GameManager.dynamicTextCheck(entry.eventText ?? "");
        yield return Wait.Seconds(0.5f);
        yield return Answered(() => Open(entry));
        if (entry is { requiresInput: true, eventCategory: "New Song" }) yield return Wait.Seconds(1);
        if (UIMaster.subEventDetails is { eventText.Length: > 0 } followUp)
            yield return Answered(() => UIMaster.ShowPopupNoPause(followUp.eventTitle ?? "", GameManager.dynamicTextCheck(followUp.eventText)));
        UIMaster.subEventDetails = null;
        yield return Wait.Seconds(0.5f);
    }

    private static void Open(EventDetails entry)
    {
        var (title, text) = (entry.eventTitle ?? "", entry.eventText ?? "");
        var session = GameManager._Item?.Session;
        // Without requiresInput the switch gets null and lands in default: a "New Song" entry is
        // then a plain message.
        switch (entry.requiresInput ? entry.eventCategory : null)
        {
            case "Random Event" or "Record Label":
                GameManager.subid = entry.subId ?? "";
                GameManager.parentTag = entry.parentTag ?? "";
                GameManager.parentId = entry.parentId ?? "";
                UIMaster.ShowPopupTwoButtons(title, text);
                break;
            case "New Song": UIMaster.ShowNewSongWritten(title, text); break;
            case "New Record":
                // A session whose kind is in ReleaseOrder.Types adds no songs here; any other
                // kind, or no session, adds them before the mixer opens.
                if (session is not null && ReleaseOrder.Types.Contains(session.Kind))
                {
                    Log.Info("[Item] Recording complete, part of release - showing release popup");
                    UIMaster.ShowPopupRelease(ReleaseOrder.Of(session));
                    break;
                }
                Log.Info("[Item] Recording complete, standalone - processing songs and showing recording mixer");
                PlayerActions.AddSong();
                XamlManager.ShowRecordingMixerFromItem();
                break;
            case "New Collaboration": XamlManager.ShowRecordingResultsFromItem(); break;
            case "New Remix":
                // With no remix, or a result of 0 or less, no screen opens, and Answered goes on
                // once nobody is asking.
                if (session?.Remix is { } remix && PlayerActions.CreateRemixSong(remix) > 0) XamlManager.ShowRemixResultsFromItem();
                break;
            case "New Remaster":
                if (session?.Remaster is { } remaster && PlayerActions.CreateRemasterSong(remaster) > 0) XamlManager.ShowRemasterResultsFromItem();
                break;
            case "New Demo": UIMaster.ShowSubmitDemoSelection(); break;
            case "Release Approval": UIMaster.ShowReleaseApproval(entry.tString ?? ""); break;
            default: UIMaster.ShowPopupNoPause(title, text); break;
        }
    }

    /// <summary>Waits for the answer; an entry whose screen could not be shown counts as answered.</summary>
    private static IEnumerator Answered(Action open)
    {
        // Cleared before opening, because a press left over from earlier could end the wait at
        // once, and clearing afterwards could lose an answer given during open.
        UIMaster.buttonPressed = false;
        open();
        // A message over a dialog, such as a refused title, isn't the answer, and dialogs that wait for this one come first.
        yield return Wait.Until(() => XamlManager.MainViewModel is not ({ IsDialogVisible: true } or { HasQueuedDialogs: true })
            && ReleasePopup.instance is null && (UIMaster.buttonPressed || !UIMaster.IsAnyoneAsking));
        UIMaster.buttonPressed = false;
    }
}
