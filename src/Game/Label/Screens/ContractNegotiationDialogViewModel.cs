/*
 * Holds an offer while the player shapes it, and signs the act once it agrees. The act's tier
 * fixes the bounds and the type of contract; the setters keep each term within them and refresh
 * the whole view. Score weighs three of the terms, and Response turns that into words, a colour
 * and a yes or no. Obstacle looks at the label's side instead: tier, places and money. A press
 * runs OfferContract, which turns back a refused offer or hands Sign to the purse; Sign stores
 * signing and contract in one go, then saves and calls onSigned.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The terms on which an act would sign with the label. Its answer follows every change.</summary>
public sealed class ContractNegotiationDialogViewModel : ViewModelBase
{
    /// <summary>
    /// In months, and the same for every tier.
    /// </summary>
    private const int ShortestContract = 12, LongestContract = 60, UsualContract = 24;

    /// <summary>
    /// May be null; then the toasts are skipped and everything else runs as usual.
    /// </summary>
    private readonly MainViewModel? main;
    private readonly Action onSigned;
    private readonly Terms terms;
    /// <summary>
    /// Limits the inbox to one rejection for each opened dialog; the toast still comes at every
    /// refused press.
    /// </summary>
    private bool isRefusalWritten;
    /// <summary>
    /// The constructor sets these to the middle of the tier's bounds, past the setters and so
    /// without a notification. Whole albums round down: tier S starts at $300,000, 25% and 1 album.
    /// </summary>
    private decimal advanceAmount;
    private float royaltyRate;
    private int albumCommitment, contractLength = UsualContract;

    /// <summary>
    /// Each upper bound must lie above its lower one, because Score divides by the differences.
    /// </summary>
    private sealed record Terms(decimal MinAdvance, decimal MaxAdvance, float MinRoyalty, float MaxRoyalty, int MinAlbums, int MaxAlbums, string ContractType);

    /// <param name="onSigned">The act has left the pool.</param>
    public ContractNegotiationDialogViewModel(MainViewModel? main, ScoutableArtistViewModel artist, Action onSigned)
    {
        (this.main, this.onSigned, Artist) = (main, onSigned, artist);
        // The better the tier, the more money it wants ahead, but the smaller the share and the
        // fewer albums. Tier D and any unknown letter take the last arm.
        terms = artist.TierLetter switch
        {
            "S" => new(100_000, 500_000, 0.15f, 0.35f, 1, 2, DealType.Standard),
            "A" => new(50_000, 200_000, 0.20f, 0.40f, 1, 3, DealType.Standard),
            "B" => new(25_000, 100_000, 0.25f, 0.45f, 2, 4, DealType.Standard),
            "C" => new(10_000, 50_000, 0.30f, 0.50f, 2, 5, DealType.ThreeSixty),
            _ => new(5_000, 25_000, 0.35f, 0.55f, 3, 6, DealType.ThreeSixty)
        };
        (advanceAmount, royaltyRate, albumCommitment) = ((MinAdvance + MaxAdvance) / 2, (MinRoyalty + MaxRoyalty) / 2, (MinAlbums + MaxAlbums) / 2);
        OfferContractCommand = new DelegateCommand(OfferContract);
    }

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public ScoutableArtistViewModel Artist { get; }
    public ICommand OfferContractCommand { get; }

    public decimal MinAdvance => terms.MinAdvance;
    public decimal MaxAdvance => terms.MaxAdvance;
    public float MinRoyalty => terms.MinRoyalty;
    public float MaxRoyalty => terms.MaxRoyalty;
    public int MinAlbums => terms.MinAlbums;
    public int MaxAlbums => terms.MaxAlbums;
    public int MinLength => ShortestContract;
    public int MaxLength => LongestContract;
    public string ContractType => terms.ContractType;

    public string AdvanceAmountText => $"${AdvanceAmount:N0}";
    public string AdvanceLabel => $"Advance every {CoreActionsDialogViewModel.Batch}";
    public string AdvanceNote => "A bigger advance barely improves the songs.";
    public string RoyaltyRateText => $"{100 * RoyaltyRate:F1}%";

    public string OwnShareText
    {
        get
        {
            // A share of 0 for the act shows what label and act divide between them. The label's
            // part is rounded first and the act's is what remains, so the two printed sums don't
            // drift apart by rounding each on its own.
            var (shared, own) = (100 * RecordIncome.ShareOf(0), MathF.Round(100 * RecordIncome.ShareOf(RoyaltyRate)));
            // Added only when the offered royalty is above what a renewal allows, since only then
            // would the label's part change.
            var renewed = RoyaltyRate > LabelMode.ContractManager.MostAfterRenewal
                ? $" After a renewal, you get ${100 * RecordIncome.ShareOf(LabelMode.ContractManager.MostAfterRenewal):F0}." : "";
            return $"Of every $100 their records earn, you get ${own:F0}, the act ${shared - own:F0}, and stores the rest.{renewed}";
        }
    }

    public string AlbumCommitmentText => AlbumCommitment == 1 ? "1 album" : $"{AlbumCommitment} albums";
    public string ContractLengthText => $"{ContractLength} months";
    public string SigningCostLabel =>
        $"Signing cost, then ${PlayerLabelManager.CalculateArtistSupportCosts(1, LabelManagerHelper.CurrentLabelFromDatabase?.Level ?? 0):N0} a week";
    public string SigningCostText => UIMaster.Dollars((long)Artist.SigningCost);

    /// <summary>An act that can't be paid for songs is no use; empty for one that can.</summary>
    public string SigningCostNote => Obstacle == "" && Manager.GetCurrentBalance() - Artist.SigningCost is var left && left < AdvanceAmount
        ? $"That leaves your label with {UIMaster.Dollars((long)left)}, too little to pay their advance." : "";

    /// <summary>What keeps the label from signing the act on any terms, money last: it helps only where nothing else is in the way. Empty when nothing is.</summary>
    public string Obstacle => !Manager.CanSignTier(Artist.TierLetter) ? "Your label is too small for them."
        : !Manager.CanSignArtist(1) ? "All places on your label are taken."
        : Manager.GetCurrentBalance() is var balance && balance < Artist.SigningCost
            ? (balance < 0 ? $"Your label is {ShortNumber.Balance((long)-balance)} in debt. " : "")
                + $"You need {ShortNumber.Balance((long)(Artist.SigningCost - balance))} more to sign them."
            : "";

    /// <summary>
    /// Needs both sides: the act agrees, and nothing on the label's side stands in the way.
    /// </summary>
    public bool IsReady => IsNegotiationSuccessful && Obstacle == "";

    /// <summary>What a press does: who agrees signs at once.</summary>
    public string OfferText => IsNegotiationSuccessful ? "Sign contract" : "Offer contract";

    public decimal AdvanceAmount { get => advanceAmount; set => Change(ref advanceAmount, Math.Clamp(value, MinAdvance, MaxAdvance)); }
    public float RoyaltyRate { get => royaltyRate; set => Change(ref royaltyRate, Math.Clamp(value, MinRoyalty, MaxRoyalty)); }
    public int AlbumCommitment { get => albumCommitment; set => Change(ref albumCommitment, Math.Clamp(value, MinAlbums, MaxAlbums)); }
    /// <summary>
    /// The one term that Score leaves out: a longer contract neither pleases nor annoys the act.
    /// </summary>
    public int ContractLength { get => contractLength; set => Change(ref contractLength, Math.Clamp(value, ShortestContract, LongestContract)); }

    /// <summary>Much money, a large share and few albums please an act.</summary>
    private float Score
    {
        get
        {
            // Each part runs from 0 to 1 and counts the same. Tier B at $62,500, 35% and 3 albums
            // gets 0.5 three times, so 0.5, and refuses; raising the advance to $100,000 makes it
            // 2 / 3, and it agrees.
            var advance = (float)((AdvanceAmount - MinAdvance) / (MaxAdvance - MinAdvance));
            var royalty = (RoyaltyRate - MinRoyalty) / (MaxRoyalty - MinRoyalty);
            // Turned round, because fewer albums please more. The cast comes before the division,
            // without which whole numbers would drop the fraction: 3 albums between 2 and 4 give
            // 0.5.
            var albums = 1 - (float)(AlbumCommitment - MinAlbums) / (MaxAlbums - MinAlbums);
            return (advance + royalty + albums) / 3;
        }
    }

    /// <summary>
    /// Agreement begins at 0.6, so an act that still asks for slight changes signs all the same.
    /// </summary>
    private (string Text, string Colour, bool IsAgreed) Response => Score switch
    {
        >= 0.8f => ("These terms look excellent! I'm ready to sign!", Tone.Good, true),
        >= 0.6f => ("I'm interested, but could we adjust the terms slightly?", Tone.Waiting, true),
        >= 0.4f => ("These terms are concerning. We need to negotiate further.", Tone.Bad, false),
        _ => ("I can't accept these terms. This deal isn't working for me.", Tone.Bad, false)
    };

    public string ArtistResponse => Response.Text;
    public string Verdict => IsNegotiationSuccessful ? $"{Artist.Name} would sign." : $"{Artist.Name} won't sign.";
    public string ResponseColor => Response.Colour;
    public bool IsNegotiationSuccessful => Response.IsAgreed;

    private void Change<T>(ref T field, T value)
    {
        field = value;
        // An empty name tells the bindings that every property may have changed. One term moves
        // the texts, the verdict, the notes and the readiness together, so naming just that term
        // would leave the others stale.
        OnPropertyChanged("");
    }

    private void OfferContract()
    {
        if (!IsNegotiationSuccessful)
        {
            main?.ShowErrorToast("The artist is not satisfied with the current terms", 3000);
            if (!isRefusalWritten)
                InboxManager.Instance.AddContractRejectedMessage(Artist.Name, ArtistResponse.TrimEnd('.'));
            isRefusalWritten = true;
            return;
        }
        // With an obstacle in the way the sum to confirm is 0, as no signing cost is due. If the
        // signing is then turned down, Sign tells the player why.
        Manager.Purse.AskFirst("Sign contract", Obstacle == "" ? (double)Artist.SigningCost : 0, "Sign", Sign);
    }

    private void Sign()
    {
        // Kept apart from isDone: this says whether the label could take the act, isDone whether
        // the work ran through.
        var isSigned = false;
        var isDone = Manager.DoWhole("Signing " + Artist.Name, () =>
        {
            (isSigned, var artistId, var bandId) = Manager.SignScoutedArtist(Artist.Id);
            // A refused signing isn't an error; returning quietly leads to the message that names
            // the reason.
            if (!isSigned)
                return;
            var contract = ProposedSongsManager.CreatePlayerNPCContract(artistId, bandId, Manager.GetCurrentLabelId(),
                AdvanceAmount, RoyaltyRate, AlbumCommitment, ContractLength, ContractType);
            // By now the act is signed, so a missing contract or work status has to fail the whole
            // step. Returning here would pass for success.
            if (contract < 1 || !ProposedSongsManager.SetArtistWorkStatus(bandId, ProposedSongsManager.ArtistWorkStatus.Idle, "", null))
                throw new InvalidOperationException("The contract could not be stored.");
        });
        // Has to be asked first: when storing the contract throws, isSigned is already true.
        if (!isDone)
        {
            main?.ShowErrorToast("Failed to create contract", 3000);
        }
        else if (!isSigned)
        {
            main?.ShowErrorToast(GetSigningFailureMessage(), 3000);
        }
        else
        {
            GameManager.SaveGame();
            main?.ShowSuccessToast($"{Artist.Name} has signed with your label!");
            onSigned();
        }
    }

    private string GetSigningFailureMessage()
    {
        // Looks for the reason afresh: money, then places, then tier. If none of them explains it,
        // the general message is left.
        var balance = Manager.GetCurrentBalance();
        if (balance < Artist.SigningCost)
            return $"Insufficient funds to sign {Artist.Name}. Need ${Artist.SigningCost:N0}, have {UIMaster.Dollars((long)balance)}";
        // Without a label there are 0 places, so even 0 signed acts count as full.
        var (signed, slots) = (Manager.GetSignedArtists().Count, LabelManagerHelper.CurrentLabelFromDatabase?.MaxArtistSlots ?? 0);
        if (signed >= slots)
            return $"No available artist slots. You have {signed}/{slots} slots filled.";
        return Manager.CanSignTier(Artist.TierLetter) ? $"Failed to sign {Artist.Name}. Please try again."
            : $"Your label cannot sign {Artist.TierLetter} tier artists yet.";
    }
}
