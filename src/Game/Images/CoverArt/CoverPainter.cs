/*
 * Holds the screen and the flow that the cover painters share, while a subclass supplies Paint and
 * the number of pictures between videos. The Generate button calls Start, which may show a video
 * first, and PaintOnce then runs Paint behind the loading screen. Paint waits on Send for its
 * requests and passes the outcome to ShowResult or Fail. Created has to run before anything else
 * touches the elements, as they are null until then.
 */
using System.Collections;

namespace KEL;

/// <summary>Has a cover painted from words, by a service outside the game.</summary>
public abstract class CoverPainter : SceneComponent
{
    private const string NoStyle = "None";
    /// <summary>
    /// Within Close of its target the bar stands still; Speed is the share of the remaining way
    /// covered per second; NearlyDone keeps the bar short of full while a request runs.
    /// </summary>
    private const float Close = 0.01f, Speed = 2, NearlyDone = 0.99f;

    private static readonly string[] styles =
    [
        NoStyle, "Photographic", "Analog Film", "Cinematic", "Digital Art", "Comic Book",
        "Fantasy Art", "Neon Punk", "Line Art", "Low Poly", "Origami", "Pixel Art"
    ];

    /// <summary>
    /// The file as it was received, set together with displayImage's picture. UseAsCover writes
    /// these bytes, while SaveToCameralRoll encodes the decoded picture.
    /// </summary>
    private byte[] bytes = [];

    public UiInput positivePrompt { get; private set; } = null!;

    /// <summary>What the picture must not show.</summary>
    public UiInput negativePrompt { get; private set; } = null!;

    public UiDropDown stylePresetCombobox { get; private set; } = null!;

    /// <summary>Covers the rest while a picture is painted.</summary>
    public UiElement LoadingScreen { get; private set; } = null!;

    public UiImage progressBar { get; private set; } = null!;
    public UiText progressText { get; private set; } = null!;
    public UiElement CoverResults { get; private set; } = null!;
    public UiImage displayImage { get; private set; } = null!;
    public UiButton Generate { get; private set; } = null!;
    public UiButton RandomPrompt { get; private set; } = null!;
    public UiButton RelevantPrompt { get; private set; } = null!;
    public UiButton UseButton { get; private set; } = null!;
    public UiButton SaveButton { get; private set; } = null!;
    public UiButton CloseResults { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// Kept in the player's stats, so the painters share one count and it outlives this screen.
    /// </summary>
    protected static int ImagineCount { get => AchievementManager.playerStats.ImagineCount; set => AchievementManager.playerStats.ImagineCount = value; }

    /// <summary>After so many pictures a video comes first.</summary>
    protected abstract int PicturesBetweenAds { get; }

    /// <summary>None where the player wants none.</summary>
    protected string? Style => stylePresetCombobox.Caption is var style and not ("" or NoStyle) ? style : null;

    /// <summary>
    /// Takes one random row; without a result the text stays as it is.
    /// </summary>
    public void GetRandomPrompt() =>
        positivePrompt.Text = Catalogue.ExecuteScalar<string>("SELECT SamplePrompt FROM CoverArtPrompts ORDER BY RANDOM() LIMIT 1") ?? positivePrompt.Text;

    public void GetRelevantPrompt()
    {
        if (Discs.Find(ReleaseInfov2.instance?.gDiscID) is { } disc)
            positivePrompt.Text = $"Promotional Photo for {disc.Genre} {disc.DiscFormat} {disc.Title} by artist called {disc.Artist}";
    }

    public void UseAsCover()
    {
        // The file is written before the release screen hears of the change, so that it can read
        // the new cover.
        ImageController.Keep($"Covers/{ReleaseInfov2.CoverId}.png", bytes);
        ReleaseInfov2.instance?.OnCoverImageChanged();
        CloseCoverArt();
    }

    public void SaveToCameralRoll()
    {
        var cover = "Cover " + ReleaseInfov2.CoverId;
        if (displayImage.Picture is { } picture)
            ImageController.SaveToCameralRoll(picture, cover, cover + ".png");
    }

    public void OnCloseResultsClicked() => CoverResults.Active = false;
    public void CloseCoverArt() => Shell.Leave(this);

    /// <summary>
    /// LoadingScreen and CoverResults are made before the elements that take them as parents.
    /// </summary>
    protected override void Created()
    {
        positivePrompt = new UiInput(nameof(positivePrompt), Object) { Placeholder = "What the cover shows" };
        negativePrompt = new UiInput(nameof(negativePrompt), Object) { Text = "blurry, bad" };
        stylePresetCombobox = new UiDropDown(nameof(stylePresetCombobox), Object) { Options = styles };
        RandomPrompt = Object.AddButton(nameof(RandomPrompt), "Surprise me", GetRandomPrompt);
        RelevantPrompt = Object.AddButton(nameof(RelevantPrompt), "From the release", GetRelevantPrompt);
        Generate = Object.AddButton(nameof(Generate), "Paint", Start);
        LoadingScreen = new UiElement(nameof(LoadingScreen), Object) { Active = false };
        progressBar = new UiImage(nameof(progressBar), LoadingScreen) { Fill = 0 };
        progressText = new UiText(nameof(progressText), LoadingScreen);
        CoverResults = new UiElement(nameof(CoverResults), Object) { Active = false };
        displayImage = new UiImage(nameof(displayImage), CoverResults);
        UseButton = CoverResults.AddButton(nameof(UseButton), "Use as cover", UseAsCover);
        SaveButton = CoverResults.AddButton(nameof(SaveButton), "Save picture", SaveToCameralRoll);
        CloseResults = CoverResults.AddButton(nameof(CloseResults), "Try again", OnCloseResultsClicked);
        Back = Object.AddButton(nameof(Back), "", CloseCoverArt);
    }

    protected abstract IEnumerator Paint();

    /// <summary>Sends a request, and moves the bar while it runs.</summary>
    protected IEnumerator Send(WebCall call, string label)
    {
        // The coroutine looks at the task once per frame and ends when it completes, whether or
        // not the request worked, so callers check call.Succeeded afterwards.
        var sending = call.Send();
        while (!sending.IsCompleted)
        {
            // The fill isn't reset between requests, so the bar carries on from where the last one
            // left it.
            Move(NearlyDone, label);
            yield return null;
        }
    }

    protected void Fail(WebCall call)
    {
        Log.Error($"[{GetType().Name}] {call.Error}: {call.Text}");
        UIMaster.ShowPopupNoPause("Error " + call.Error, "Error " + call.Text);
    }

    /// <summary>A picture that can't be read counts as none.</summary>
    protected IEnumerator ShowResult(byte[] file)
    {
        // Decoding runs on a worker thread, so the game keeps drawing; the result is read once the
        // wait is over.
        var reading = Task.Run(() => Pictures.Decode(file));
        yield return Wait.For(reading);
        if (reading.Result is not { } picture)
        {
            Log.Error("Failed to load image data into texture.");
            UIMaster.ShowPopupNoPause("Error", "The service didn't send a picture.");
            yield break;
        }
        (bytes, displayImage.Picture, CoverResults.Active) = (file, picture, true);
        Log.Info("Image displayed successfully.");
        // Counts only pictures that were shown; refused and unreadable ones don't bring the next
        // video closer.
        ImagineCount++;
        GameManager.SaveGame();
    }

    private void Start()
    {
        // With three pictures between videos, counts of 3, 6 and 9 bring one and 0 doesn't. A
        // failed painting leaves the count alone, so the next press shows a video again.
        if (ImagineCount > 0 && ImagineCount % PicturesBetweenAds == 0)
        {
            AdsManager.ShowRewardedInterstitial(isWatched =>
            {
                // The screen may have been closed during the video, and a video that wasn't
                // watched paints nothing.
                if (isWatched && IsAlive)
                    Run(PaintOnce());
            });
        }
        else
        {
            Run(PaintOnce());
        }
    }

    private IEnumerator PaintOnce()
    {
        // The active loading screen doubles as the lock against a second run.
        if (LoadingScreen.Active)
            yield break;
        (progressBar.Fill, LoadingScreen.Active) = (0, true);
        // A failure in Paint arrives in the callback, and the loading screen is closed afterwards.
        // Left active, it would turn away each later run.
        yield return Wait.Try(Paint(), failure =>
        {
            Log.Error($"[{GetType().Name}] {failure}");
            UIMaster.ShowPopupNoPause("Error", failure.Message);
        });
        LoadingScreen.Active = false;
    }

    private void Move(float target, string label)
    {
        // The step shrinks with the remaining way: at 0.05 seconds a frame it is a tenth, so the
        // bar goes from 0 to 0.099 and then to about 0.188. The clamp keeps a frame longer than
        // half a second from overshooting.
        if (MathF.Abs(target - progressBar.Fill) > Close)
            progressBar.Fill += (target - progressBar.Fill) * Math.Clamp(Speed * FrameClock.Delta, 0, 1);
        progressText.Text = $"{label} {(int)(progressBar.Fill * 100)}%";
    }
}
