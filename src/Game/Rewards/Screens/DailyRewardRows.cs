/*
 * Rows for the daily reward screen: a day of the cycle and a milestone, each a view of one backend
 * record. The rows aren't updated with new data; DailyRewardViewModel builds new ones with each
 * status. A milestone row leaves claiming to that parent, which also decides whether its button is
 * enabled.
 */
using static KEL.DailyRewardService;

namespace KEL;

/// <summary>One day of the cycle.</summary>
public sealed class DailyRewardTrackItemViewModel(DailyRewardService.RewardItemData day, int today)
{
    public string DayText => DailyRewardViewModel.NameOf(day.cycle_day);
    public bool IsCurrent => day.cycle_day == today;

    public string Text => $"{DayText} • {AmountText}";
    public bool IsJackpot => day.cycle_day == 7;

    public string AmountText
    {
        get
        {
            var (plain, amount, isRaised) = DailyRewardViewModel.Amounts(day);
            // A base of 500 with multiplier 2 and quantity 1,000 reads "500 x2 = 1K". A raised
            // amount takes this form on the jackpot day too, since it is tested first.
            return isRaised && day.base_quantity > 0 ? $"{FormatCashShort(plain)} x{day.multiplier} = {FormatCashShort(amount)}"
                : IsJackpot ? DailyRewardViewModel.FormatCashFull(plain) + " Cash" : FormatCashShort(plain);
        }
    }

    /// <summary>Never more than it is.</summary>
    private static string FormatCashShort(int cash) =>
        cash switch { >= 1_000_000 => $"{cash / 1_000_000}M", >= 1_000 => $"{cash / 1_000}K", _ => DailyRewardViewModel.FormatCashFull(cash) };
}

/// <summary>What so many days bring together.</summary>
public sealed class DailyRewardMilestoneViewModel : ViewModelBase
{
    private readonly MilestoneData milestone;

    public DailyRewardMilestoneViewModel(MilestoneData milestone, DailyRewardViewModel parent)
    {
        this.milestone = milestone;
        // Whether it can run depends on the parent being busy as well, so the parent's SetState
        // raises the change for each row.
        ClaimCommand = new(() => parent.ClaimMilestone(this), () => parent.CanClaimMilestone(this));
    }

    public string MilestoneKey => milestone.milestone_key;
    public string TitleText => milestone.label != "" ? milestone.label : $"{Required} Days";
    public string CashText => DailyRewardViewModel.FormatCashFull(milestone.cash_amount) + " Cash";
    /// <summary>
    /// A claimed milestone says so even if can_claim is still set. The count is held within the
    /// goal: 20 claims of 14 read "14 / 14".
    /// </summary>
    public string ProgressText => IsClaimed ? "Claimed" : CanClaim ? "Ready to claim" : $"{Math.Clamp(milestone.total_claims, 0, Required)} / {Required}";
    public string Detail => $"{CashText} • {ProgressText}";
    public bool CanClaim => milestone.can_claim;
    public bool IsClaimed => milestone.claimed;

    public bool IsClaiming
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(ClaimButtonText));
            ClaimCommand.RaiseCanExecuteChanged();
        }
    }

    public string ClaimButtonText => IsClaiming ? "Claiming..." : "Claim";
    public DelegateCommand ClaimCommand { get; }

    /// <summary>
    /// Never negative, because Math.Clamp in ProgressText throws when its upper bound is below the
    /// lower one.
    /// </summary>
    private int Required => Math.Max(0, milestone.required_claims);
}
