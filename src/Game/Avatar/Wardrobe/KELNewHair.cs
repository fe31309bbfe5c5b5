namespace KEL;

/// <summary>Marks a hair style that came later, with what it is called for good.</summary>
public sealed class KELNewHairMetadata : SceneComponent
{
    public string stableId { get; set; } = "";
    public string displayName { get; set; } = "";
    public int legacyIndex { get; set; }

    /// <summary>Catalogues may rename a style.</summary>
    public string DisplayName => KELNewHairCatalog.Load()
        ?.entries?.FirstOrDefault(entry => entry?.stableId == stableId && !string.IsNullOrWhiteSpace(entry.displayName))?.displayName ?? displayName;
}

/// <summary>The later styles stand in every rig already; what marks them is put on here.</summary>
public static class KELNewHairInstaller
{
    public static void Ensure(SaveCharacter? target)
    {
        if (target is not { HairListgo.Count: > KELNewHairCatalog.LegacyCount } || Styles(target).All(style => style.Get<KELNewHairMetadata>() is not null))
            return;
        if (KELNewHairCatalog.Load() is not { entries: { } entries } catalog)
            return;
        catalog.ValidateContract();
        foreach (var entry in entries.OfType<KELNewHairCatalog.Entry>())
        {
            var at = entry.legacyIndex;
            if (at >= target.HairListgo.Count || target.HairListgo[at].Name != entry.objectName)
                throw new InvalidOperationException("Hair append index already has incompatible content: " + at + ".");
            if (target.HairListgo[at].Get<KELNewHairMetadata>() is null)
                target.HairListgo[at].Add<KELNewHairMetadata>(mark => (mark.stableId, mark.displayName, mark.legacyIndex) = (entry.stableId, entry.displayName, at));
        }
    }

    private static IEnumerable<SceneObject> Styles(SaveCharacter rig) => rig.HairListgo.Skip(KELNewHairCatalog.LegacyCount);
}
