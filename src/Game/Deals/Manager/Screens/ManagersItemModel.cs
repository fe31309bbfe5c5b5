namespace KEL;

/// <summary>A manager as the player sees one: in the list, and at the top of the hub.</summary>
public sealed class ManagersItemModel(Manager row)
{
    private const int MostTraits = 3;

    public int ManagerID => row.ManagerID;
    public string ManagerName { get; } = $"{row.FirstName} {row.LastName}";
    public string Gender => row.Gender;
    public int Level => row.Level;
    public string LevelText => $"Level {Level} Manager";

    /// <summary>What is paid every fourth week.</summary>
    public string PayText { get; } = UIMaster.Dollars(row.WeeklySalary * ManagerPay.WeeksInMonth);

    /// <summary>The part of all income.</summary>
    public string CutText { get; } = ManagerPay.Percent(ManagerPay.PartOf(row.ManagerID)) + " cut";

    public string Affiliation { get; } = row.Affiliation is { Length: > 0 } name ? char.ToUpperInvariant(name[0]) + name[1..] : "";
    public IReadOnlyList<TraitButton> Traits { get; } = [.. ManagerTraits.Of(row.ManagerID).Take(MostTraits).Select(trait => new TraitButton(trait))];

    public bool IsHired => row.IsHired;
    public bool CanBeHired { get; init; }
}

/// <summary>Tells on a press what a trait does.</summary>
public sealed class TraitButton(Trait trait)
{
    public string Name => trait.Name;
    public string Icon { get; } = ManagerTraits.IconOf(trait.Name);
    public DelegateCommand Open
    {
        get;
    } = new(() => Shell.Open(new TraitDialogViewModel(trait.Name, trait.Description ?? "", trait.EffectsDesc ?? "", trait.IsPositive)));
}
