/*
 * Lays out the active campaign's events as one flat list, in which a heading row for each phase is
 * followed by the titles of the events that fall in it. RefreshData rebuilds the list from the
 * database, and setting Data also announces HasAny, which is worked out from it.
 */
namespace KEL;

/// <summary>What was done and booked for the album that runs, under the phase of its day.</summary>
public sealed class CampaignTimelineAdapter(SceneObject panel) : UiElement(nameof(CampaignTimelineAdapter), panel)
{
    private static readonly (string Phase, string Title)[] phases =
    [
        (AlbumCampaignManager.PreRelease, "Pre-Release"), (AlbumCampaignManager.Launch, "Launch (First 4 Weeks)"),
        (AlbumCampaignManager.PostRelease, "Post-Release (After 4 Weeks)")
    ];

    public IReadOnlyList<TimelineModel> Data
    {
        get;
        private set
        {
            if (Change(ref field, value))
                Notify(nameof(HasAny));
        }
    } = [];

    /// <summary>Before that there are only the names of the phases.</summary>
    public bool HasAny => Data.Any(row => !row.IsPhase);

    public void RefreshData()
    {
        // Emptied first, so that no rows of an earlier campaign stay when none is active.
        Data = [];
        if (AlbumCampaignManager.Active is not { } campaign)
        {
            Log.Info("No active campaign found");
            return;
        }
        var names = Catalogue.Query<CampaignStrategy>("SELECT StrategyID, TimelineName FROM CampaignStrategies")
            .ToDictionary(strategy => strategy.StrategyID, strategy => strategy.TimelineName);
        // An event whose date can't be read is placed by today's date, and one whose strategy has
        // no timeline name goes by its own.
        var events = AlbumCampaignManager.EventsOf(campaign.AlbumCampaignID)
            .ToLookup(step => AlbumCampaignManager.PhaseOf(campaign, AlbumCampaignManager.ReadDate(step.ScheduledDate) ?? GameCalendar.Today),
                step => names.GetValueOrDefault(step.StrategyID) ?? step.CampaignEventName);
        // A phase without events gives an empty group, so its heading still appears.
        Data = [.. phases.SelectMany(phase => events[phase.Phase].Select(title => new TimelineModel(title, false))
            .Prepend(new TimelineModel(phase.Title, true)))];
    }
}

public sealed record TimelineModel(string Title, bool IsPhase);
