using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>A page of the player's own label, in the colours picked for it.</summary>
public class LabelPage : Page
{
    /// <summary>The colour of what is chosen or filled, for everything on the page.</summary>
    public static readonly AttachedProperty<IBrush?> AccentProperty = AvaloniaProperty.RegisterAttached<LabelPage, Control, IBrush?>("Accent", inherits: true);

    public LabelPage() => this.WhileOpen(() =>
    {
        Stage ??= Office();
        LabelTheme.Changed += Dress;
        Dress();
    }, () => LabelTheme.Changed -= Dress);

    protected override Type StyleKeyOverride => typeof(Page);

    public static IBrush? GetAccent(Control on) => on.GetValue(AccentProperty);
    public static void SetAccent(Control on, IBrush? value) => on.SetValue(AccentProperty, value);

    /// <summary>Where whatever has no place of its own is done.</summary>
    private static Stage Office()
    {
        var people = LabelHubViewModel.InOffice();
        return new() { Classes = { "beside" }, Place = "label-office", Step = people.Count > 0 ? $"{people.Count}" : "", People = people, IsAlone = true };
    }

    private void Dress()
    {
        var theme = LabelTheme.Current;
        SetAccent(this, new ImmutableSolidColorBrush(Color.Parse(theme.Accent)));
        if (Classes.Contains("lit"))
            Backdrop = new Backdrop { Hue = Color.Parse(theme.Light), Middle = Look.Color("Ink"), Pool = Look.Color("Ink"), Classes = { "beside" } };
    }
}
