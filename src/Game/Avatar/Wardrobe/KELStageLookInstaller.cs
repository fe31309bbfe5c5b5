namespace KEL;

/// <summary>Marks a part of a stage look.</summary>
public sealed class KELStageLookMetadata : SceneComponent
{
    public string stableId { get; set; } = "";
    public int partIndex { get; set; }
}

/// <summary>Stage looks are cut for women and stand in every rig already; here they join its wardrobe.</summary>
public static class KELStageLookInstaller
{
    public static void Ensure(SaveCharacter? target)
    {
        if (target is not { HairListgo.Count: >= KELNewHairCatalog.LegacyCount, FemaleBodyList.Count: > 0 } || KELStageLookCatalog.Load() is not { entries: { } entries } catalog)
            return;
        if (target.HasStageLooks)
            return;
        target.HasStageLooks = true;
        catalog.ValidateContract();
        foreach (var look in entries.OfType<KELStageLookCatalog.Entry>())
        {
            var parts = look.parts!.Select((part, at) =>
            {
                var piece = target.Part(part!.objectName);
                if (piece.Get<KELStageLookMetadata>() is null)
                    piece.Add<KELStageLookMetadata>(mark => (mark.stableId, mark.partIndex) = (look.stableId, at));
                return piece;
            });
            target.RegisterAdditiveClothing(look.stableId, look.itemName, look.category, [.. parts]);
        }
    }
}
