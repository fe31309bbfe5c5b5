/*
 * Follows one EventCardDialogViewModel at a time, which Attach swaps when the data context changes
 * or the panel enters or leaves the visual tree. When the model asks for a choice to be played,
 * the panel fixes its height, waits and calls back. The change of IsFollowUpVisible then frees the
 * height and fades the new content in.
 */
using System.Collections;
using System.ComponentModel;
using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Styling;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Holds an event card's choices and outcome, and keeps its height while one gives way to the other.</summary>
public class ChoicePanel : Panel
{
    private const float Seconds = 0.45f;

    /// <summary>
    /// Only the start is given, so the opacity runs from 0 to the value the panel has anyway.
    /// </summary>
    private static readonly Animation appear = new()
    {
        Duration = TimeSpan.FromMilliseconds(250), Easing = new CubicEaseOut(),
        Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(OpacityProperty, 0.0) } } }
    };

    private EventCardDialogViewModel? model;
    private Routine? choice;

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        Attach(DataContext as EventCardDialogViewModel);
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Attach(DataContext as EventCardDialogViewModel);
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        Attach(null);
    }

    private void Attach(EventCardDialogViewModel? model)
    {
        // Data context and visual tree can both report the same model; without this check it would
        // be subscribed twice.
        if (model == this.model)
            return;
        if (this.model is not null)
        {
            // The handlers go first, so that nothing the old model raises while it is cancelled
            // reaches this panel.
            this.model.PlayCinematicChoiceRequested -= Play;
            this.model.PropertyChanged -= Watch;
            this.model.CancelCinematicChoice();
        }
        choice?.Stop();
        MinHeight = 0;
        this.model = model;
        if (this.model is null)
            return;
        this.model.PlayCinematicChoiceRequested += Play;
        this.model.PropertyChanged += Watch;
    }

    private void Watch(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName != nameof(EventCardDialogViewModel.IsFollowUpVisible))
            return;
        MinHeight = 0;
        // The reader may have scrolled down to the choices, while the outcome begins at the top.
        this.FindAncestorOfType<ScrollViewer>()?.ScrollToHome();
        _ = appear.RunAsync(this);
    }

    /// <summary>The chosen one stays for a moment, then its outcome follows.</summary>
    private void Play(Action complete)
    {
        // The height is taken before the choices go, since afterwards Bounds would already be that
        // of the smaller content.
        MinHeight = Bounds.Height;
        choice = XamlRoutineRunner.Start(Steps());

        IEnumerator Steps()
        {
            yield return Wait.RealSeconds(Seconds);
            // The callback may change what is visible, so the test below reads the model after it.
            // If choices and outcome are both hidden, the height is kept and Watch frees it later.
            complete();
            // Until the outcome is told the card stays as high as it was.
            if (model is not { OptionsVisible: false, IsFollowUpVisible: false })
                MinHeight = 0;
        }
    }
}
