/*
 * Shows the player's studio beside the level that can be bought next, and sells that level.
 * LoadStudioData reads the studio and Next through PersonalStudioManager, and the texts are worked
 * out from these two and the player's money whenever they are read. UpgradeCommand runs Ask, which
 * hands UpgradeStudio to Purse as the action behind its question. A successful purchase loads the
 * data again, so that the page moves on to the following level.
 */
namespace KEL;

/// <summary>The player's own studio: how good it is, and what the next level costs.</summary>
public sealed class PersonalStudioViewModel : ViewModelBase, IDialog
{
    /// <summary>The best who works for nothing.</summary>
    private readonly SessionChoice producer = SessionChoice.LoadProducers(teamFee: null)
        .OrderBy(choice => choice.Cost).ThenByDescending(choice => choice.Quality).First();

    /// <summary>Fewer points of quality aren't worth an upgrade.</summary>
    private const float WorthPaying = 0.75f;

    /// <summary>
    /// A blank studio until LoadStudioData replaces it, so the properties below need no null check.
    /// </summary>
    private PlayerStudio studio = new();

    public PersonalStudioViewModel()
    {
        // The commands have to exist before LoadStudioData runs, because it ends by calling
        // UpgradeCommand.
        UpgradeCommand = new DelegateCommand(Ask, () => Next is not null && CanAffordUpgrade);
        CloseCommand = new DelegateCommand(() => Cancelled?.Invoke(this, EventArgs.Empty));
        LoadStudioData();
    }

    public event EventHandler? Cancelled;

    public bool IsOwned => studio.IsOwned;
    public int CurrentLevel => studio.CurrentLevel;
    public int CurrentQuality => studio.Quality;
    /// <summary>
    /// A temporary SessionChoice, marked as the player's own studio, derives the place from the
    /// current quality, so the rule for it stays in SessionChoice.
    /// </summary>
    public string Place => "session:" + new SessionChoice("", "", "", CurrentQuality, 0) { IsStudio = true, IsOwn = true }.Place;

    /// <summary>What the next purchase brings; none at the top.</summary>
    public StudioUpgradeLevel? Next { get; private set; }

    public string NextLevelName => Next?.LevelName ?? "Max Level";
    public string NextDescription => Next?.Description ?? "Your studio is fully upgraded!";

    /// <summary>What the upgrade does for the player's own genre.</summary>
    public string NextOutlook => !IsOwned || Next is null ? "" : (QualityIn(Next.Quality) - QualityIn(CurrentQuality)) switch
    {
        < WorthPaying => "This upgrade hardly improves your songs.",
        var gain => $"This upgrade makes your songs about {gain:0} point(s) better.".WithPlurals()
    };

    public string DisplayCurrentQuality => $"{CurrentQuality}%";
    public string DisplayNextQuality => $"{Next?.Quality}%";
    public string DisplayNextWeeklyCost => Weekly(Next?.WeeklyCost ?? 0);
    public string DisplayWeeklyCost => Weekly(PersonalStudioManager.WeeklyUpkeep);
    public string DisplayTotalInvested => $"${studio.TotalInvested:N0}";
    public string DisplayPlayerMoney => UIMaster.Dollars(Attributes.money);
    public bool CanAffordUpgrade => Next is not null && Attributes.CanPay(Next.UpgradeCost);
    public string UpgradeButtonText => $"{(IsOwned ? "Upgrade" : "Purchase")} for {Next?.DisplayCost}";
    public string HeaderText => IsOwned ? $"Personal Studio - Level {CurrentLevel}" : "Personal Studio";
    public string StatusText =>
        $"{Status} {(AchievementManager.playerStats.ProducesForOthers ? "Songs you produce for other acts don't depend on your own studio." : "")}".Trim();

    /// <summary>
    /// The payment plan is mentioned only for an owned studio with halved weeks left. Otherwise
    /// this is empty, and StatusText trims the space that remains.
    /// </summary>
    private string Status => !IsOwned ? "Sessions are free. The studio pays off if you record two songs a week."
        : PersonalStudioManager.HalvedWeeks is > 0 and var weeks ? $"Your payment plan halves its upkeep for {weeks} more week(s).".WithPlurals()
        : "";

    public DelegateCommand UpgradeCommand { get; }
    public DelegateCommand CloseCommand { get; }

    /// <summary>
    /// Letting go of the subscribers means that CloseCommand reaches nobody once the dialog is
    /// disposed.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
        if (disposing)
            Cancelled = null;
        base.Dispose(disposing);
    }

    /// <summary>What such a studio brings to a song, of which the recording is half.</summary>
    private float QualityIn(int studio) => Performance.Usual([Attributes.genre], studio, producer.Quality).Plain / 2;

    private static string Weekly(double upkeep) => $"${upkeep:N0}/week";

    private void LoadStudioData()
    {
        Loop.Call(() =>
        {
            studio = PersonalStudioManager.GetPlayerStudio();
            // Depends on the studio read just before: at level 2 it looks up level 3, and at the
            // top it stays null, which also disables UpgradeCommand.
            Next = studio.IsMaxLevel ? null : PersonalStudioManager.GetUpgradeLevel(studio.CurrentLevel + 1);
        }, "[PersonalStudioViewModel] Error loading studio data");
        OnPropertyChanged("");
        // Whether the command can run depends on Next, which may just have changed.
        UpgradeCommand.RaiseCanExecuteChanged();
    }

    /// <summary>Nobody gets rid of the upkeep again, and the next, dearer level lies in the same place.</summary>
    private void Ask()
    {
        // Keeps one level for the whole question, so that its name, price and weekly cost belong
        // together.
        if (Next is not { } level)
            return;
        Purse.Own.AskFirst(level.LevelName, level.UpgradeCost, "Buy it", UpgradeStudio,
            $"Your studio then costs ${level.WeeklyCost:N0} a week, for good.");
    }

    private void UpgradeStudio()
    {
        // The first studio is purchased and later ones are upgraded. Both calls return whether
        // they succeeded.
        if (!(IsOwned ? PersonalStudioManager.UpgradeStudio() : PersonalStudioManager.PurchaseStudio()))
        {
            Log.Warn("[PersonalStudioViewModel] Failed to upgrade/purchase studio");
            // After a failure nothing is loaded again, so the page keeps showing the level it
            // offered.
            return;
        }
        LoadStudioData();
    }
}
