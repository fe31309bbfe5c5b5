namespace KEL;

/// <summary>A term on the contract: what the player asks for, and what the label says to it.</summary>
public sealed class TermField : UiElement
{
    private readonly Negotiation negotiation;
    private readonly Term term;

    /// <param name="onAsked">The player has asked for something else.</param>
    public TermField(Negotiation negotiation, Term term, string caption, SceneObject parent,
        Action onAsked, IReadOnlyList<string>? options = null) : base($"{term}", parent)
    {
        (this.negotiation, this.term, Caption) = (negotiation, term, caption);
        if (options is null)
        {
            Input = new UiInput("Input", this) { MaxLength = 14, Filter = NumericInputValidator.ValidateInput };
            Input.Changed.Add(Ask);
        }
        else
        {
            Choice = new UiChoice("Choice", this) { Options = options };
            Choice.Changed.Add(_ => Ask(Choice.Caption));
        }
        Show();

        void Ask(string text)
        {
            negotiation.Ask(term, text);
            onAsked();
        }
    }

    public string Caption { get; }
    public UiInput? Input { get; }
    public UiChoice? Choice { get; }

    public bool IsRefused { get; private set => Change(ref field, value); }

    /// <summary>Accepted, while another term isn't: as long as the label agrees to all of them, nothing needs to be said.</summary>
    public bool IsGranted { get; internal set => Change(ref field, value); }

    /// <summary>The label's answer as a bar: what it would pay, of what is asked; or what is asked, of what it would pay.</summary>
    public float Reach { get; private set => Change(ref field, value); }

    /// <summary>Where on that bar the label's limit is.</summary>
    public float Limit { get; private set => Change(ref field, value); }

    internal void Show()
    {
        var text = negotiation[term];
        Active = negotiation.IsPartOfDeal(term);
        IsRefused = !negotiation.IsAcceptable(term);
        Input?.Set(text, quietly: true);
        Choice?.Set(Choice.Options.ToList().IndexOf(text), quietly: true);
        Input?.Enabled = !negotiation.IsFixed(term);
        Choice?.Enabled = !negotiation.IsFixed(term);
        var (asked, limit) = (negotiation.Asked(term), negotiation.Limit(term));
        var reach = Math.Min(asked, limit) / Math.Max(Math.Max(asked, limit), 1);
        // What goes beyond the limit can be seen, however little it is.
        (Reach, Limit) = asked > limit ? (Math.Min(reach, 0.97f), Math.Min(reach, 0.97f)) : (reach, 1);
    }
}
