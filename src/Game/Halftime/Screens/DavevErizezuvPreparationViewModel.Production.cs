/*
 * Offers the five ways of producing the show and keeps the one chosen. ProductionPackages joins
 * the fixed table with the figures from ShowProduction, and Choose stores a choice through
 * ShowPreparation. What was stored is then read back into ProductionChoice, whose setter announces
 * the texts, packages and stage step that depend on it.
 */
namespace KEL;

/// <summary>A way of producing the show.</summary>
/// <param name="Price">Taken on game day.</param>
public sealed record ProductionPackage(string Key, string Name, string Icon, string Price, string Effect, bool IsSelected);

public partial class DavevErizezuvPreparationViewModel
{
    /// <summary>
    /// The key ties a row to ShowProduction.Find, to StageStep and to the stored choice, so it
    /// can't be renamed here alone. The amounts in the texts are written by hand, while the
    /// displayed price comes from RehearsalSpend; a change of price concerns both.
    /// </summary>
    private static readonly (string Key, string Name, string Icon, string Text)[] packages =
    [
        ("LeanPrep", "Lean preparation", "feather", "Production: lean preparation"),
        ("CreativeDirector", "Creative director", "palette", "Production: $500K creative director package"),
        ("HeavyRehearsal", "Heavy rehearsal", "arrows-rotate", "Production: $1M heavy rehearsal package"),
        ("BroadcastSpectacle", "Broadcast spectacle", "tower-broadcast", "Production: $10M broadcast spectacle"),
        ("LegacyProduction", "Legacy production", "crown", "Production: $100M legacy production"),
    ];

    /// <summary>None as long as nothing is chosen.</summary>
    public string? ProductionChoice
    {
        get;
        private set
        {
            // A value that differs only in case counts as the same and announces nothing.
            if (string.Equals(field, value, StringComparison.OrdinalIgnoreCase))
                return;
            field = value;
            foreach (var name in (string[])[nameof(ProductionChoice), nameof(ProductionChoiceText), nameof(ProductionPackages), nameof(StageStep)])
                OnPropertyChanged(name);
        }
    }

    /// <summary>
    /// When no key matches, Array.Find returns an empty tuple whose Text is null, which leads to
    /// the fallback.
    /// </summary>
    public string ProductionChoiceText => Array.Find(packages, package => package.Key == ProductionChoice).Text ?? "Production approach not selected";

    /// <summary>
    /// Built anew at each read, so the mark on the chosen package follows ProductionChoice.
    /// Modifiers carry their sign, as in "+5" or "-5", and 0 has none.
    /// </summary>
    public IEnumerable<ProductionPackage> ProductionPackages =>
        from package in packages
        let stats = ShowProduction.Find(package.Key)
        select new ProductionPackage(package.Key, package.Name, package.Icon, stats.RehearsalSpend < 1 ? "Free" : "$" + ShortNumber.Count(stats.RehearsalSpend),
            $"Reception {stats.ReceptionModifier:+#;-#;0}, risk {stats.RiskModifier:+#;-#;0}", IsChosen(package.Key));

    /// <summary>The stage shows what is being paid for.</summary>
    public string StageStep => ProductionChoice switch
    {
        "BroadcastSpectacle" => "warm.sparks",
        "LegacyProduction" => "blaze.all",
        "HeavyRehearsal" or "CreativeDirector" => "warm",
        _ => "choice"
    };

    private bool IsChosen(string choice) => string.Equals(ProductionChoice, choice, StringComparison.OrdinalIgnoreCase);

    private void Choose(string choice)
    {
        if (!ShowPreparation.Produce(preparationId, choice))
        {
            Play(DavevErizezuvSoundCue.ReactionLightNegative);
            main?.ShowToast("Not enough cash for that production package.", "\uF06A", Tone.Bad, 3000);
            return;
        }
        // Has to come before Refresh, which uses ProductionChoice to decide whether the plan is
        // ready.
        ProductionChoice = ShowPreparation.Find(preparationId)?.PrepChoice;
        Refresh();
        Play(DavevErizezuvSoundCue.ReactionSmallPositive);
        main?.ShowToast("Preparation approach saved.", "\uF00C", Tone.Good, 3000);
        main?.RefreshActivitiesInvites();
    }
}
