namespace KEL;

/// <summary>What the player has left to pay for recordings. An old balance is better than none.</summary>
internal sealed class StudioWallet(StudioSession studio)
{
    private int? balance;
    private bool isStale;
    private object? asked;

    public string Text => balance is { } known ? $"{known} Song Credits{(isStale ? " · last known" : "")}"
        : asked is not null ? "Loading credit balance…"
        : "Balance unavailable";

    public void Ask()
    {
        if (asked is not null)
            return;
        var question = asked = new();
        isStale = balance is not null;
        studio.Changed();
        SongRecordingService.Ensure().GetCreditBalance(studio.Uid, answer =>
        {
            if (!studio.IsCurrent || asked != question)
                return;
            asked = null;
            isStale = answer is not { Succeeded: true, Value.credit_balance: >= 0 } || answer.Value.environment != studio.Environment;
            if (!isStale)
                balance = answer.Value!.credit_balance;
            studio.Changed();
        });
    }

    /// <summary>What the studio itself says is newer than any balance still under way.</summary>
    public void Take(RecordingCapabilities? known)
    {
        if (known is { credit_environment: "Production" or "Sandbox", credit_balance: >= 0 } && known.credit_environment == studio.Environment)
            (asked, isStale, balance) = (null, false, known.credit_balance);
    }
}
