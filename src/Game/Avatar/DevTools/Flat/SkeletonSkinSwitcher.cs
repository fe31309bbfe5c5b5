/*
 * Puts a figure's look together from several skins, then sets single parts, colours and looping
 * animations on it. ApplyCombinedSkin, run on creation, layers the named skins into a new one, has
 * Wear put it on, and only then picks hair, eyes and brows, because Wear resets the slots. Nearly
 * everything that touches the figure goes through Ready and quietly does nothing while that gives
 * null. Play notes whether idle and singing run together, and the blinking routine asks for that
 * at each blink to choose its track.
 */
namespace KEL;

/// <summary>Dresses an older flat figure, whose hair, eyes and brows are parts of their own. Wherever one stands, this stands on it.</summary>
public sealed class SkeletonSkinSwitcher : SceneComponent
{
    public const string BlinkAnimationName = SkeletonBlinking.AnimationName, IdleAnimationName = "Idle1", SingAnimationName = "Sing1";
    /// <summary>
    /// Singing over idle and the usual blink share track 1, so blinking moves to track 2 while both
    /// animations run.
    /// </summary>
    public const int MainTrackIndex = 0, SingOverlayTrackIndex = 1, BlinkTrackIndex = 1, BlinkTrackIndexWhenIdleSing = 2;

    private const string Tag = "SkeletonSkinSwitcher: ";
    /// <summary>
    /// A match here overrules the skin list, so "torso_pelvis" counts as clothing although it
    /// contains "torso".
    /// </summary>
    private static readonly string[] clothes = ["sleeve", "bottom", "top", "pants", "outerwear", "footwear", "torso_pelvis"];
    private static readonly string[] skin = ["skin", "neck", "head", "arm_back", "arm_front", "leg_back", "leg_front", "torso", "nose", "face_detail"];

    private bool isIdleAndSingMode;
    private Routine? blinking;

    public string skinName { get; set; } = "default";
    public string combinedBaseSkin { get; set; } = "";
    public string combinedOutfitSkin { get; set; } = "Outfit2";
    public string combinedOutfitSkin2 { get; set; } = "";
    public string combinedOutfitSkin3 { get; set; } = "";
    public string combinedOutfitSkin4 { get; set; } = "";
    /// <summary>Of these two only the garment is taken.</summary>
    public string combinedShirtSkin { get; set; } = "";
    public string combinedPantsSkin { get; set; } = "";
    public string combinedOutfitSingSkin { get; set; } = "";
    public string combinedEyesSkin { get; set; } = "Eyes/Eyes1";
    public string hairAttachment { get; set; } = "";
    public string eyebrowAttachment { get; set; } = "Eyebrows5";
    public string irisAttachment { get; set; } = "";

    /// <summary>
    /// Looked up on first use and then kept. While nothing is found, each read looks again.
    /// </summary>
    public ISkeletonAnimation? skeletonAnimation { get => field ??= Object.Get<ISkeletonAnimation>(); set; }

    public static bool IsSkinToneSlot(string? slotName) => !Has(slotName, clothes) && Has(slotName, skin);
    public static bool IsHairSlot(string? slotName) => Has(slotName, "hair");
    public static bool IsIrisSlot(string? slotName) => Has(slotName, "iris");

    public void ApplyCombinedSkin()
    {
        if (Ready() is not { } skeleton)
            return;
        // A new skin, so the layers never change the figure's own skins. A later layer replaces
        // parts of the same slot and name, which makes the order below matter.
        var combined = new SkeletonSkin("combined");
        if (skeleton.Template is { } template)
            combined.Add(template);
        Layer(combinedBaseSkin, "Base skin");
        Layer(combinedOutfitSkin, "Outfit skin");
        Layer(combinedOutfitSkin2, "Outfit skin 2");
        Layer(combinedOutfitSkin3, "Outfit skin 3");
        Layer(combinedOutfitSkin4, "Outfit skin 4");
        // Copies just the torso slot, and the legs on the next line, over the outfits. Unlike
        // Layer, this gives no warning when the skin isn't found.
        CopySlotAttachmentsFromSkin(combined, skeleton, combinedShirtSkin, "Torso");
        CopySlotAttachmentsFromSkin(combined, skeleton, combinedPantsSkin, "Leg_L", "Leg_R");
        Layer(combinedOutfitSingSkin, "Sing outfit skin");
        Layer(combinedEyesSkin, "Eyes skin", " Try 'Eyes/Eyes1' or 'Eyes/Eyes2'.");
        // Has to come before the single parts below, since it puts each slot back to its setup
        // attachment and colour. Tints set earlier are lost here too.
        Wear(skeleton, combined);

        if (combinedEyesSkin != "")
        {
            foreach (var part in (string[])["Eyes", "Eye_Highlight", "Eye_Pupil"])
                SetSlotAttachment(skeleton, part, part);
            // Without a chosen iris the part named "Iris" is used. The loop further down then
            // changes nothing, because an empty name finds no attachment.
            SetSlotAttachment(skeleton, "Eye_Iris", irisAttachment == "" ? "Iris" : irisAttachment);
        }
        SetSlotAttachment(skeleton, "Hair", hairAttachment);
        foreach (var slot in skeleton.Slots.Where(slot => IsIrisSlot(slot.Name)))
            SetSlotAttachment(skeleton, slot.Name, irisAttachment);
        SetSlotAttachment(skeleton, "Eyebrows", eyebrowAttachment);
        // The slots were just reset, so what is playing is put on again before the bones are
        // worked out.
        skeletonAnimation!.ApplyAnimations();
        skeletonAnimation.UpdateBones(withPhysics: true);

        void Layer(string name, string what, string hint = "")
        {
            // An empty name means the layer isn't wanted; only a name that can't be found is worth
            // a warning.
            if (name == "")
                return;
            if (skeleton.FindSkin(name) is { } found)
                combined.Add(found);
            else
                Log.Warn($"{Tag}{what} '{name}' not found.{hint}");
        }
    }

    public void ApplyMalePreset() => Preset("male_base", "default_shirt", "default_shorts", "male_hair1", "default_eyes");
    public void ApplyFemalePreset() => Preset("female_base", "default_female_shirt", "default_female_shorts", "female_hair1", "default_female_eyes");

    public void SetSkin(string newSkinName)
    {
        skinName = newSkinName;
        ApplySkin();
    }

    public void ApplySkin()
    {
        if (Ready() is not { } skeleton)
            return;
        // An empty name asks for the default skin without a warning, and an unknown one falls back
        // to it with a warning. Parts missing from the chosen skin still come from the default one
        // through FindAttachment.
        var chosen = skinName == "" ? skeleton.DefaultSkin : skeleton.FindSkin(skinName);
        if (chosen is null && skinName != "")
            Log.Warn($"{Tag}Skin '{skinName}' not found. Using default.");
        Wear(skeleton, chosen ?? skeleton.DefaultSkin);
    }

    public void PlayIdle() => Play(isBoth: false, (MainTrackIndex, IdleAnimationName));
    public void PlaySing() => Play(isBoth: false, (MainTrackIndex, SingAnimationName));
    public void PlayIdleAndSing() => Play(isBoth: true, (MainTrackIndex, IdleAnimationName), (SingOverlayTrackIndex, SingAnimationName));

    public void SetAllSlotsColor(Rgba color) => Ready()?.Tint(IsSkinToneSlot, color);
    public void SetHairColor(Rgba color) => Ready()?.Tint(IsHairSlot, color);
    public void SetEyeColor(Rgba color) => Ready()?.Tint(IsIrisSlot, color);
    /// <summary>
    /// Resetting also puts back the setup attachment, not just the colour, so a part chosen for
    /// such a slot is replaced.
    /// </summary>
    public void SetSlotsToDefault() => Reset(IsSkinToneSlot);
    public void SetHairToDefault() => Reset(IsHairSlot);
    public void SetEyeToDefault() => Reset(IsIrisSlot);

    public static void SetSlotAttachment(Skeleton skeleton, string slotName, string? attachmentName)
    {
        // If the slot or the part is missing, the slot keeps what it shows. An empty name
        // therefore can't be used to clear it.
        if (skeleton.FindSlot(slotName) is { } slot && skeleton.FindAttachment(slot, attachmentName) is { } part)
            slot.Attachment = part;
    }

    /// <summary>Takes over what a skin shows in some of the slots.</summary>
    public static void CopySlotAttachmentsFromSkin(SkeletonSkin combinedSkin, Skeleton data, string? sourceSkinName, params IEnumerable<string> slotNames)
    {
        if (data.FindSkin(sourceSkinName) is not { } source)
            return;
        // A slot the figure lacks gives -1, which matches no real slot, so its name is simply
        // passed over.
        int[] slots = [.. slotNames.Select(name => data.Slots.FindIndex(slot => slot.Name == name))];
        foreach (var (place, part) in source.Attachments)
        {
            if (slots.Contains(place.Slot))
                combinedSkin.Attachments[place] = part;
        }
    }

    protected override void Created() => ApplyCombinedSkin();

    /// <summary>
    /// Both lambdas are called anew for each blink, so a changed figure or mode counts from the
    /// next blink on.
    /// </summary>
    protected override void Started() =>
        blinking = Run(SkeletonBlinking.Run(() => skeletonAnimation, () => isIdleAndSingMode ? BlinkTrackIndexWhenIdleSing : BlinkTrackIndex,
            () => Log.Info("[SkeletonSkinSwitcher] Blink triggered on " + Object.Name)));

    protected override void Disabling()
    {
        // Warns only when this component is turned off while its object is still shown, with the
        // stack to tell who did it.
        if (Object.IsShown)
            Log.Warn($"[SkeletonSkinSwitcher] {Object.Name}: disabled while its object is active.\n{Environment.StackTrace}");
        blinking?.Stop();
        blinking = null;
    }

    /// <summary>
    /// The skeleton is read again after Prepare, so callers get the one that is there once the
    /// figure is ready.
    /// </summary>
    private Skeleton? Ready() => skeletonAnimation is { Skeleton: not null } figure && figure.Prepare() ? figure.Skeleton : null;

    private static void Wear(Skeleton skeleton, SkeletonSkin? worn)
    {
        // The skin must be set first, because SetToSetupPose looks up each slot's attachment
        // through it.
        skeleton.Skin = worn;
        foreach (var slot in skeleton.Slots)
            skeleton.SetToSetupPose(slot);
    }

    /// <summary>
    /// The hair comes as a skin in the last outfit layer, so hairAttachment is emptied. Brows, iris
    /// and the singing outfit aren't touched and carry over from the look before.
    /// </summary>
    private void Preset(string body, string shirt, string shorts, string hair, string eyes)
    {
        (combinedBaseSkin, combinedOutfitSkin, combinedOutfitSkin2, combinedOutfitSkin3, combinedOutfitSkin4) = (body, shirt, shorts, "", hair);
        (combinedShirtSkin, combinedPantsSkin, combinedEyesSkin, hairAttachment) = ("", "", eyes, "");
        ApplyCombinedSkin();
    }

    private void Play(bool isBoth, params ReadOnlySpan<(int Track, string Animation)> animations)
    {
        if (Ready() is null)
            return;
        // Set even if an animation is missing, as the figure may have only one of the two.
        isIdleAndSingMode = isBoth;
        foreach (var (track, animation) in animations)
        {
            if (skeletonAnimation!.HasAnimation(animation))
                skeletonAnimation.Play(track, animation, loops: true);
        }
    }

    private void Reset(Func<string, bool> which)
    {
        if (Ready() is not { } skeleton)
            return;
        foreach (var slot in skeleton.Slots.Where(slot => which(slot.Name)))
            skeleton.SetToSetupPose(slot);
    }

    private static bool Has(string? name, params ReadOnlySpan<string> parts)
    {
        foreach (var part in parts)
        {
            // A null name gives null here and not true, so it matches nothing.
            if (name?.Contains(part, StringComparison.OrdinalIgnoreCase) == true)
                return true;
        }

        return false;
    }
}
