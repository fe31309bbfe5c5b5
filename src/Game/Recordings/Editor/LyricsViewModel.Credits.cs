/*
 * Keeps the number behind the credit line on screen. AskForBalance requests it from the service,
 * and ApplyStudioCreditBalance takes it from the studio's capabilities. Both raise
 * walletRequestGeneration, so an answer that has been overtaken is dropped. A failed request
 * leaves the last number in place, marked as last known.
 */
namespace KEL;

// What the player has left to pay for recordings. An old balance is better than none.
public sealed partial class LyricsViewModel
{
    private int? walletBalance;
    private bool walletLoading, walletStale;
    private int walletRequestGeneration;

    public string RecordingCreditText => walletBalance is { } balance ? $"{balance} Song Credits{(walletStale ? " · last known" : "")}" : walletLoading ? "Loading credit balance…" : "Balance unavailable";

    private void AskForBalance()
    {
        if (walletLoading)
            return;
        walletLoading = true;
        walletStale = walletBalance is not null;
        OnPropertyChanged(nameof(RecordingCreditText));
        var (lifetime, generation) = (studioLifetime, ++walletRequestGeneration);
        SongRecordingService.Ensure().GetCreditBalance(studioUid, answer =>
        {
            if (!IsStudioCurrent || lifetime != studioLifetime || generation != walletRequestGeneration)
                return;
            walletLoading = false;
            // Zero is a real balance. One from another environment counts as unknown, so sandbox
            // credits can't replace production ones.
            var isKnown = answer is { Succeeded: true, Value.credit_balance: >= 0 } && answer.Value.environment == studioEnvironment;
            if (isKnown)
                walletBalance = answer.Value!.credit_balance;
            walletStale = !isKnown;
            OnPropertyChanged(nameof(RecordingCreditText));
        });
    }

    /// <summary>What the studio itself says is newer than any balance still under way.</summary>
    private void ApplyStudioCreditBalance(RecordingCapabilities caps)
    {
        if (caps.credit_environment is not ("Production" or "Sandbox") || caps.credit_environment != studioEnvironment || caps.credit_balance < 0)
            return;
        // A request under way now drops its answer and won't clear walletLoading any more, so that
        // is done here.
        walletRequestGeneration++;
        (walletLoading, walletStale, walletBalance) = (false, false, caps.credit_balance);
        OnPropertyChanged(nameof(RecordingCreditText));
    }
}
