/*
 * Shows the loading bar while a save is opened. GameManager.LoadGame applies the saved state and
 * then calls OnLoadButtonClicked, which starts Load. Load runs two routines side by side: one
 * eases the bar forward, the other upgrades the database and finishes the career's loading. Once
 * the upgrade reports real progress, the easing stops and the reports move the bar.
 */
using System.Collections;

namespace KEL;

/// <summary>The loading screen: brings the save up to date, then opens its career at home.</summary>
public class ProgressBarControllerUpgradeDb : SceneComponent
{
    /// <summary>
    /// Easing covers a share of the remaining gap, so it needs a distance at which it counts as
    /// done.
    /// </summary>
    private const float Close = 0.01f;
    private const float Speed = 3;

    public static ProgressBarControllerUpgradeDb? instance { get => field.OrNone(); private set; }

    private Routine? moving;

    /// <summary>From the start of loading until home is shown or the load has failed.</summary>
    public bool isLoading { get; private set; }

    public UiElement progressBarPanel { get; private set; } = null!;
    public UiImage progressBar { get; private set; } = null!;
    public UiText ProgressLabel { get; private set; } = null!;
    public UpgradeDatabase _UpgradeDatabase { get; private set; } = null!;

    public void OnLoadButtonClicked()
    {
        Log.Info("OnLoadButtonClicked");
        progressBar.Fill = 0;
        progressBarPanel.Active = isLoading = true;
        XamlManager.HoldLegacyInput(true);
        Run(Load());
    }

    /// <summary>Moves the bar towards its target, until it is there.</summary>
    public IEnumerator SmoothProgress(float target, float speed, string label)
    {
        while (MathF.Abs(target - progressBar.Fill) > Close)
        {
            // At speed 3, a frame of 0.1 seconds covers 30% of the gap: 0, 0.3, 0.51. The clamp
            // keeps a long frame from overshooting the target.
            UpdateProgressBarAndLabel(progressBar.Fill + (target - progressBar.Fill) * Math.Clamp(speed * FrameClock.Delta, 0, 1), label);
            yield return null;
        }
        progressBar.Fill = target;
    }

    public void UpdateProgressBarAndLabel(float progress, string label)
    {
        progressBar.Fill = progress;
        UpdateLabel($"{label} {(int)(progress * 100)}%");
    }

    public void UpdateLabel(string? label) => ProgressLabel.Text = label ?? "";

    protected override void Created()
    {
        instance ??= this;
        progressBarPanel = new UiElement("ProgressBarPanel", Object) { Active = false };
        progressBar = new UiImage("ProgressBar", progressBarPanel) { Fill = 0 };
        ProgressLabel = new UiText("ProgressLabel", progressBarPanel);
        _UpgradeDatabase = Object.Add<UpgradeDatabase>(upgrade => upgrade._ProgressBarControllerUpgradeDb = this);
    }

    /// <summary>From the first report on the bar shows what an upgrade has done.</summary>
    public void Report(float progress, string label)
    {
        // Otherwise the easing would go on writing its own progress over the reported one.
        moving?.Stop();
        UpdateProgressBarAndLabel(progress, label);
    }

    private IEnumerator Load()
    {
        moving = Run(SmoothProgress(1, Speed, "Loading"));
        Exception? failure = null;
        // A failure is kept instead of ending this routine, so the input hold below is released
        // either way.
        yield return Wait.Try(OpenCareer(), e => failure = e);
        moving.Stop();
        isLoading = false;
        XamlManager.HoldLegacyInput(false);
        if (failure is not null)
            GameManager.GiveUpLoading(failure);

        // The menu fades behind it.
        yield return Wait.Until(() => !GameManager.isGameActive || Views.IsHidden("Main", "MainMenu"));
        // Reads the flag instead of writing false: a load that began during the wait keeps its
        // panel.
        progressBarPanel.Active = isLoading;
    }

    private IEnumerator OpenCareer()
    {
        // Gives the panel a frame before the work starts.
        yield return null;
        yield return GameManager.RequireWholeDatabase();
        yield return _UpgradeDatabase.UpgradeDatabaseProgress();
        GameManager.currentState = GameManager.State.LoadingSave;
        yield return null;
        if (GameManager.OpenAppearance())
            GameManager.FinishLoading();
    }
}
