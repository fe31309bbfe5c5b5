/*
 * Steps through a fixed list of animation keys by hand, or plays a typed list of them on a timer.
 * CurrentIndex is the shared state: the commands and the PlaySequence routine both write it, and
 * the selected key and the counter text are derived from it. Starting a sequence stops the one
 * before, and Dispose stops the last.
 */
using System.Collections;

namespace KEL;

/// <summary>Shows the drawn animations one after the other, by hand or as a sequence.</summary>
public sealed class VectorAnimationTestViewModel : ViewModelBase
{
    private const float SequenceStep = 1.5f, SequenceInterStep = 0.15f;

    private Routine? sequence;

    public VectorAnimationTestViewModel()
    {
        NextCommand = new DelegateCommand(() => Step(1));
        PrevCommand = new DelegateCommand(() => Step(-1));
        // The comma goes in only when there is text already: "Halftime Sparks" becomes "Halftime
        // Sparks, Halftime Caro Test".
        AddSelectedToSequenceCommand = new DelegateCommand(() => SequenceKeysText += (SequenceKeysText == "" ? "" : ", ") + SelectedTemplateKey);
        ClearSequenceCommand = new DelegateCommand(() => SequenceKeysText = "");
        PlaySequenceCommand = new DelegateCommand(() =>
        {
            // Without this, two routines would take turns at setting the index and IsShown.
            sequence?.Stop();
            sequence = XamlRoutineRunner.Start(PlaySequence());
        });
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public IReadOnlyList<string> VectorAnimationTemplateKeys { get; } = ["Halftime Multi Sparkles", "Halftime Sparks", "Halftime Caro Test"];

    public int CurrentIndex
    {
        get;
        private set
        {
            field = value;
            // The key and the counter have no setters of their own, so their change is announced
            // here.
            foreach (var name in new[] { nameof(CurrentIndex), nameof(SelectedTemplateKey), nameof(DisplayIndexText) })
                OnPropertyChanged(name);
        }
    }

    public string SelectedTemplateKey => VectorAnimationTemplateKeys[CurrentIndex];
    public string DisplayIndexText => $"{CurrentIndex + 1} / {VectorAnimationTemplateKeys.Count}";

    /// <summary>Keys with commas between them.</summary>
    public string SequenceKeysText { get; set => SetProperty(ref field, value); } = "";

    /// <summary>Off between two steps of a sequence.</summary>
    public bool IsShown { get; private set => SetProperty(ref field, value); } = true;

    public DelegateCommand NextCommand { get; }
    public DelegateCommand PrevCommand { get; }
    public DelegateCommand AddSelectedToSequenceCommand { get; }
    public DelegateCommand ClearSequenceCommand { get; }
    public DelegateCommand PlaySequenceCommand { get; }
    public DelegateCommand GoBackCommand { get; }

    protected override void Dispose(bool disposing)
    {
        sequence?.Stop();
        base.Dispose(disposing);
    }

    /// <summary>
    /// Adding the count keeps the remainder from going negative: back from 0 gives (0 - 1 + 3) % 3
    /// = 2, the last key.
    /// </summary>
    private void Step(int by) => CurrentIndex = (CurrentIndex + by + VectorAnimationTemplateKeys.Count) % VectorAnimationTemplateKeys.Count;

    private IEnumerator PlaySequence()
    {
        // The text is split once, when the routine begins, so later edits wait for the next start.
        // Empty text gives one empty key, which is skipped below.
        foreach (var key in SequenceKeysText.Split(',', StringSplitOptions.TrimEntries))
        {
            // The match is exact, case included; an unknown key is passed over without a wait.
            var index = VectorAnimationTemplateKeys.ToList().IndexOf(key);
            if (index < 0)
                continue;
            (IsShown, CurrentIndex) = (true, index);
            yield return Wait.RealSeconds(SequenceStep);
            // The short gap lets the same key twice in a row show as two runs.
            IsShown = false;
            yield return Wait.RealSeconds(SequenceInterStep);
        }
        // Leaves the last animation visible after the final gap.
        IsShown = true;
    }
}
