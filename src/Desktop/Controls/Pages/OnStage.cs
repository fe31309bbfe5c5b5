using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>Its child stands here in a narrow window, and on the window's stage in a wide one, for as long as its page is there.</summary>
public class OnStage : Decorator
{
    private Layers? layers;
    private Control? moved;

    /// <summary>Stands beside the column, before whatever the stage shows.</summary>
    public bool IsBeside { get; set; }

    /// <summary>Something to press, beside what else its page has there: it goes as soon as another page is in front.</summary>
    public bool IsTool { get; set; }

    internal Control? Own => moved ?? Child;

    /// <summary>Moves to the stage, or back for none.</summary>
    internal void MoveTo(Panel? stage)
    {
        if (Own is not { } own || stage is not null == (moved is not null))
            return;
        if (stage is not null)
        {
            // What it binds to stays behind otherwise.
            own[!DataContextProperty] = this[!DataContextProperty];
            (moved, Child) = (own, null);
            stage.Children.Add(own);
        }
        else
        {
            (own.Parent as Panel)?.Children.Remove(own);
            (moved, Child) = (null, own);
            own.IsVisible = true;
        }
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        layers = this.FindAncestorOfType<Layers>();
        layers?.Stage.Enter(this);
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        layers?.Stage.Leave(this);
        layers = null;
    }
}
