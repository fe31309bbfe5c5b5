namespace KEL;

/// <summary>Tattoos lie as further materials over the parts of the body.</summary>
public sealed partial class SaveCharacter
{
    /// <summary>Where a tattoo of the part goes by its name; nothing for what isn't a part of the body.</summary>
    public static string GetBodyPartKey(string bodyPartNameLower) =>
        bodyPartNameLower.Contains("body") ? "chest"
        : bodyPartNameLower.Contains("arms") ? "arm"
        : bodyPartNameLower.Contains("hands") ? "hand"
        : bodyPartNameLower.Contains("head") ? "face"
        : "";

    public void ClearTattoos()
    {
        TattooListgo.Clear();
        foreach (var part in MaleBodyList.Concat(FemaleBodyList).Select(part => part.Get<SkinnedRenderer>()!))
        {
            if (part.Shared.Length > 1)
                part.Shared = part.Shared[..1];
        }
    }

    /// <summary>Puts a tattoo of a saved look on. One for no part of the body is left out.</summary>
    public void WearTattoo(string name)
    {
        var clean = (name.IndexOf(" (Instance", StringComparison.Ordinal) is >= 0 and var end ? name[..end] : name).ToLowerInvariant();
        if (BodyParts.Find(part => GetBodyPartKey(part.Name.ToLowerInvariant()) is { Length: > 0 } key && clean.Contains(key)) is not { } on)
        {
            Log.Error("No appropriate body part mapped for " + clean + ".");
            return;
        }
        var plan = Figures.Plan!;
        var known = Array.Find(plan.Lists["allTattoos"], tattoo => tattoo.StartsWith(clean, StringComparison.OrdinalIgnoreCase))
            ?? throw new InvalidDataException($"Tattoo material '{name}' not found for {GetBodyPartKey(on.Name.ToLowerInvariant())}.");
        var material = plan.Material(known);
        var renderer = on.Get<SkinnedRenderer>()!;
        renderer.Shared = [.. renderer.Shared, material];
        TattooListgo.Add(material);
    }
}
