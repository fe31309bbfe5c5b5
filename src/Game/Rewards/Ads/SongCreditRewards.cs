namespace KEL;

/// <summary>
/// What a video brings after a turn: skill points, a bonus, or on a telephone progress toward a song credit. Credits are
/// the backend's: the advertising service tells it what was watched, and the game only asks how that went.
/// </summary>
public sealed partial class SongCreditRewards : SceneComponent
{
    private const double SecondsBetweenAccountChecks = 1;
    private const string ForXp = "Watch Ad for XP", ForBonus = "Watch Ad for Bonus";

    private Account account = new(null, "", null);
    private int shopUsers;
    private bool suspended;
    private double nextAccountCheck;

    /// <summary>All that is known of one account. Another one begins anew, and late answers to the first find nobody.</summary>
    private sealed class Account(string? uid, string environment, AccountSessionStamp? session)
    {
        public string? Uid => uid;
        public string Environment => environment;
        public AccountSessionStamp? Session => session;
        public bool IsCurrent => uid == SongCreditRewards.Uid && environment == CreditEnvironment && AccountSession.Instance.IsCurrentSession(session);

        public SongCreditRewardStatus? Status { get; set; }
        public string Message { get; set; } = "Song Credit ad offers are unavailable.";
        public RewardRecovery? Recovery { get; set; }
        public TurnRewardChoice? Choice { get; set; }
        public bool IsWatching { get; set; }
        public bool IsSelecting { get; set; }
        public bool IsChecking { get; set; }
        public bool IsPolling { get; set; }
        public bool HasUnreadableRecovery { get; set; }
        public int Turns { get; set; }
    }

    public static SongCreditRewards Ensure() => Scene.Ensure<SongCreditRewards>("SongCreditRewards");

    static SongCreditRewards() => Loop.OnReset(() => Credited = null);

    /// <summary>The player has earned a credit: whoever shows the balance asks for it again.</summary>
    public static event Action? Credited;

    public SongCreditRewardStatus? Status => account.Status;
    public string Message => account.Message;
    public bool IsSongCreditOffer => account.Choice is { songCredit: true };
    public bool SelectingOrShowing => account.IsWatching || account.IsSelecting;
    public bool Busy => SelectingOrShowing || account.Recovery is not null;
    public string OfferText => Status?.Offer ?? "Watch an ad toward 1 Song Credit";

    public string DetailText => Status is not { } status ? Message : $"{Message}\n{status.Progress}"
        + $" · Ads today {status.verified_ads_today}{(status.daily_ad_limit > 0 ? $"/{status.daily_ad_limit}" : "")}"
        + $" · Credits today {status.credits_earned_today}{(status.daily_credit_limit > 0 ? $"/{status.daily_credit_limit}" : " · No daily cap")}"
        + (!status.eligible && status.next_eligible_at != "" ? "\nNext available: " + status.next_eligible_at : "")
        + (status.resets_at != "" ? "\nResets: " + status.resets_at : "");

    /// <summary>The reward that this turn offers, whether it was taken or not; none before the first turn.</summary>
    internal TurnRewardChoice? Choice => account.Choice;

    private static string CreditEnvironment => SongRecordingService.SongCreditEnvironment;
    private static string? Uid => CloudBootstrap.IsInitializationComplete ? Cloud.Accounts.User?.Uid : null;
    private static bool IsTelephone => Machine.Device.Platform is "IPhonePlayer" or "Android";
    private static string Unit => AdsManager.SongCreditRewardAdUnit;

    /// <summary>Somebody can see how it went.</summary>
    private bool Relevant => !suspended && (shopUsers > 0 || HomeScreen.instance is { Header.WatchAdForRewardButton.IsShown: true });

    /// <summary>A screen opens that shows the player's credits: what is under way is followed.</summary>
    public void OpenShop()
    {
        shopUsers++;
        Follow();
    }

    public void CloseShop() => shopUsers = Math.Max(shopUsers - 1, 0);

    /// <summary>This turn's ordinary reward is used.</summary>
    public void ConsumeNormal()
    {
        if (account.Choice is not { } choice)
            return;
        choice.consumed = true;
        TrySaveChoice();
    }

    /// <summary>A used offer hides both gifts that it stood for.</summary>
    public bool SuppressGift(string description) => account.Choice is { songCredit: true, consumed: true } && description is ForXp or ForBonus;

    public string GiftText(string description)
    {
        if (!IsSongCreditOffer || description is not (ForXp or ForBonus))
            return description;
        var offer = account.Recovery is not null ? "Pending ad verification" : account.Choice!.consumed ? Message : OfferText;
        return $"{offer}\n{Status?.Progress}";
    }

    protected override void Created() => Loop.Paused += OnPaused;

    protected override void Destroyed() => Loop.Paused -= OnPaused;

    protected override void Frame()
    {
        if (FrameClock.Real < nextAccountCheck)
            return;
        nextAccountCheck = FrameClock.Real + SecondsBetweenAccountChecks;
        var before = account;
        Bind();
        if (account != before)
            Follow();
    }

    private void OnPaused(bool isPaused)
    {
        suspended = isPaused;
        if (!isPaused)
            Follow();
    }

    /// <summary>Follows the account that is signed in.</summary>
    private void Bind()
    {
        if (account.Session is not null && account.IsCurrent)
            return;
        account = new(Uid, CreditEnvironment, AccountSession.Instance.CaptureSession());
        LoadRecovery();
        Tell();
    }

    private static void Tell() => HomeScreen.instance?.Header.WatchAdForRewardButton.Refresh();
}
