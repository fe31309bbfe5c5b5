/*
 * Shows one single across the listed regions and lets the player send it to radio or pull it
 * there. Open must come first, since the other methods take Single to be set. Send and
 * PullFromRadio act through Radio, then rebuild the region rows and select the region again,
 * because a row is a record that holds the status from when it was made. Show keeps the selection,
 * the metrics and the pull button in step.
 */
namespace KEL;

/// <summary>A single in the nine regions, and how the chosen one hears it.</summary>
public sealed class SingleInfoPanel : UiElement
{
    public SingleInfoPanel(SceneObject screen) : base("Single_Info_Panel", screen)
    {
        // Pressing the selected region again clears the selection.
        OnSelected = new DelegateCommand<RadioRegionTemplate>(region => Show(region == Selected ? null : region));
        SendToRadio = new DelegateCommand<RadioRegionTemplate>(Send);
        PullFromRadioBttn = this.AddButton(nameof(PullFromRadioBttn), "Pull from radio", AskToPull);
    }

    public RadioSinglesItemModel? Single { get; private set => Change(ref field, value); }
    public IReadOnlyList<RadioRegionTemplate> regionObjects { get; private set => Change(ref field, value); } = [];
    public RadioRegionTemplate? Selected { get; private set => Change(ref field, value); }

    /// <summary>How the chosen region hears it, or why it doesn't.</summary>
    public RadioMetrics? Metrics { get; private set => Change(ref field, value); }

    public DelegateCommand<RadioRegionTemplate> OnSelected { get; }
    public DelegateCommand<RadioRegionTemplate> SendToRadio { get; }

    /// <summary>For a region that plays it now.</summary>
    public UiButton PullFromRadioBttn { get; }

    public void Open(RadioSinglesItemModel single)
    {
        Single = single;
        SetRadioStationRegionsPanel();
        // Clears the region and metrics that may remain from the single opened before.
        Show(null);
    }

    private void Show(RadioRegionTemplate? region)
    {
        Selected = region;
        Metrics = region is null ? null : RadioMetrics.Read(Single!, region);
        // The pattern also fails for null, so the button is inactive when no region is selected.
        PullFromRadioBttn.Active = region is { RadioStatus: "Accepted" };
    }

    private void Send(RadioRegionTemplate region)
    {
        Radio.SendToRadio(new Discs { DiscID = Single!.DiscID }, Single.SongID, region.RegionName);
        SetRadioStationRegionsPanel();
        // Looks the region up by its code in the new rows, as the record passed in still has the
        // status from before sending.
        Show(regionObjects.First(row => row.RegionName == region.RegionName));
    }

    private void AskToPull()
    {
        if (Selected is not { } region)
            return;
        Shell.Question("Pull from radio",
            $"\"{Single!.Title}\" goes off the air ({region.Region}), which costs it streams. You can send it in again.{Radio.NoteOnPay(Single.DiscID, region.RegionName)}",
            "Pull it", "Keep it on", PullFromRadio, isLoss: true);
    }

    private void PullFromRadio()
    {
        // The selection is read again when the player confirms, not carried over from the
        // question.
        if (Selected is not { } region)
            return;
        Radio.PullFromRadio(new Discs { DiscID = Single!.DiscID }, region.RegionName);
        SetRadioStationRegionsPanel();
        Show(regionObjects.First(row => row.RegionName == region.RegionName));
    }

    private void SetRadioStationRegionsPanel()
    {
        // Groups keep the query's order, so the last entry of a region is its newest submission. A
        // region never sent to gives an empty group.
        var sent = Db.Query<DiscsSentToRadio>("SELECT * FROM DiscsSentToRadio WHERE DiscID = ? ORDER BY SentID", Single!.DiscID)
            .ToLookup(submission => submission.Region);
        regionObjects = [.. Regions.Listed.Select(region => new RadioRegionTemplate(region, StatusOf(region)))];

        // The order of the checks matters: not being released outranks airplay, and airplay
        // outranks submissions. A newest submission of "Accepted" without current airplay means
        // the single was taken off, so "Rejected" followed by "Accepted" with the playlist flag at
        // 0 gives "Removed". A NULL streaming flag counts as released.
        string StatusOf(string region) =>
            !Has($"AllSongs WHERE SongID = ? AND COALESCE(hasStreaming{region}, 1) = 1", Single.SongID) ? RadioRegionTemplate.Blocked
            : Has($"{Single.Table} WHERE DiscID = ? AND isPlaylistedOnDIvavEdazu{region} = 1", Single.DiscID) ? "Accepted"
            : sent[region].LastOrDefault()?.SubmissionStatus is not { } status ? "Unsent"
            : status == "Accepted" ? "Removed"
            : status;

        // Takes everything after FROM as text, because the table and column vary, and binds only
        // the ID.
        static bool Has(string rows, int id) => Db.ExecuteScalar<bool>($"SELECT EXISTS (SELECT 1 FROM {rows})", id);
    }
}

/// <param name="RegionName">Its code.</param>
public sealed record RadioRegionTemplate(string RegionName, string RadioStatus)
{
    /// <summary>The single isn't out there.</summary>
    public const string Blocked = "Blocked";

    public string Region => Regions.Name(RegionName);
    /// <summary>What was taken off the air can be sent anew; a refusal stands.</summary>
    public bool CanSend => RadioStatus is "Unsent" or "Removed";
    public string StatusText => RadioStatus switch { "Unsent" => "", Blocked => "Not released here", _ => RadioStatus };
    /// <summary>
    /// "Unsent" and Blocked have no arm here and take the quiet tone.
    /// </summary>
    public string StatusColor =>
        RadioStatus switch { "Accepted" => Tone.Good, "Pending" or "Further Consideration" => Tone.Fair, "Rejected" or "Removed" => Tone.Bad, _ => Tone.Quiet };
}
