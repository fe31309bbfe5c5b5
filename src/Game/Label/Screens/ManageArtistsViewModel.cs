/*
 * Shows the label's acts with one of them selected, and offers the step that suits that act.
 * LoadArtistData rebuilds the row, decides who is selected and ends in Show, which sets the names
 * on the poster and refreshes the view. It runs at the start, on return to the screen, when the
 * label's data changes and after the own band's contract was signed or ended. MainText and Act
 * sort the selected act by the same conditions in the same order, so a change to one needs the
 * other. The view model must be disposed to stop listening for label changes.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The label's acts in a row. One of them is in the light; the player's own band may stand among them.</summary>
public sealed class ManageArtistsViewModel : ViewModelBase
{
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    private readonly MainViewModel? main;

    public ManageArtistsViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        // Selected is read when the command runs, not when it's made, so it's the act shown at
        // that moment; there must be one.
        ArtistOptionsCommand = new DelegateCommand(() => Shell.Open(new CoreActionsDialogViewModel(main, Selected!)));
        ViewArtistProfileCommand = new DelegateCommand(() => Shell.Open(new ArtistProfileViewModel(main, Selected!)));
        MainCommand = new DelegateCommand(Act);
        LoadArtistData();
        PlayerLabelManager.OnLabelDataChanged += Reload;
    }

    public string LabelName { get; private set; } = "";
    public IReadOnlyList<ArtistItemViewModel> SignedArtists { get; private set; } = [];

    /// <summary>All who stand in the row.</summary>
    public IReadOnlyList<ArtistItemViewModel> Acts { get; private set; } = [];

    /// <summary>Who is in the light; nobody when the label has no act.</summary>
    public ArtistItemViewModel? Selected { get; private set; }

    public int MaxArtistSlots { get; private set; }
    /// <summary>
    /// Only SignedArtists count: the own band that LoadArtistData adds to Acts takes no slot here.
    /// </summary>
    public bool HasFreeSlots => SignedArtists.Count < MaxArtistSlots;
    public bool IsEmpty => Acts.Count == 0;
    public string ArtistSlotText => $"{SignedArtists.Count}/{MaxArtistSlots} Artists";

    public ICommand GoBackCommand { get; }
    public ICommand SignNewArtistCommand { get; } = new DelegateCommand(XamlManager.NavigateToScouting);
    public ICommand ArtistOptionsCommand { get; }
    public ICommand ViewArtistProfileCommand { get; }

    /// <summary>What the act in the light needs most.</summary>
    public ICommand MainCommand { get; }
    /// <summary>
    /// The first match wins: an act that is both ending and idle is offered a renewal. An act that
    /// needs nothing gets an empty text, which turns HasMain off.
    /// </summary>
    public string MainText => Selected switch
    {
        null => "",
        { IsOwnBand: true } => IsParting ? "End Contract" : "Sign to Label",
        { IsEnding: true } => "Renew contract",
        { IsIdle: true } => "Choose an action",
        _ => ""
    };
    public bool HasMain => MainText != "";

    /// <summary>All that is left to do ends something: it doesn't ask to be pressed.</summary>
    public bool IsParting => Selected is { IsOwnBand: true } && Manager.IsPlayerBandSelfSigned();

    /// <summary>What an ending contract would be renewed on.</summary>
    public IReadOnlyList<ActTerm> RenewalTerms => Selected is { IsEnding: true } ? Review().Terms : [];

    /// <summary>The names at the poster's places: a band steps forward with its members, the others stay in the row.</summary>
    public IReadOnlyList<string> People { get; private set; } = [];
    public string Step { get; private set; } = "";

    public override void ComeBack() => LoadArtistData();

    public void LoadArtistData()
    {
        // Without a label the lists and the selection stay as they were, and the view isn't told
        // anything.
        if (LabelManagerHelper.CurrentLabelFromDatabase is not { } label)
            return;
        (LabelName, MaxArtistSlots) = (label.Name, label.MaxArtistSlots);
        // Must be taken before Acts is replaced, as newcomers are recognised by not being in it.
        var known = Acts.Select(act => act.Name).ToHashSet();
        SignedArtists = ArtistItemViewModel.All(Show);
        Acts = Manager.CanSignPlayerBand() || Manager.IsPlayerBandSelfSigned() ? [.. SignedArtists, ArtistItemViewModel.OwnBand(Show)] : SignedArtists;
        // The rows have just been built anew, so the earlier selection is found again by name.
        var current = Acts.FirstOrDefault(act => act.Name == Selected?.Name);
        // Whoever has just been given work makes room for the next that waits for it.
        var next = Selected is { IsIdle: true } && current is { IsIdle: false } ? Acts.FirstOrDefault(act => act.IsIdle) : null;
        // An act that has just signed is the first to be given some.
        var signed = known.Count == 0 ? null : SignedArtists.FirstOrDefault(act => !known.Contains(act.Name));
        // A newcomer goes first, then the next idle act, then whoever was selected; the rest only
        // decides when none of these exists, as on the first load. There known is empty, and
        // without the check for that everybody would pass for a newcomer.
        Show(signed ?? next ?? current ?? Acts.FirstOrDefault(act => act.IsEnding) ?? Acts.FirstOrDefault(act => act.IsIdle) ?? Acts.FirstOrDefault());
    }

    /// <summary>
    /// A method of its own, so that Dispose can remove the very handler that was added; the label
    /// it's given isn't used.
    /// </summary>
    private void Reload(LabelData label) => LoadArtistData();

    /// <summary>
    /// Also handed to each act of the row as its callback, so a press and a reload take the same
    /// path.
    /// </summary>
    private void Show(ArtistItemViewModel? chosen)
    {
        Selected = chosen;
        foreach (var act in Acts)
            act.IsSelected = act == chosen;
        // The player has a place of their own.
        var others = new Queue<string>(SignedArtists.Where(act => act != chosen).Select(act => act.Name));
        // Hands out the other acts in order, then empty names, so that People always has seven
        // places.
        string Next() => others.TryDequeue(out var name) ? name : "";
        var members = chosen?.Members ?? [];
        Step = chosen is { IsOwnBand: true } ? "own" : members.Count > 1 ? "band" : "";
        // The places are filled from left to right. A band of A, B and C beside the acts X and Y
        // gives X, B, Y, C, two empty names and A. A duo leaves C's place empty, and members after
        // the third aren't shown. A single name comes first, with up to six others behind it.
        People = members.Count > 1
            ? [Next(), members[1], Next(), members.ElementAtOrDefault(2) ?? "", Next(), Next(), members[0]]
            : [chosen?.Name ?? "", Next(), Next(), Next(), Next(), Next(), Next()];
        OnPropertyChanged("");
    }

    private void Act()
    {
        if (Selected!.IsOwnBand)
            HandlePlayerBandAction();
        else if (Selected.IsEnding)
            Shell.Open(Review());
        else
            ArtistOptionsCommand.Execute(null);
    }

    /// <summary>
    /// Needs a contract on the selected act; both callers check IsEnding first. LoadArtistData goes
    /// along as the callback.
    /// </summary>
    private ContractReviewViewModel Review() => new(main, Selected!.Contract!, Selected.Name, LoadArtistData);

    private void HandlePlayerBandAction()
    {
        if (Manager.IsPlayerBandSelfSigned())
        {
            Shell.Question("End the contract?",
                $"{GameManager.bandName} will no longer be signed to {LabelName}. Records that are out stay as they are. {Royalties.OwnSharesInWords}", "End Contract", "Cancel", EndOwnContract, isPromise: true);
            return;
        }
        // Counts on a label marked as the player's own being in the database.
        var label = Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE isPlayerOwned = 1")!;
        var (elsewhere, home) = Releases.GetPlayerOwnedLabelInfluenceMultipliers(label);
        var onlyStreams = Manager.GetCurrentLabelSize() == LabelSize.Regional ? ", where they only stream" : "";
        // A full share at home gives no warning at all. Otherwise shares become whole percentages:
        // 0.35 at home and 0.1 elsewhere read as 35% and 10%.
        var reach = home == 1 ? ""
            : $" But they'd only reach {100 * home:0}% of today's listeners in {Regions.NameInText(label.Location)} and {100 * elsewhere:0}% elsewhere{onlyStreams}. A bigger label only helps new records.";
        var others = ContractManager.HasOffers() || DemoManager.AwaitsAnswer ? " You'd also turn down all other labels that want you or are hearing your demo." : "";
        // With no drawback to tell of, the band is signed at once, without a question.
        if (reach + others == "")
            SignOwnBand();
        else
            Shell.Question("Sign to your label?", $"You'd get everything your records earn.{reach}{others}", "Sign", "Cancel", SignOwnBand, isPromise: true);
    }

    private void SignOwnBand()
    {
        if (Manager.CreatePlayerAutoContract())
            main?.ShowSuccessToast($"Signed {GameManager.bandName} to your label!");
        else
            main?.ShowErrorToast("Failed to sign to label", 3000);
        // Reloads after a failure, too, so the row and the button follow the stored state.
        LoadArtistData();
    }

    private void EndOwnContract()
    {
        if (Manager.TerminatePlayerAutoContract())
            main?.ShowSuccessToast("Ended contract for " + GameManager.bandName);
        else
            main?.ShowErrorToast("Failed to end contract", 3000);
        LoadArtistData();
    }

    protected override void Dispose(bool disposing)
    {
        // The event is static and would otherwise keep this view model alive and reloading after
        // its screen is gone.
        PlayerLabelManager.OnLabelDataChanged -= Reload;
        base.Dispose(disposing);
    }
}
