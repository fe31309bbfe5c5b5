/*
 * Shows muscles by switching on a spare texture layer in the skin materials of a shirtless player.
 * Configure picks the materials of body and arms that may be used, and each SkinLayer remembers
 * their values before anything is written. Synchronize then runs on enabling and in each late
 * frame, works out the strength, and applies or restores each layer. Disabling or destroying the
 * component puts the remembered values back. The two subclasses supply the gender, the part names
 * and the texture directory.
 */
namespace KEL;

/// <summary>
/// Draws muscles on bare torso and arms, the stronger the more muscular somebody is. It uses a layer of the skin that
/// nothing else uses, and only of materials that belong to this person alone.
/// </summary>
public abstract class KELMuscleDefinition : SceneComponent
{
    private const string Keyword = "_BASEMAP_STACKING_LAYER1", Prefix = "_BaseMapStackingLayer1";
    private const string Strength = Prefix + "MasterStrength", Tint = Prefix + "TintColor", Texture = Prefix + "Tex", Mask = Prefix + "MaskTex";

    /// <summary>The layer's numbers and what they are while muscles are drawn.</summary>
    private static readonly (string Name, float Value)[] FloatProperties =
    [
        ("Enable", 1), ("MasterStrength", 0), ("ColorBlendMode", 4), ("TexUVIndex", 0), ("TexIgnoreAlpha", 0),
        ("TexUVRotatedAngle", 0), ("TexUVRotateSpeed", 0), ("ApplytoFaces", 0), ("MaskUVIndex", 0), ("MaskTexAsIDMap", 0),
        ("MaskTexExtractFromID", 255), ("MaskInvertColor", 0), ("MaskRemapStart", 0), ("MaskRemapEnd", 1),
    ];

    /// <summary>
    /// As with the numbers above, SkinLayer pairs values with names by position, so what is read
    /// and what is written must follow this order.
    /// </summary>
    private static readonly (string Name, Rgba Value)[] VectorProperties =
    [
        ("TexUVScaleOffset", new(1, 1, 0, 0)), ("TexUVCenterPivotScalePos", new(1, 1, 0, 0)), ("TexUVAnimSpeed", default), ("MaskTexChannel", new(0, 1, 0, 0)),
    ];

    /// <summary>
    /// One white texel serves as the mask, so masking is the same all over the skin.
    /// </summary>
    private static readonly Picture white = new(1, 1, [255, 255, 255, 255]);
    /// <summary>
    /// Shared by all instances, so a detail picture is loaded once for its resource name.
    /// </summary>
    private static readonly Dictionary<string, Picture?> detailTextures = [];

    /// <summary>
    /// One material and what its layer held when this was made. It must therefore be made while the
    /// layer is idle, or Restore would bring back drawn muscles.
    /// </summary>
    private sealed class SkinLayer(SkinnedRenderer renderer, Material material, string detailResource, float strengthScale)
    {
        private readonly bool keyword = material.Keyword(Keyword);
        private readonly float[] floats = [.. FloatProperties.Select(p => material.Number(Prefix + p.Name))];
        private readonly Rgba[] vectors = [.. VectorProperties.Select(p => material.Color(Prefix + p.Name))];
        private readonly Rgba tint = material.Color(Tint);
        private readonly Picture? texture = material.Picture(Texture), mask = material.Picture(Mask);
        private bool applied;

        public string DetailResource => detailResource;

        /// <summary>Still what its renderer shows first.</summary>
        public bool IsShown => renderer.OrNone()?.Shared.FirstOrDefault() == material.OrNone() && material.IsAlive;

        public void Apply(Picture detail, float strength)
        {
            // The full set is written only on the first call; later ones change just the strength,
            // until Restore clears the flag.
            if (!applied)
            {
                applied = true;
                Write([.. FloatProperties.Select(p => p.Value)], [.. VectorProperties.Select(p => p.Value)], new(1, 1, 1), detail, white, true);
            }

            material.Set(Strength, strength * strengthScale);
        }

        public void Restore()
        {
            // Does nothing for a layer that was never applied, so it can be called in each frame.
            if (applied && material.IsAlive)
            {
                Write(floats, vectors, tint, texture, mask, keyword);
            }

            applied = false;
        }

        private void Write(float[] numbers, Rgba[] colours, Rgba tinted, Picture? picture, Picture? masking, bool on)
        {
            for (var i = 0; i < numbers.Length; i++)
            {
                material.Set(Prefix + FloatProperties[i].Name, numbers[i]);
            }

            for (var i = 0; i < colours.Length; i++)
            {
                material.Set(Prefix + VectorProperties[i].Name, colours[i]);
            }

            material.Set(Tint, tinted);
            material.Set(Texture, picture);
            material.Set(Mask, masking);
            material.Keyword(Keyword, on);
        }
    }

    private readonly List<SkinLayer> layers = [];
    private SaveCharacter? character;

    protected abstract string Gender { get; }
    protected abstract string ResourceDirectory { get; }
    protected abstract string BodyRendererName { get; }
    protected abstract string ArmsRendererName { get; }
    protected abstract IEnumerable<SceneObject> BodyParts(SaveCharacter target);
    /// <summary>
    /// Arms get this share of the strength: at a body strength of 0.5 they are drawn with 0.3.
    /// </summary>
    protected virtual float ArmContrast => 0.6f;

    /// <summary>
    /// The strength before the arms' share is taken, or zero when no layer is drawn.
    /// </summary>
    public float AppliedStrength { get; private set; }
    public int ConfiguredRendererCount => layers.Count;

    /// <summary>
    /// This may run before Configure; without a character the strength is zero and there is nothing
    /// to restore.
    /// </summary>
    protected override void Enabling() => Synchronize();
    protected override void LateFrame() => Synchronize();
    protected override void Disabling() => Restore();
    protected override void Destroyed() => Restore();

    /// <summary>Learns which skins it may draw on.</summary>
    public void Configure(SaveCharacter? target, IEnumerable<Material>? privatelyOwnedMaterials)
    {
        // Must come before the list is cleared, as only the layers know what their materials held.
        Restore();
        layers.Clear();
        character = target;
        if (target.OrNone() is null || privatelyOwnedMaterials is null)
        {
            return;
        }

        // A copy that is used up: each material taken is removed, so a second part sharing it gets
        // no layer of its own.
        var free = privatelyOwnedMaterials.ToHashSet();
        foreach (var part in BodyParts(target!))
        {
            var arms = part.Name == ArmsRendererName;
            // Only the two named parts pass, and of those only the material in the first slot is
            // used.
            if (!arms && part.Name != BodyRendererName || part.Get<SkinnedRenderer>() is not { } renderer
                || renderer.Shared.FirstOrDefault().OrNone() is not { } material)
            {
                continue;
            }

            // Each is taken once, and only where the layer lies idle.
            if (material.Has(Prefix + "Enable") && !material.Keyword(Keyword) && material.Number(Prefix + "Enable") == 0 && free.Remove(material))
            {
                layers.Add(new(renderer, material, ResourceDirectory + (arms ? "/ArmsTexture" : "/Texture"), arms ? ArmContrast : 1));
            }
        }
    }

    public void Synchronize()
    {
        float strength = 0;
        if (character.OrNone() is { activeShirt: "No Shirt" } bare && Attributes.gender == Gender)
        {
            // A smooth curve that starts and ends gently: muscle 25 gives 0.0625 * 2.5 = 0.156, 50
            // gives 0.5, and 100 or more gives 1.
            var much = Math.Clamp(bare.muscle / 100, 0, 1);
            strength = much * much * (3 - 2 * much);
        }

        // Written this way round so that NaN also ends in restoring.
        if (!(strength > 0))
        {
            Restore();
            return;
        }

        AppliedStrength = 0;
        foreach (var layer in layers)
        {
            // A renderer may have been given another material since Configure; its layer is then
            // put back and can be applied again once the material returns.
            if (layer.IsShown && LoadDetailTexture(layer.DetailResource) is { } detail)
            {
                layer.Apply(detail, strength);
                AppliedStrength = strength;
            }
            else
            {
                layer.Restore();
            }
        }
    }

    public void Restore()
    {
        foreach (var layer in layers)
        {
            layer.Restore();
        }

        AppliedStrength = 0;
    }

    /// <summary>A missing one is looked for again next time.</summary>
    public static Picture? LoadDetailTexture(string resource)
    {
        if (detailTextures.GetValueOrDefault(resource).OrNone() is { } known)
        {
            return known;
        }

        // A failed load is stored as null, which the test above doesn't accept as known.
        return detailTextures[resource] = Assets.Picture(resource);
    }
}

public sealed class KELMaleMuscleDefinition : KELMuscleDefinition
{
    protected override string Gender => "Male";
    /// <summary>
    /// The class name is part of the asset path, as in KELMaleMuscleDefinition/ArmsTexture, so
    /// renaming the class means moving its textures.
    /// </summary>
    protected override string ResourceDirectory => nameof(KELMaleMuscleDefinition);
    protected override string BodyRendererName => "body";
    protected override string ArmsRendererName => "maleArms";
    protected override IEnumerable<SceneObject> BodyParts(SaveCharacter target) => target.MaleBodyList;
}

public sealed class KELFemaleMuscleDefinition : KELMuscleDefinition
{
    protected override string Gender => "Female";
    /// <summary>
    /// Tied to its textures by name in the same way as the male one.
    /// </summary>
    protected override string ResourceDirectory => nameof(KELFemaleMuscleDefinition);
    protected override string BodyRendererName => "body_female";
    protected override string ArmsRendererName => "womanArms";
    protected override IEnumerable<SceneObject> BodyParts(SaveCharacter target) => target.FemaleBodyList;
}
