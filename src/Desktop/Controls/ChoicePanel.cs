/*
 * Follows the view model of an event card while it is shown, and times the change from choices to
 * outcome. The model asks for a choice to be played and hands over a callback; the panel fixes its
 * height, waits, and calls back. When the model's follow-up flag changes, the panel scrolls to the
 * top and fades in. Attach is the one place where models are exchanged, and it undoes what the
 * previous one had started.
 */
namespace KEL.Desktop;

using System.Collections;
using System.ComponentModel;
using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Styling;
using Avalonia.VisualTree;
using KEL.Engine;

/// <summary>Holds an event card's choices and outcome, and keeps its height while one gives way to the other.</summary>
public class ChoicePanel : Panel
{
    private const float Seconds = 0.45f;

    /// <summary>
    /// Only the start is given, so the fade runs from transparent to the opacity the panel has
    /// anyway.
    /// </summary>
    private static readonly Animation Appear = new()
    {
        Duration = TimeSpan.FromMilliseconds(250), Easing = new CubicEaseOut(),
        Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(OpacityProperty, 0.0) } } }
    };

    private EventCardDialogViewModel? _model;
    private Routine? _choice;

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        Attach(DataContext as EventCardDialogViewModel);
    }

    /// <summary>
    /// Leaving the tree drops the model without changing the data context, so coming back must
    /// attach it again.
    /// </summary>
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
        // Both callers can bring the same model. Going on would cancel a choice that is just being
        // played.
        if (model == _model)
            return;
        if (_model is not null)
        {
            _model.PlayCinematicChoiceRequested -= Play;
            _model.PropertyChanged -= Watch;
            _model.CancelCinematicChoice();
        }
        // A stopped routine no longer gets to release the height, so that is done here as well.
        _choice?.Stop();
        MinHeight = 0;
        _model = model;
        if (_model is null)
            return;
        _model.PlayCinematicChoiceRequested += Play;
        _model.PropertyChanged += Watch;
    }

    private void Watch(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName != nameof(EventCardDialogViewModel.IsFollowUpVisible))
            return;
        // The content changes in place, and a position scrolled down among the choices could hide
        // the start of the outcome.
        this.FindAncestorOfType<ScrollViewer>()?.ScrollToHome();
        _ = Appear.RunAsync(this);
    }

    /// <summary>The chosen one stays for a moment, then its outcome follows.</summary>
    private void Play(Action complete)
    {
        // The present height becomes the minimum, so the card can't shrink during the wait.
        MinHeight = Bounds.Height;
        _choice = XamlRoutineRunner.Start(Steps());

        IEnumerator Steps()
        {
            yield return Wait.RealSeconds(Seconds);
            // Released before the callback, so that what follows is laid out at its own height.
            MinHeight = 0;
            complete();
        }
    }
}
