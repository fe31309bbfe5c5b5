/*
 * Sets a signed contract beside what a renewal would make of it, and lets the player renew or end
 * it. The constructor asks the ContractManager once for the fee, the renewal terms and whether
 * renewing is possible; these stay fixed while the dialog is open, but the balance is read anew at
 * each use. CanRenegotiate decides which of the two ways is offered and what Terms and Notes say.
 * Both ways end in Do, which runs the change, saves, closes the dialog and tells the opener.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The terms of a signed act, and what can still be done about them.</summary>
public sealed class ContractReviewViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel? main;
    private readonly PlayerNPCContracts contract;
    private readonly Action onChanged;
    /// <summary>
    /// Kept as a number beside the texts in Terms, because Notes has to compare it with the
    /// balance.
    /// </summary>
    private readonly decimal renewalAdvance;

    /// <param name="onChanged">The contract was renewed, or the act has left the label.</param>
    public ContractReviewViewModel(MainViewModel? main, PlayerNPCContracts contract, string artistName, Action onChanged)
    {
        (this.main, this.contract, this.onChanged, ArtistName) = (main, contract, onChanged, artistName);
        TerminationFee = LabelMode.ContractManager.CalculateTerminationFee(contract);
        CanRenegotiate = LabelMode.ContractManager.CanRenew(contract);
        // Worked out even when no renewal is possible; Term then leaves these figures out.
        var renewed = LabelMode.ContractManager.CalculateRenewalTerms(contract);
        renewalAdvance = renewed.Advance;
        Terms =
        [
            Term("Advance", $"${contract.AdvanceAmount:N0}", $"${renewed.Advance:N0}"),
            Term("Royalty", Percent(contract.RoyaltyRate), Percent(renewed.Royalty)),
            Term("Commitment", Albums(contract.AlbumCommitment), Albums(renewed.Albums)),
            Term("Length", $"{contract.ContractLength} months", $"{renewed.Months} months")
        ];
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        RenegotiateCommand = new DelegateCommand(Renegotiate);
        TerminateCommand = new DelegateCommand(Terminate);
    }

    public string ArtistName { get; }
    public string Title => $"{ArtistName} • Final Terms";
    public string LabelName => LabelManagerHelper.CurrentLabelFromDatabase?.Name ?? "Your Label";
    public string? ContractType => contract.ContractType;
    public string EffectiveDates => $"{Date(contract.StartDate)} to {Date(contract.EndDate)}";
    public string SignatureDate => $"Signed on {Date(contract.StartDate)}";
    /// <summary>
    /// Counts finished releases against the promised albums, as in "1 of 3 albums".
    /// </summary>
    public string Delivered => $"{contract.ReleasesCompleted} of {Albums(contract.AlbumCommitment)}";
    public IReadOnlyList<ActTerm> Terms { get; }
    public decimal TerminationFee { get; }
    public string TerminationFeeText => $"${TerminationFee:N0}";

    /// <summary>
    /// Too little money is told, not forbidden: with $30,000 and an advance of $50,000 the note
    /// says that it's due before the next songs. With $80,000 it says that $30,000 would be left.
    /// </summary>
    public string Notes => CanRenegotiate
        ? "This is a summary sheet for review. Full legal contract terms apply. " + (Balance < renewalAdvance
            ? $"The label can't pay the {Dollars(renewalAdvance)} advance now, but has to before the next songs."
            : $"Renewing takes the {Dollars(renewalAdvance)} advance for the next songs, and leaves the label {Dollars(Balance - renewalAdvance)}.")
        : "This is a summary sheet for review. Full legal contract terms apply. Termination fee represents compensation for remaining guaranteed advances, lost royalty potential, and opportunity costs." + FeeToCome;

    /// <summary>How the fee goes on, for an act that owes albums: without them it is always the least.</summary>
    private string FeeToCome => contract.AlbumCommitment <= contract.ReleasesCompleted ? ""
        : LabelMode.ContractManager.FullFeeFrom(contract) is var day && GameCalendar.Today < day
            ? $" The fee falls every day until {GameCalendar.Text(day)}, then it's back up to the full sum."
        : " Now the fee is back up to the full sum.";

    public bool CanRenegotiate { get; }
    /// <summary>
    /// Just one of the two ways is open at a time: a contract that can be renewed isn't ended here.
    /// </summary>
    public bool CanTerminate => !CanRenegotiate;
    public ICommand CloseCommand { get; }
    public ICommand RenegotiateCommand { get; }
    public ICommand TerminateCommand { get; }

    /// <summary>
    /// Compares the written texts, not the figures: 12.34% and 12.31% both read 12.3%, so no change
    /// is shown.
    /// </summary>
    private ActTerm Term(string name, string now, string renewed) => new(name, now, CanRenegotiate && renewed != now ? renewed : "");

    /// <summary>
    /// A date that is missing or can't be read becomes an empty text.
    /// </summary>
    private static string Date(string? stored) => StoredDate.Read(stored) is { } date ? GameCalendar.Text(date) : "";
    private static string Percent(float rate) => $"{100 * rate:F1}%";
    private static string Albums(int count) => count == 1 ? "1 album" : $"{count} albums";

    private void Renegotiate() =>
        Do("Renewing the contract", LabelMode.ContractManager.Renew, $"Contract renewed with {ArtistName}!", "Failed to renew contract");

    /// <summary>
    /// Asks first and shows the balance after the fee, which may fall below zero: $10,000 less a
    /// fee of $25,000 leaves a debt of $15,000, and then the sentence about debt is added.
    /// </summary>
    private void Terminate() => Shell.Question("End the contract?",
        $"{ArtistName} leaves, but the songs stay yours and go on earning.{Unwritten} The label pays {TerminationFeeText}, which leaves its balance at {Dollars(Balance - TerminationFee)}.{(Balance < TerminationFee ? " " + LabelOutlook.OfDebt : "")}",
        "End it", "Cancel", () => Do("Ending the contract", LabelMode.ContractManager.Terminate, $"Contract with {ArtistName} terminated", "Failed to terminate contract"), isLoss: true);

    /// <summary>
    /// The "and" binds before the "or": a paid advance is enough by itself, while songs still to
    /// come count only when they aren't unpaid.
    /// </summary>
    private string Unwritten =>
        contract.IsAdvancePaid || ProposedSongsManager.SongsToCome(contract.BandID) > 0 && !ProposedSongsManager.IsUnpaid(contract.BandID)
            ? " The songs you've already paid for won't be written." : "";

    /// <summary>
    /// Read at each use, so the notes and the question reckon with the money of that moment.
    /// </summary>
    private static decimal Balance => PlayerLabelManager.Instance.GetCurrentBalance();
    private static string Dollars(decimal amount) => UIMaster.Dollars((long)amount);

    private void Do(string what, Action<PlayerNPCContracts, string> work, string done, string failed)
    {
        // On failure the dialog stays open and nothing is saved, so the player can try again.
        if (!PlayerLabelManager.Instance.DoWhole(what, () => work(contract, ArtistName)))
        {
            main?.ShowErrorToast(failed, 3000);
            return;
        }
        GameManager.SaveGame();
        // The dialog leaves before onChanged runs, because the opener may close itself there, as
        // the act's profile does.
        Shell.Leave(this);
        onChanged();
        main?.ShowSuccessToast(done);
    }
}

/// <param name="Renewed">What a renewal would make of it; empty when it stays.</param>
public sealed record ActTerm(string Name, string Now, string Renewed)
{
    /// <summary>
    /// What the sheet shows as the term: the renewed one where it differs, otherwise the present
    /// one.
    /// </summary>
    public string Value => Renewed == "" ? Now : Renewed;
}
