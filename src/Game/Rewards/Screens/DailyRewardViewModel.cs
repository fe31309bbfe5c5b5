/*
 * Loads the daily reward status, shows it and counts down to the next reward. RefreshStatus asks
 * the backend, and ApplyStatus turns the answer into texts, day rows and milestone rows. It then
 * either offers the claim or starts the countdown, which refreshes the status again when it runs
 * out. IsLoading, IsClaiming and IsClaimingMilestone together make the screen busy, and while one
 * of them is set the refresh and claim commands are disabled. The claims themselves are in the
 * other part of the class and come back to ApplyStatus.
 */
using System.Collections;
using System.Collections.ObjectModel;
using static KEL.DailyRewardService;

namespace KEL;

/// <summary>Today's reward, the days around it, and what many days bring.</summary>
public sealed partial class DailyRewardViewModel : ViewModelBase, IFullScreenDialog
{
    private const int JackpotDay = 7;

    /// <summary>
    /// The running countdown, or null. StartCountdown stops the old one first, so that two never
    /// write CountdownText in turns.
    /// </summary>
    private Routine? countdown;
    private DateTimeOffset? nextAvailable;

    public DailyRewardViewModel()
    {
        RefreshCommand = new(RefreshStatus, () => !IsBusy);
        ClaimCommand = new(ClaimReward, () => CanClaim && !IsBusy);
        CloseCommand = new(() => Shell.Leave(this));
        // Sends confirmations left over from earlier claims before the status is asked for.
        DailyRewardService.Instance.RetryQueuedConfirmations();
        RefreshStatus();
    }

    public string Title { get; private set => SetProperty(ref field, value); } = "Daily Reward";
    public string StateText { get; private set => SetProperty(ref field, value); } = "Loading";
    public string DayText { get; private set => SetProperty(ref field, value); } = "";
    public string CashText { get; private set => SetProperty(ref field, value); } = "";
    public string BonusText { get; private set => SetProperty(ref field, value); } = "";
    public string TotalCashText { get; private set => SetProperty(ref field, value); } = "";
    public string CountdownText { get; private set => SetProperty(ref field, value); } = "";
    public string ErrorText { get; private set => SetProperty(ref field, value); } = "";
    /// <summary>
    /// Uses SetState, like the other flags that decide whether a command can run, so the buttons
    /// follow each change.
    /// </summary>
    public bool IsLoading { get; private set => SetState(ref field, value); }
    public bool IsClaiming { get; private set => SetState(ref field, value); }
    public bool IsClaimingMilestone { get; private set => SetState(ref field, value); }
    public bool CanClaim { get; private set => SetState(ref field, value); }
    public bool IsClaimed { get; private set => SetProperty(ref field, value); }
    public bool ShowSuccess { get; private set => SetProperty(ref field, value); }

    public bool HasError
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(HasFailed));
        }
    }

    public bool HasBonus { get; private set => SetProperty(ref field, value); }
    public bool HasMilestones { get; private set => SetProperty(ref field, value); }

    /// <summary>The backend has told of the rewards, now or before something failed.</summary>
    public bool HasStatus
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertiesChanged(nameof(IsWaiting), nameof(HasFailed));
        }
    }

    /// <summary>
    /// Once a status has come, HasStatus stays true, so later refreshes and failures leave the
    /// known rewards in view.
    /// </summary>
    public bool IsWaiting => IsLoading && !HasStatus;
    public bool HasFailed => HasError && !HasStatus;

    public string ClaimButtonText => IsClaiming ? "Claiming..." : "Claim";
    public ObservableCollection<DailyRewardTrackItemViewModel> Rewards { get; } = [];
    public ObservableCollection<DailyRewardMilestoneViewModel> Milestones { get; } = [];
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand ClaimCommand { get; }
    public DelegateCommand CloseCommand { get; }

    private bool IsBusy => IsLoading || IsClaiming || IsClaimingMilestone;

    internal bool CanClaimMilestone(DailyRewardMilestoneViewModel row) => row.CanClaim && !IsBusy;

    protected override void Dispose(bool disposing)
    {
        // Otherwise the countdown would go on after closing and ask for a new status at its end.
        StopCountdown();
        base.Dispose(disposing);
    }

    private void RefreshStatus()
    {
        // An old countdown would overwrite the text or start a refresh of its own while this one
        // is under way. If this one fails, none runs until the next status.
        StopCountdown();
        (IsLoading, IsClaiming, IsClaimingMilestone, HasError, ShowSuccess, ErrorText, StateText) = (true, false, false, false, false, "", "Loading");
        DailyRewardService.Instance.GetStatus(status =>
        {
            IsLoading = false;
            ApplyStatus(status);
        }, error =>
        {
            (IsLoading, CanClaim, IsClaimed) = (false, false, false);
            Fail("Daily Reward Unavailable", error != "" ? error : "Unable to load daily reward.");
        });
    }

    private void ApplyStatus(StatusResponse status)
    {
        // The day of today's reward decides which row is current; the streak only stands in when
        // the status has no reward.
        var today = status.reward?.cycle_day ?? status.streak_day;
        Rewards.Clear();
        foreach (var day in status.cycle_rewards)
            Rewards.Add(new(day, today));
        // Built anew each time, as a row can't take new data.
        Milestones.Clear();
        foreach (var milestone in status.milestones)
            Milestones.Add(new(milestone, this));
        (HasMilestones, CanClaim, IsClaimed, HasError, ShowSuccess, HasStatus) =
            (Milestones.Count > 0, status.can_claim, !status.can_claim, false, false, true);
        // Below 1 there is no day to name, so the text stays empty.
        DayText = today < 1 ? "" : NameOf(today);
        ShowCash(status.reward);
        if (CanClaim)
        {
            (Title, StateText, CountdownText) = ("Daily Reward Available", "Available to claim", "");
            return;
        }
        (Title, StateText) = ("Daily Reward Claimed", "Claimed today");
        // Reached only when today's reward is gone; the other branch has cleared the countdown
        // text.
        StartCountdown(status.next_available_at);
    }

    private void ShowCash(DailyRewardService.RewardItemData? reward)
    {
        var (plain, amount, isRaised) = Amounts(reward);
        HasBonus = isRaised;
        // With a bonus the main line shows the amount before the multiplier, and the full amount
        // appears as the total.
        CashText = FormatCashFull(isRaised ? plain : amount) + " Cash";
        (BonusText, TotalCashText) = isRaised ? ($"Bonus x{reward!.multiplier}", $"Total: {FormatCashFull(amount)} Cash") : ("", "");
    }

    /// <summary>What was paid may differ from what was announced.</summary>
    private void SetClaimSuccessCashDisplay(int cash)
    {
        // Without a paid amount the announced one stays.
        if (cash < 1)
            return;
        // With a bonus CashText holds the base amount, so the paid sum belongs in the total.
        if (HasBonus)
            TotalCashText = $"Total: {FormatCashFull(cash)} Cash";
        else
            CashText = FormatCashFull(cash) + " Cash";
    }

    private void Fail(string state, string error) => (StateText, ErrorText, HasError) = (state, error, true);

    private void StartCountdown(string nextAvailableAt)
    {
        StopCountdown();
        nextAvailable = ServerTime.Read(nextAvailableAt);
        // Without a readable time there is nothing to count, and an old text must not stay.
        if (nextAvailable is null)
            CountdownText = "";
        else
            countdown = XamlRoutineRunner.Start(Count());
    }

    private void StopCountdown()
    {
        countdown?.Stop();
        countdown = null;
    }

    private IEnumerator Count()
    {
        // Worked out from the clock on each pass, so delays between passes don't add up. A
        // nextAvailable of null gives null here and ends the loop.
        while (nextAvailable - DateTimeOffset.UtcNow is { } left && left > TimeSpan.Zero)
        {
            // TotalHours is cut to whole hours and may exceed 24: two days, one hour and five
            // minutes read "49h 5m". Seconds are dropped.
            CountdownText = $"Next reward in {(int)left.TotalHours}h {left.Minutes}m";
            yield return Wait.RealSeconds(30);
        }
        CountdownText = "Next reward is ready";
        // The backend's clock may be behind.
        yield return Wait.RealSeconds(3);
        // If the backend still says no, ApplyStatus starts another countdown, and this is tried
        // again. During a claim it is left out, so that the refresh doesn't clear the claim's busy
        // flag.
        if (!IsBusy)
            RefreshStatus();
    }

    /// <summary>
    /// The caller's name is passed on to SetProperty, so the change is reported for the property
    /// that was set and not for SetState.
    /// </summary>
    private void SetState(ref bool field, bool value, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        if (!SetProperty(ref field, value, name))
            return;
        RefreshCommand.RaiseCanExecuteChanged();
        ClaimCommand.RaiseCanExecuteChanged();
        OnPropertiesChanged(nameof(ClaimButtonText), nameof(IsWaiting));
        // Each milestone button depends on IsBusy through CanClaimMilestone, but can't notice its
        // change by itself.
        foreach (var row in Milestones)
            row.ClaimCommand.RaiseCanExecuteChanged();
    }

    internal static string NameOf(int day) => day == JackpotDay ? "Day 7 Jackpot" : $"Day {day}";

    internal static string FormatCashFull(int cash) => cash.ToString("N0");

    /// <summary>What a reward is without its multiplier, what it is with it, and whether that differs.</summary>
    internal static (int Plain, int Amount, bool IsRaised) Amounts(DailyRewardService.RewardItemData? reward)
    {
        if (reward is null)
            return default;
        // Without a base the quantity stands for both, so nothing counts as raised: base 0 and
        // quantity 750 give 750, 750 and false. Base 500, quantity 1,000 and multiplier 2 give
        // 500, 1,000 and true.
        var plain = reward.base_quantity > 0 ? reward.base_quantity : reward.quantity;
        return (plain, reward.quantity, plain > 0 && reward.quantity > plain && reward.multiplier > 1);
    }
}
