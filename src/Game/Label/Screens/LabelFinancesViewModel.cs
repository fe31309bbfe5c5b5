/*
 * Shows the label's balance and weekly outlook, and moves money between the label, its owner and
 * its acts. Load reads all the figures anew and refreshes every binding; it runs at the start,
 * after each action that succeeds and on each financial transaction. Deposits, withdrawals and
 * transfers share one path: Amount reads the typed sum, the manager moves the money, and Finish or
 * Refuse tells the player. Weekly transfers live in the career's labelTransfers by BandId, where
 * this screen adds, replaces and removes them.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The label's money: what it has, what a week costs it and brings it, and what its owner adds or takes.</summary>
public sealed class LabelFinancesViewModel : ViewModelBase
{
    private const int Recent = 5;

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    private readonly MainViewModel? main;
    private string transferAmount = "";
    private TransferRecipient? selectedRecipient;
    private bool isRecurringTransfer;

    public LabelFinancesViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        DepositFundsCommand = new DelegateCommand(DepositFunds);
        WithdrawFundsCommand = new DelegateCommand(WithdrawFunds);
        SendTransferCommand = new DelegateCommand(SendTransfer);
        EndTransferCommand = new DelegateCommand<TransferRecipient>(EndTransfer);
        Load();
        // The event belongs to the class PlayerLabelManager and would outlive this screen, so
        // Dispose has to take the handler off.
        PlayerLabelManager.OnFinancialTransaction += OnBalanceChanged;
    }

    /// <summary>The owner, and the acts that write for an advance.</summary>
    public IReadOnlyList<TransferRecipient> TransferRecipients { get; } =
        [new(PlayerLabelManager.Owner), .. ArtistItemViewModel.All().Where(act => act.HasContract).Select(act => new TransferRecipient(act.BandId))];

    /// <summary>Who gets something every Sunday.</summary>
    public IReadOnlyList<TransferRecipient> WeeklyTransfers { get; private set; } = [];

    public IReadOnlyList<TransactionViewModel> RecentTransactions { get; private set; } = [];
    public bool HasTransactions => RecentTransactions.Count > 0;

    public ICommand GoBackCommand { get; }
    public ICommand DepositFundsCommand { get; }
    public ICommand WithdrawFundsCommand { get; }
    public ICommand SendTransferCommand { get; }
    public ICommand EndTransferCommand { get; }
    public ICommand ViewAllTransactionsCommand { get; } = new DelegateCommand(() => Shell.Open(new TransactionHistoryModalViewModel()));

    public string AvailableBalance { get; private set; } = "";
    public string WeeklyRoyaltiesText { get; private set; } = "";
    public string WeeklyCostsText { get; private set; } = "";

    /// <summary>What the label lacks, and how long the money lasts when the weeks go on like the last one.</summary>
    public string OutlookText { get; private set; } = "";
    public string OutlookDetail { get; private set; } = "";
    public bool IsAtRisk { get; private set; }

    /// <summary>Only then a deposit changes what the acts can do.</summary>
    public bool IsInDebt { get; private set; }

    /// <summary>
    /// This and the personal balance are read from the manager at each call; Load stores neither,
    /// but its notification makes the bindings read them again.
    /// </summary>
    public string MinimumBalanceText => $"Minimum balance: ${Manager.GetMinimumBalance():N0}";
    public string PlayerPersonalBalanceText => $"Personal: {UIMaster.Dollars((long)Manager.GetPlayerPersonalBalance())}";

    /// <summary>As it is typed.</summary>
    public string TransferAmount { get => transferAmount; set => SetProperty(ref transferAmount, value); }
    public TransferRecipient? SelectedRecipient { get => selectedRecipient; set => SetProperty(ref selectedRecipient, value); }
    public bool IsRecurringTransfer { get => isRecurringTransfer; set => SetProperty(ref isRecurringTransfer, value); }

    private void Load()
    {
        // All the outlook figures come from this one reading, so the balance, the costs and the
        // warnings agree with each other.
        var outlook = LabelOutlook.Now();
        AvailableBalance = UIMaster.Dollars((long)outlook.Balance);
        (WeeklyRoyaltiesText, WeeklyCostsText) = ($"+${(long)outlook.Royalties:N0}", $"-${outlook.Costs:N0}");
        (IsAtRisk, IsInDebt) = (!outlook.PaysForItself, outlook.IsInDebt);
        // Advances aren't among the weekly costs above.
        var missing = $"The label needs ${outlook.Missing:N0} more a week to pay for itself{(outlook.Advances < 1 ? "" : " and new songs")}.";
        // The first case that fits wins: debt hides idleness, and idleness hides the missing sum.
        // In debt, that sum moves to the detail below.
        OutlookText = !IsAtRisk ? ""
            : outlook.IsInDebt ? LabelOutlook.OfDebt
            : IsEverybodyIdle() ? "Nobody is writing."
            : missing;
        // The word "years" is compared with the text of TimeLeft, so the two must change together.
        // With years left, the warning about slower songs is dropped.
        OutlookDetail = !IsAtRisk ? "" : outlook.IsInDebt ? missing
            : $"The money will last {outlook.TimeLeft}.{(outlook.TimeLeft == "years" ? "" : " After that, acts write one song at a time, half as good.")}";
        WeeklyTransfers = [.. GameManager.Career.labelTransfers.Keys.Select(bandId => new TransferRecipient(bandId))];
        RecentTransactions = TransactionViewModel.Read(Recent);
        // The properties set above raise nothing themselves, so this one call with an empty name
        // refreshes them all.
        OnPropertyChanged("");
    }

    /// <summary>
    /// A label without acts isn't idle: the count is asked first, and the database isn't queried
    /// then. Acts that rest count as not writing, since only WorkingOnMaterial is looked for.
    /// </summary>
    private static bool IsEverybodyIdle() => Manager.GetSignedArtists().Count > 0
        && !Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM ArtistWorkStatus WHERE CurrentStatus = 'WorkingOnMaterial')");

    /// <summary>
    /// The balance that comes with the event isn't used, because the costs and the outlook may have
    /// changed as well.
    /// </summary>
    private void OnBalanceChanged(decimal newBalance) => Load();

    private void DepositFunds()
    {
        // Null means that Amount has already told the player why, so leaving without a word is
        // right here and in the other two actions.
        if (Amount("deposit to your label", "deposit") is not { } amount)
            return;
        if ((decimal)Attributes.money < amount)
        {
            Refuse("Insufficient personal funds");
        }
        else if (LabelManagerHelper.CurrentLabelFromDatabase is null)
        {
            Refuse("No player-owned label found");
        }
        else if (Manager.DoWhole("A deposit", () =>
        {
            // The label gains here exactly what the player loses in the next line. Both sit in one
            // DoWhole, so a change to one side needs the same change to the other.
            Manager.AddToLabelMoney(amount, "Player deposit", TransactionCategory.PlayerToLabel);
            Attributes.AddToMoney(-(float)amount, Finances.LabelDeposit);
        }))
        {
            Finish(amount, "deposited to label account");
        }
        else
        {
            Refuse("An error occurred during deposit");
        }
    }

    private void WithdrawFunds()
    {
        if (Amount("withdraw from your label", "withdrawal") is not { } amount)
            return;
        // No limit is checked on this screen; the manager decides and gives the reason that is
        // shown.
        var (isPaid, reason) = Manager.TransferLabelToPlayerWithReason(amount, "Owner withdrawal");
        if (isPaid)
            Finish(amount, "withdrawn to your personal account");
        else
            Refuse(reason);
    }

    private void SendTransfer()
    {
        if (SelectedRecipient is not { } recipient)
        {
            Refuse("Please select a recipient!");
            return;
        }
        if (Amount("transfer", "transfer") is not { } amount)
            return;
        var (isSent, reason) = Manager.Send(recipient.BandId, amount);
        if (!isSent)
        {
            Refuse(reason);
            return;
        }
        // Stored only once the first payment has gone out. It replaces an earlier sum for the same
        // recipient: 500 and then 800 makes 800 a week, not 1,300. Without the tick, an earlier
        // weekly transfer stays as it was.
        if (IsRecurringTransfer)
            GameManager.Career.labelTransfers[recipient.BandId] = (long)amount;
        // Has to come before the reset below, because the message still reads IsRecurringTransfer.
        // It comes after the weekly sum is stored, so that Load inside Finish lists it.
        Finish(amount, $"sent to {recipient.Name}{(IsRecurringTransfer ? " (Recurring weekly)" : "")}");
        (SelectedRecipient, IsRecurringTransfer) = (null, false);
    }

    private void EndTransfer(TransferRecipient recipient)
    {
        // No money moves here, so the list is reloaded by hand.
        GameManager.Career.labelTransfers.Remove(recipient.BandId);
        Load();
    }

    /// <summary>In whole dollars, as the label reckons. None, and a word about it, when what was typed is no sum.</summary>
    private decimal? Amount(string purpose, string name)
    {
        // Anything under 1 is refused before the cents are cut, so a result is at least 1: 12.90
        // becomes 12, and 0.90 is refused.
        if (string.IsNullOrWhiteSpace(TransferAmount))
            Refuse($"Please enter the amount you want to {purpose}");
        else if (NumericInputValidator.Read(TransferAmount) is not { } amount || amount < 1)
            Refuse($"Please enter a valid {name} amount!");
        else
            return decimal.Truncate(amount);
        return null;
    }

    private void Refuse(string reason) => main?.ShowErrorToast(reason, 3000);

    private void Finish(decimal amount, string done)
    {
        main?.ShowSuccessToast($"${ShortNumber.OnAxis((long)amount)} {done}");
        // Clears the box so that a second press doesn't move the same sum again.
        TransferAmount = "";
        Load();
    }

    protected override void Dispose(bool disposing)
    {
        PlayerLabelManager.OnFinancialTransaction -= OnBalanceChanged;
        base.Dispose(disposing);
    }
}

/// <summary>Somebody who can be sent the label's money.</summary>
public sealed record TransferRecipient(int BandId)
{
    /// <summary>
    /// Looked up once for each object, while the weekly sum below is read at each call and is 0 for
    /// somebody without a transfer.
    /// </summary>
    public string Name { get; } = PlayerLabelManager.RecipientOf(BandId);
    public string Weekly => $"{UIMaster.Dollars(GameManager.Career.labelTransfers.GetValueOrDefault(BandId))} every Sunday";
    public override string ToString() => BandId == PlayerLabelManager.Owner ? "Personal Account (Withdraw)" : "Artist - " + Name;
}
