/*
 * Turns the written definition of a decision into a card that can be shown. FromDefinition copies
 * the texts and wraps each MomentChoice in a MomentChoiceOption, so the card works on copies and
 * the definition stays as it was. The option the player picks goes back whole to the show through
 * LiveEventViewModel.SelectMomentChoiceCommand, with its impacts, effect and animation. Display
 * texts, colours and glyphs are worked out from those values on each read. StatImpactPreview
 * stands apart from the card and makes up the lines of the show's ActBeatStatPreviews.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>A moment of an act that asks the player for a decision.</summary>
public class MomentCardDefinition
{
    public const string DefaultIcon = "\uF0E7";

    public string? TriggerCondition { get; set; }
    public string? Title { get; set; }
    public string? Description { get; set; }
    public string? Icon { get; set; } = DefaultIcon;
    public MomentChoice[] Choices { get; set; } = [];
}

public class MomentChoice
{
    public string? Text { get; set; }
    public string? Icon { get; set; }
    public int CrowdImpact { get; set; }
    public int MomentumImpact { get; set; }
    public int RiskImpact { get; set; }

    /// <summary>"lights", "sparks", "confetti", "pyro", "all" or none.</summary>
    public string? Effect { get; set; }

    public string? Animation { get; set; }
}

/// <summary>The card on screen.</summary>
public class MomentCardViewModel : ViewModelBase
{
    public string? MomentTitle { get; set => SetProperty(ref field, value); }
    public string? MomentDescription { get; set => SetProperty(ref field, value); }
    public string? MomentIcon { get; set => SetProperty(ref field, value); }
    public string? ActType { get; set => SetProperty(ref field, value); }
    public ObservableCollection<MomentChoiceOption> Choices { get; } = [];

    /// <summary>
    /// Choices keep the order of the definition, which matters because
    /// LiveEventViewModel.AnswerItself picks by index.
    /// </summary>
    public static MomentCardViewModel FromDefinition(MomentCardDefinition definition, string? actType)
    {
        // A null icon gets the default here, since a definition may set Icon to null over its
        // initial value; an empty icon is kept.
        var card = new MomentCardViewModel
        {
            MomentTitle = definition.Title, MomentDescription = definition.Description, MomentIcon = definition.Icon ?? MomentCardDefinition.DefaultIcon,
            ActType = actType,
        };
        foreach (var choice in definition.Choices)
            card.Choices.Add(MomentChoiceOption.FromMomentChoice(choice));
        return card;
    }
}

public class MomentChoiceOption : ViewModelBase
{
    public string? Text { get; set => SetProperty(ref field, value); }
    public string? Icon { get; set => SetProperty(ref field, value); }

    /// <summary>
    /// HasImpact is computed and has no setter of its own, so a change here must announce it for
    /// bindings to read it again.
    /// </summary>
    public int CrowdReactionImpact
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            foreach (var name in (string[])[nameof(HasImpact)])
                OnPropertyChanged(name);
        }
    }

    public int MomentumImpact { get; set => SetProperty(ref field, value); }

    public int RiskImpact
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            foreach (var name in (string[])[nameof(HasImpact)])
                OnPropertyChanged(name);
        }
    }

    public string? VisualEffect { get; set => SetProperty(ref field, value); }
    public string? Animation { get; set => SetProperty(ref field, value); }
    /// <summary>
    /// Momentum doesn't count: a choice with momentum 5 but crowd 0 and risk 0 has no impact to
    /// show.
    /// </summary>
    public bool HasImpact => CrowdReactionImpact != 0 || RiskImpact != 0;
    /// <summary>
    /// The crowd is told as soon as either number counts: crowd 0 with risk 5 gives "Crowd 0"
    /// beside "Risk +5", while both at 0 give an empty text.
    /// </summary>
    public string CrowdDisplay => HasImpact ? $"Crowd {Signed(CrowdReactionImpact)}" : "";
    public string RiskDisplay => RiskImpact == 0 ? "" : $"Risk {Signed(RiskImpact)}";

    public string CrowdColor => CrowdReactionImpact switch { > 0 => Tone.Good, < 0 => Tone.Bad, _ => Tone.Quiet };

    /// <summary>What it lights, in the icon font.</summary>
    public string Glyph => VisualEffect switch
    {
        "lights" => "lightbulb",
        "sparks" => "wand-magic-sparkles",
        "confetti" => "ribbon",
        "pyro" => "fire",
        "all" => "burst",
        _ => "music"
    };

    public string Hue =>
        VisualEffect switch { "lights" => "#3D7BFF", "sparks" => "#C23DFF", "confetti" => "#FF3D6E", "pyro" or "all" => "#FF8A00", _ => "#1FA8A0" };

    public static MomentChoiceOption FromMomentChoice(MomentChoice choice) => new()
    {
        Text = choice.Text, Icon = choice.Icon, CrowdReactionImpact = choice.CrowdImpact, MomentumImpact = choice.MomentumImpact,
        RiskImpact = choice.RiskImpact, VisualEffect = choice.Effect, Animation = choice.Animation,
    };

    /// <summary>
    /// Adds the plus that number formatting leaves out; 7 becomes "+7", -7 has its minus already,
    /// and 0 stays bare.
    /// </summary>
    private static string Signed(int number) => number > 0 ? $"+{number}" : $"{number}";
}

/// <summary>A line of what a choice, or the whole show, has brought.</summary>
public class StatImpactPreview
{
    public string? Icon { get; set; }
    public string? Label { get; set; }
    public string? Value { get; set; }
    public string? DisplayText { get; set; }

    /// <summary>What stands at the left; a line without a value is told whole.</summary>
    public string? Text => Label ?? DisplayText;
    public string? Color { get; set; }
}
