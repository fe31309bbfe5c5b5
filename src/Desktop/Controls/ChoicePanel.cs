namespace KEL.Desktop;

using System.Collections;
using Avalonia;
using Avalonia.Controls;
using KEL.Engine;

/// <summary>Holds an event card's choices and outcome, and keeps its height while one gives way to the other.</summary>
public class ChoicePanel : Panel
{
    private const float Seconds = 0.45f;

    private EventCardDialogViewModel? _model;
    private Routine? _choice;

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
        if (model == _model)
            return;
        if (_model is not null)
        {
            _model.PlayCinematicChoiceRequested -= Play;
            _model.CancelCinematicChoice();
        }
        _choice?.Stop();
        MinHeight = 0;
        _model = model;
        if (_model is not null)
            _model.PlayCinematicChoiceRequested += Play;
    }

    /// <summary>The chosen one stays for a moment, then its outcome follows.</summary>
    private void Play(Action complete)
    {
        MinHeight = Bounds.Height;
        _choice = XamlRoutineRunner.Start(Steps());

        IEnumerator Steps()
        {
            yield return Wait.RealSeconds(Seconds);
            MinHeight = 0;
            complete();
        }
    }
}
