/*
 * Decides whether the player's body needs a fitted copy and keeps that copy as a child node of the
 * figure. RefreshFor weighs build and shirt, switches off the fits that don't apply and has Ensure
 * find or make the right one. Ensure puts the renderer bridge on a node first, and adds the
 * normals and the muscles only once that bridge has initialized. A figure whose bridge failed is
 * remembered and skipped until the loop resets.
 */
namespace KEL;

/// <summary>Draws the player's body in place of the rig's own: smooth in every mix of builds, and with its muscles.</summary>
public abstract class WardrobeFit : SceneComponent
{
    // A body that couldn't be fitted once is drawn as the rig has it.
    private static readonly HashSet<SaveCharacter> failed = [];

    static WardrobeFit() => Loop.OnReset(failed.Clear);

    public LiveWardrobeRendererBridge Bridge { get; private set; } = null!;

    /// <summary>Fits the player's body when something of it would be seen, and leaves everybody else alone.</summary>
    public static void RefreshFor(SaveCharacter? target)
    {
        if (target is null || target != SaveCharacter.OfPlayer || failed.Contains(target))
            return;
        var isMale = Attributes.gender == "Male";
        // Skinny 60 and fat 50 make 110 and need a fit; muscle 30 alone needs one only while no
        // shirt is worn.
        var isNeeded = target.skinny + target.fat + target.muscle + target.obese > 100 || target.muscle > 0 && target.activeShirt == "No Shirt";
        foreach (var fit in target.Object.Children.Select(child => child.Get<WardrobeFit>()).OfType<WardrobeFit>())
        {
            // The second test is true for the fit of the other gender, which would otherwise stay
            // visible after a change.
            if (!isNeeded || fit is KELCharacterFit != isMale)
                fit.SetEnabled(false);
        }

        if (!isNeeded)
            return;
        if (isMale)
            KELCharacterFit.EnsureMale(target);
        else
            KELFemaleWardrobeFit.EnsureFemale(target);
    }

    /// <summary>
    /// Switches the whole node, so bridge, normals and muscles go together; the bridge is brought
    /// up to date only when it is shown again.
    /// </summary>
    public void SetEnabled(bool value)
    {
        Object.Active = value;
        if (value)
            Bridge.Synchronize();
    }

    /// <returns>None for a body that can't be fitted.</returns>
    protected static T? Ensure<T, TMuscles>(SaveCharacter target, string name,
        string bodyName) where T : WardrobeFit, new() where TMuscles : KELMuscleDefinition, new()
    {
        if (failed.Contains(target))
            return null;
        // The fit is found again by its node's name, so each kind must keep one fixed name or a
        // second body would be made.
        if (target.Object.Child(name)?.Get<T>() is { } known)
        {
            known.SetEnabled(true);
            return known;
        }
        var body = target.Part(bodyName).Get<SkinnedRenderer>()!;
        var place = new Node(name, target.Object);
        var fit = place.Add<T>();
        fit.Bridge = place.Add<LiveWardrobeRendererBridge>(bridge =>
            bridge.entries = [new() { stableId = bodyName, source = body, expectedMesh = body.Mesh, replacementMesh = body.Mesh }]);
        if (!fit.Bridge.Initialize(out var error))
        {
            failed.Add(target);
            place.DestroyNow();
            Log.Warn("Wardrobe fitting could not initialize; retaining legacy rendering. " + error);
            return null;
        }
        place.Add<KELCombinedShapeNormals>(normals => normals.bridge = fit.Bridge);
        place.Add<TMuscles>().Configure(target, target.OwnMaterials);
        return fit;
    }
}

public sealed class KELCharacterFit : WardrobeFit
{
    public static KELCharacterFit? EnsureMale(SaveCharacter target) =>
        Ensure<KELCharacterFit, KELMaleMuscleDefinition>(target, "Character Wardrobe Fit", "body");
}

public sealed class KELFemaleWardrobeFit : WardrobeFit
{
    public static KELFemaleWardrobeFit? EnsureFemale(SaveCharacter character) =>
        Ensure<KELFemaleWardrobeFit, KELFemaleMuscleDefinition>(character, "Female Wardrobe Fit", "body_female");
}
