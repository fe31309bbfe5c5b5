namespace KEL;

/// <summary>The song's takes, followed until they are made.</summary>
internal sealed class StudioTakes(StudioSession studio)
{
    /// <summary>The question after those that are being made.</summary>
    private object? asked;

    public IReadOnlyList<SongRecordingTake> All { get; private set; } = [];

    /// <summary>The takes as the list shows them.</summary>
    public IReadOnlyList<TakeRow> Rows { get; private set; } = [];

    public SongRecordingTake? Selected { get; private set; }

    /// <summary>The list is what the service told last.</summary>
    public bool IsConfirmed { get; private set; }

    public bool Any => All.Count > 0;
    public bool AnyActive => All.Any(IsActive);

    /// <summary>The take is still being made.</summary>
    public static bool IsActive(SongRecordingTake take) => take is { IsKnownStatus: true, status: not ("ready" or "failed") };

    public void Select(SongRecordingTake? take)
    {
        if (take?.recording_id != Selected?.recording_id)
        {
            studio.Download.Forget();
            studio.Published.StopOpening();
        }
        Selected = take;
        Show();
        studio.Published.OpenIfReady(take);
    }

    public void Add(SongRecordingTake take)
    {
        All = [take, .. All.Where(other => other.recording_id != take.recording_id)];
        Select(take);
    }

    public void Replace(SongRecordingTake old, SongRecordingTake now)
    {
        now.ShowActiveBadge = old.ShowActiveBadge;
        All = [.. All.Select(take => take == old ? now : take)];
        if (Selected == old)
            Select(now);
        else
            Show();
    }

    /// <param name="answer">None when it didn't come that far.</param>
    public void Take(RecordingApiResult<SongRecordingList>? answer)
    {
        IsConfirmed = answer is { Succeeded: true };
        if (!IsConfirmed)
        {
            if (answer is not null)
                studio.Message = "Couldn’t refresh your recordings. Please try again.";
            return;
        }
        var list = answer!.Value!;
        All = list.recordings ?? [];
        studio.Publication.Take(list);
        Select(All.FirstOrDefault(take => take.recording_id == Selected?.recording_id) ?? All.FirstOrDefault());
        if (studio.Connection.Offer.IsOpen && Selected is { IsReady: true })
            studio.Message = "Your recording is ready to listen.";
    }

    /// <summary>Asks how far those are that are being made.</summary>
    public void Ask()
    {
        if (!studio.IsCurrent || asked is not null || All.Where(IsActive).ToList() is not { Count: > 0 } takes)
            return;
        var (question, outstanding) = (asked = new(), takes.Count);
        foreach (var take in takes)
        {
            SongRecordingService.Ensure().Get<SongRecordingTake>("/" + Uri.EscapeDataString(take.recording_id ?? ""), studio.Uid, answer =>
            {
                if (asked != question)
                    return;
                if (--outstanding == 0)
                    asked = null;
                if (!studio.IsCurrent || answer is not { Succeeded: true, Value: { } now } || now.recording_id != take.recording_id || !All.Contains(take))
                    return;
                Replace(take, now);
                studio.Lyrics.TakeFrom(now);
                if (!IsActive(now))
                    studio.Connection.Refresh(true);
            });
        }
    }

    /// <summary>Something newer is under way: nobody waits for the answers any more.</summary>
    public void StopAsking() => asked = null;

    public void Show()
    {
        Rows = [.. All.Select(take => new TakeRow(take, take == Selected))];
        studio.Changed();
    }
}

/// <summary>A take among the others of its song.</summary>
public sealed record TakeRow(SongRecordingTake Take, bool IsSelected)
{
    public string Title => Take.DisplayTitle;
    public string Status => Take.DisplayStatus;
    public bool IsActive => Take.ShowActiveBadge;
}
