/*
 * Shows short messages with an icon, a colour and a sound, and hides them after a time. ShowToast
 * posts to the main thread, where Show either displays the toast or puts it into deferredToasts.
 * ProcessDeferredToasts works that queue off, started by Show or by OnUIModeChanged. The queue and
 * its flag have no lock: ShowToast can be called from other threads because it only hands an
 * action to the dispatcher.
 */
using System.Collections;
using System.Globalization;

namespace KEL;

/// <summary>Toasts: one at a time; those that come while the layers switch wait until that has settled.</summary>
public partial class MainViewModel
{
    private readonly record struct DeferredToast(string Message, string Icon, string Color, int DurationMs);

    /// <summary>How long a letter takes whoever reads slowly.</summary>
    private const int LetterMs = 80;

    private readonly Queue<DeferredToast> deferredToasts = new();
    /// <summary>
    /// True while ProcessDeferredToasts runs, so that no second routine empties the same queue
    /// alongside it.
    /// </summary>
    private bool processingDeferredToasts;
    private Routine? hiding;
    private string toastColor = "";

    public bool IsToastVisible { get; set => SetProperty(ref field, value); }
    public string? ToastMessage { get; set => SetProperty(ref field, value); }
    public string? ToastIcon { get; set => SetProperty(ref field, value); }
    public Paint ToastBrush { get; private set; } = new(ParseHexColor(""));
    public int DeferredToastCount => deferredToasts.Count;
    public DelegateCommand HideToastCommand { get; }

    public string ToastColor
    {
        get => toastColor;
        set
        {
            if (toastColor == value)
                return;
            // The brush is rebuilt before either notification goes out, so a listener to one finds
            // the other already matching.
            toastColor = value;
            ToastBrush = new Paint(ParseHexColor(value));
            OnPropertyChanged();
            OnPropertyChanged(nameof(ToastBrush));
        }
    }

    public void ShowErrorToast(string message, int durationMs = 4000) => ShowToast(message, "\uf071", Tone.Bad, durationMs);
    public void ShowSuccessToast(string message, int durationMs = 3000) => ShowToast(message, "\uf00c", Tone.Good, durationMs);
    public void ShowInfoToast(string message, int durationMs = 3000) => ShowToast(message, "\uf05a", Tone.Plain, durationMs);

    /// <summary>May be called from any thread.</summary>
    public void ShowToast(string message, string icon, string color, int durationMs)
    {
        // The asked duration is a minimum: 60 characters at 80 ms need 4800 ms, which replaces
        // 3000, while 20 characters need 1600 and keep the 3000.
        var toast = new DeferredToast(message, icon, color, Math.Max(durationMs, message.Length * LetterMs));
        MainThreadDispatcher.Instance.Enqueue(() => Show(toast));
        Log.Info("[Toast] Requested: " + message);
    }

    public void ClearToast()
    {
        if (!IsToastVisible)
            return;
        IsToastVisible = false;
        Log.Info("[Toast] Toast manually dismissed");
    }

    public void OnUIModeChanged()
    {
        if (deferredToasts.Count == 0 || processingDeferredToasts)
            return;
        Log.Info($"[Toast] UI mode changed - processing {deferredToasts.Count} deferred toasts");
        MainThreadDispatcher.Instance.Run(ProcessDeferredToasts());
    }

    public void ClearDeferredToasts()
    {
        if (deferredToasts.Count == 0)
            return;
        Log.Info($"[Toast] Cleared {deferredToasts.Count} deferred toasts");
        deferredToasts.Clear();
    }

    /// <summary>Six digits, or eight with alpha first; anything else is black.</summary>
    public static Rgba ParseHexColor(string? text)
    {
        // Null or empty text gives this blue, not black.
        if (string.IsNullOrEmpty(text))
            return new Rgba(33 / 255f, 150 / 255f, 243 / 255f);
        var digits = text.StartsWith('#') ? text[1..] : text;
        // Alpha, red, green, blue; opaque black until digits overwrite it.
        var parts = new[] { 255, 0, 0, 0 };
        // The index of the first part that the text supplies. "#FF8000" has six digits, starts at
        // red and gives 255, 128, 0 with alpha left at 255. Eight digits start at alpha, and other
        // lengths start at 4, which skips the loop.
        var first = digits.Length switch { 6 => 1, 8 => 0, _ => 4 };
        for (var i = first; i < 4; i++)
        {
            // A pair that isn't hexadecimal ends the reading but keeps the parts before it:
            // "FF80ZZ" gives 255, 128, 0.
            if (!int.TryParse(digits.AsSpan((i - first) * 2, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var part))
                break;
            parts[i] = part;
        }
        return new Rgba(parts[1] / 255f, parts[2] / 255f, parts[3] / 255f, parts[0] / 255f);
    }

    private void HideToast() => ClearToast();

    private void Show(DeferredToast toast)
    {
        if (XamlManager.IsAnimating)
        {
            Log.Info("[Toast] UI transition detected - deferring toast: " + toast.Message);
        }
        else if (IsMarkupInFront)
        {
            DisplayToastImmediate(toast);
            return;
        }
        else
        {
            Log.Info("[Toast] Xaml not available - deferring toast: " + toast.Message);
        }

        deferredToasts.Enqueue(toast);
        // A routine that is already running reaches the new toast in its own loop.
        if (!processingDeferredToasts)
            MainThreadDispatcher.Instance.Run(ProcessDeferredToasts());
    }

    /// <summary>
    /// Without a manager there is no mode to wait for, so toasts are displayed directly.
    /// </summary>
    private static bool IsMarkupInFront => XamlManager.Instance is null || XamlManager.CurrentMode != XamlManager.UIMode.UGUI;

    private IEnumerator ProcessDeferredToasts()
    {
        processingDeferredToasts = true;
        try
        {
            while (deferredToasts.Count > 0)
            {
                yield return WaitForUITransitionComplete();
                // ClearDeferredToasts may have emptied the queue during the wait, so the count
                // checked above no longer counts.
                if (!deferredToasts.TryDequeue(out var toast))
                    break;
                Log.Info("[Toast] Showing deferred toast: " + toast.Message);
                DisplayToastImmediate(toast);
                // Waits half a second longer than the toast stays, so a 3000 ms toast holds back
                // the next one for 3.5 seconds.
                yield return Wait.Seconds(toast.DurationMs / 1000f + 0.5f);
            }
        }
        finally
        {
            // Reset even when displaying throws; left set, it would keep later routines from
            // starting.
            processingDeferredToasts = false;
        }
    }

    private static IEnumerator WaitForUITransitionComplete()
    {
        if (XamlManager.Instance is null)
            yield break;
        // Polls for about five seconds at most, then goes on even if the animation still runs, so
        // a stuck transition can't hold toasts back for good.
        for (var polls = 0; polls < 50 && XamlManager.IsAnimating; polls++)
            yield return Wait.Seconds(0.1f);
        yield return Wait.Seconds(0.2f);
        Log.Info($"[Toast] UI transition wait complete. Mode: {XamlManager.CurrentMode}, Animating: {XamlManager.IsAnimating}");
    }

    private void DisplayToastImmediate(DeferredToast toast)
    {
        BeginPropertyChanges();
        ToastMessage = toast.Message;
        ToastIcon = toast.Icon;
        ToastColor = toast.Color;
        IsToastVisible = true;
        EndPropertyChanges();
        // The sound follows from the colour alone, also for callers who pass their own icon to
        // ShowToast.
        if (toast.Color == Tone.Good)
            KELSoundManager.Instance?.PlaySuccess();
        else if (toast.Color == Tone.Bad)
            KELSoundManager.Instance?.PlayError();
        else
            KELSoundManager.Instance?.PlayNotification();
        // The one before must not take this one away with it.
        hiding?.Stop();
        hiding = MainThreadDispatcher.Instance.Run(HideToastRoutine(toast.DurationMs / 1000f));
        Log.Info("[Toast] Displayed immediately: " + toast.Message);
    }

    private IEnumerator HideToastRoutine(float seconds)
    {
        yield return Wait.Seconds(seconds);
        IsToastVisible = false;
    }
}
