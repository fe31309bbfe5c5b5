/*
 * Shows the backend's challenges by tab, one tab's list at a time. Choosing a tab, refreshing and
 * coming back to the screen all end in LoadSelectedTab, which numbers the request and asks the
 * backend. The answer goes to Show or Fail, and these act only if the number is still the latest.
 * The completed tab asks twice and merges both answers first. Opening the screen also tries to
 * collect rewards that are still outstanding.
 */
using System.Collections.ObjectModel;
using static KEL.ChallengeService;

namespace KEL;

/// <summary>Goals that the backend sets for some weeks, and what they bring.</summary>
public sealed class ChallengesHubViewModel : NotifyPropertyChanged
{
    private const string Completed = "Completed";

    /// <summary>
    /// The keys are both the tab titles and the values of selectedTab, and the values are what the
    /// backend is asked for. A tab whose title has no entry here would make the lookup in
    /// LoadSelectedTab throw.
    /// </summary>
    private static readonly Dictionary<string, string> TabStatusMap = new()
    {
        ["Active"] = "ACTIVE", ["Upcoming"] = "UPCOMING", [Completed] = "COMPLETED", ["Vault"] = "VAULTED"
    };

    private string selectedTab = "Active";

    /// <summary>Answers to earlier questions come late, and are dropped.</summary>
    private int loads;

    public ChallengesHubViewModel()
    {
        Tabs = [.. ChallengeTabViewModel.Strip(SelectTab, [.. TabStatusMap.Keys])];
        GoBackCommand = new(() => Shell.Leave(this));
        OpenTrophyRoomCommand = new(() => XamlManager.NavigateToTrophyRoom());
        RefreshCommand = new(LoadSelectedTab);
        ViewUpcomingCommand = new(() => SwitchToTab("Upcoming"));
        ViewVaultCommand = new(() => SwitchToTab("Vault"));
        // Comes after the commands are set, because UpdateEmptyState hands two of them on as
        // EmptyStateCommand and would pass null before that.
        LoadSelectedTab();
        CollectRewards();
    }

    public string Subtitle => "Take on time-limited goals and earn exclusive rewards.";
    public string SummaryText { get; private set => SetProperty(ref field, value); } = "";

    public bool IsLoading
    {
        get;
        private set
        {
            // Both are computed from IsLoading and have no setter of their own, so a binding hears
            // of their change only from here.
            if (SetProperty(ref field, value))
                OnPropertiesChanged(nameof(IsEmpty), nameof(IsWaiting));
        }
    }

    /// <summary>There is nothing to show until the backend has answered.</summary>
    public bool IsWaiting => IsLoading && Challenges.Count == 0;

    public string? ErrorMessage
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertiesChanged(nameof(HasError), nameof(IsEmpty));
        }
    }

    public bool HasError => !string.IsNullOrEmpty(ErrorMessage);

    public bool HasNoChallenges
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsEmpty));
        }
    } = true;

    /// <summary>The backend has answered, and there is nothing.</summary>
    public bool IsEmpty => HasNoChallenges && !IsLoading && !HasError;

    public string EmptyStateTitle { get; private set => SetProperty(ref field, value); } = "";
    public string EmptyStateMessage { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>Where there may be something instead; empty where there is no such tab.</summary>
    public string EmptyStateAction { get; private set => SetProperty(ref field, value); } = "";

    public DelegateCommand? EmptyStateCommand { get; private set => SetProperty(ref field, value); }
    public ObservableCollection<ChallengeTabViewModel> Tabs { get; }
    public ObservableCollection<ChallengeCardViewModel> Challenges { get; } = [];

    /// <summary>The first of them, whose prize stands beside the list.</summary>
    public ChallengeCardViewModel? Foremost
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(WallStep));
        }
    }

    public string WallStep => Foremost is null ? "" : "award";
    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand OpenTrophyRoomCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand ViewUpcomingCommand { get; }
    public DelegateCommand ViewVaultCommand { get; }

    /// <summary>
    /// Goes through the tab's own command, as if the tab had been pressed. A title without a tab
    /// does nothing.
    /// </summary>
    public void SwitchToTab(string tabTitle) => Tabs.FirstOrDefault(tab => tab.Title == tabTitle)?.SelectCommand.Execute();

    /// <summary>A challenge may have been claimed meanwhile.</summary>
    public override void ComeBack() => LoadSelectedTab();

    private void SelectTab(ChallengeTabViewModel chosen)
    {
        foreach (var tab in Tabs)
            tab.IsSelected = tab == chosen;
        // Cards of another tab must not stay under the new title while its answer is awaited.
        // Choosing the same tab again keeps them visible until the new ones arrive.
        if (selectedTab != chosen.Title)
            Challenges.Clear();
        selectedTab = chosen.Title;
        LoadSelectedTab();
    }

    private void LoadSelectedTab()
    {
        // Taking a new number makes each request still under way outdated, whichever tab it was
        // for.
        var load = ++loads;
        (IsLoading, ErrorMessage) = (true, null);
        // Sets the texts for the tab in advance. They don't show as an empty state yet, since
        // IsEmpty is false as long as IsLoading is true.
        UpdateEmptyState(0);
        if (selectedTab == Completed)
        {
            LoadCompletedChallenges(load);
        }
        else
        {
            // Select is lazy: the cards are built only when Show runs through them, after its
            // check of the number. An outdated answer therefore builds none, and selectedTab is
            // still the tab that was asked for.
            Instance.GetChallenges(TabStatusMap[selectedTab],
            answer => Show(load, answer.total, answer.challenges.Select(challenge => ChallengeCardViewModel.BuildCardFromApi(selectedTab, challenge))),
            message => Fail(load, message));
        }
    }

    /// <summary>Challenges that were completed, and older ones of which only the claim is left.</summary>
    private void LoadCompletedChallenges(int load)
    {
        IReadOnlyList<ChallengeData>? challenges = null;
        IReadOnlyList<ClaimHistoryData>? claims = null;
        // Both requests count down, whether they succeed or fail. If both fail, the message that
        // comes last is kept.
        var (waiting, error) = (2, "");
        Instance.GetChallenges("COMPLETED", answer => Merge(() => challenges = answer.challenges), message => Merge(() => error = message));
        Instance.GetClaimHistory(answer => Merge(() => claims = answer), message => Merge(() => error = message));

        // Notes one answer and goes on only with the second, so the order in which they arrive
        // doesn't matter.
        void Merge(Action note)
        {
            note();
            if (--waiting > 0)
                return;
            // Ids already shown. Completed challenges go in first and win over their claims: with
            // challenges a and b and claims b and c, the cards are a, b and c, and b is built from
            // the challenge.
            var shown = new HashSet<string>();
            var cards = new List<ChallengeCardViewModel>();
            foreach (var challenge in challenges ?? [])
            {
                if (challenge is { is_complete: true, challenge_id: not "" } && shown.Add(challenge.challenge_id))
                    cards.Add(ChallengeCardViewModel.BuildCardFromApi(Completed, challenge));
            }

            // A request that failed left its list null, which counts as empty here.
            foreach (var claim in claims ?? [])
            {
                if (claim.challenge_id != "" && shown.Add(claim.challenge_id))
                    cards.Add(ChallengeCardViewModel.BuildCardFromClaim(claim));
            }

            // An error matters only if there is nothing to show. If the challenges fail but the
            // history brings two claims, those two appear without an error.
            if (cards.Count == 0 && error != "")
                Fail(load, error);
            else
                Show(load, cards.Count, cards);
        }
    }

    private void Show(int load, int total, IEnumerable<ChallengeCardViewModel> cards)
    {
        if (load != loads)
            return;
        Challenges.Clear();
        // For most tabs this is where the cards are built, as the sequence is run through here for
        // the first time.
        foreach (var card in cards)
            Challenges.Add(card);
        // Must follow the filling of the list; it becomes null when no card came.
        Foremost = Challenges.FirstOrDefault();
        // The total is the one the backend reports, which need not equal the number of cards in
        // the list.
        SummaryText = $"{total} challenge(s)".WithPlurals();
        UpdateEmptyState(Challenges.Count);
        // Comes last, so that IsEmpty is first able to turn true when the count is already known.
        // Otherwise the empty state could flash up before the cards.
        IsLoading = false;
    }

    private void Fail(int load, string message)
    {
        if (load != loads)
            return;
        // The backend's message goes only to the log, and the player reads a fixed text.
        // ErrorMessage is set before IsLoading ends, so IsEmpty doesn't turn true in between.
        // Cards from an earlier load stay.
        Log.Warn($"[ChallengesHubViewModel] Failed to load {selectedTab}: {message}");
        (ErrorMessage, IsLoading) = ("Unable to load challenges. Pull to refresh.", false);
    }

    private void UpdateEmptyState(int count)
    {
        // The texts below are left alone when there are cards, because IsEmpty hides them then.
        HasNoChallenges = count == 0;
        if (count > 0)
            return;
        (EmptyStateAction, EmptyStateCommand) = selectedTab switch
        {
            "Active" => ("View Upcoming", ViewUpcomingCommand),
            "Upcoming" => ("View Vault", ViewVaultCommand),
            _ => ("", null)
        };
        (EmptyStateTitle, EmptyStateMessage) = selectedTab switch
        {
            "Active" => ("No Active Challenges", "New challenges unlock weekly based on your career progress."),
            "Upcoming" => ("Nothing Upcoming Yet", "Check back soon — new challenges are added regularly."),
            Completed => ("No Completed Challenges", "Complete active challenges to see your achievements here."),
            _ => ("The Vault Is Empty", "Past seasonal challenges will appear here once they expire."),
        };
    }

    /// <summary>Rewards that didn't arrive when they were claimed: the challenge has no button any more.</summary>
    private static void CollectRewards()
    {
        Instance.RetryQueuedRewardRedeemConfirmations();
        RewardCollection.Collect(null, rewards =>
        {
            foreach (var (reward, isNew) in rewards)
            {
                // Only new rewards are announced, and without a main view model the toast is left
                // out.
                if (isNew)
                    XamlManager.MainViewModel?.ShowSuccessToast(reward.bundle_title != "" ? $"Reward received: {reward.bundle_title}" : "Reward received");
            }
        });
    }
}
