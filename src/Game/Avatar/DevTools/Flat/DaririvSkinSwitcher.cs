/*
 * Keeps the figure's look in properties and brings it onto the skeleton. ApplyCombinedSkin is the
 * centre: it joins the named skins into one, resets the slots, and then tints them. The skin
 * setters and SetPantsColor change a property and rebuild everything; the other colour setters
 * store the colour and tint the slots that are already there. All of them reach the skeleton
 * through Ready, and while it gives null the properties still change, so a later rebuild shows
 * them. A chest print is not part of that state and must be set again after each rebuild.
 */
using System.Collections;

namespace KEL;

/// <summary>Dresses and colours the flat figure: one skin put together from several, tints, and a print on the chest.</summary>
public sealed partial class DaririvSkinSwitcher : SceneComponent
{
    public const string DefaultBottomSkin = "bottoms/unisex_pants";
    public const string BlinkAnimationName = SkeletonBlinking.AnimationName, IdleAnimationName = "Idle1", SingAnimationName = "Sing1";

    private const string ChestLogoSlotPrimary = "LogoExample", ChestLogoSlotSecondary = "top_logo", Tag = "[DaririvSkinSwitcher] ";
    private const int BlinkTrack = 1;

    /// <summary>
    /// Used for the default trousers when no colour is chosen. Other trousers without a colour are
    /// not tinted.
    /// </summary>
    public static readonly Rgba DefaultPantsTint = new(0.55f, 0.55f, 0.55f);
    private static readonly Rgba plainShirt = new(0.78f, 0.78f, 0.78f);

    private Routine? blinking;

    /// <summary>
    /// Setting this or the properties below draws nothing by itself. Whoever sets them directly has
    /// to call ApplyCombinedSkin afterwards.
    /// </summary>
    public string baseSkin { get; set; } = MaleBase;
    public string outfitTopSkin { get; set; } = MaleShirt;
    public string outfitBottomSkin { get; set; } = DefaultBottomSkin;
    public string outfitExtraSkin { get; set; } = "";
    public string hairSkin { get; set; } = "hair/male_hair1";
    public string eyesSkin { get; set; } = MaleEyes;
    public Rgba skinToneColor { get; set; } = new(0.85f, 0.70f, 0.60f);
    public Rgba hairColor { get; set; } = new(0.50f, 0.38f, 0.28f);
    public Rgba eyeColor { get; set; } = new(0.55f, 0.78f, 0.98f);
    /// <summary>Clear means none.</summary>
    public Rgba shirtColor { get; set; } = Rgba.Clear;
    public Rgba pantsColor { get; set; } = Rgba.Clear;

    /// <summary>
    /// Looked up on the same object at the first read and then kept. While nothing is found, the
    /// next read looks again.
    /// </summary>
    public ISkeletonAnimation? skeletonAnimation { get => field ??= Object.Get<ISkeletonAnimation>(); set; }

    /// <summary>
    /// Null becomes an empty name, which Layer skips without a warning, so the figure wears nothing
    /// there.
    /// </summary>
    public void SetOutfitTop(string? skinName) => Put(() => outfitTopSkin = skinName ?? "");
    public void SetOutfitBottom(string? skinName) => Put(() => outfitBottomSkin = skinName ?? "");
    public void SetOutfitExtra(string? skinName) => Put(() => outfitExtraSkin = skinName ?? "");
    public void SetHairSkin(string? skinName) => Put(() => hairSkin = skinName ?? "");

    public void SetPantsColor(Rgba color) => Put(() => pantsColor = color);

    public void SetSkinTone(Rgba color)
    {
        skinToneColor = color;
        if (Ready() is not { } skeleton)
            return;
        // An outfit for the whole body keeps the colours of what it covers.
        var outfit = skeleton.FindSkin(outfitExtraSkin);
        // The index is needed besides the slot, as Covers asks by it. Without an extra outfit the
        // test is never true, and each skin slot takes the colour.
        for (var at = 0; at < skeleton.Slots.Count; at++)
        {
            if (IsSkinToneSlot(skeleton.Slots[at].Name) && outfit?.Covers(at) != true)
                skeleton.Slots[at].Color = color;
        }

        skeletonAnimation!.RefreshMesh();
    }

    /// <summary>
    /// The argument is evaluated before Tint runs, so the colour is stored even if the skeleton is
    /// not ready.
    /// </summary>
    public void SetHairColor(Rgba color) => Tint(IsHairSlot, hairColor = color);

    public void SetEyeColor(Rgba color) => Tint(IsIrisSlot, eyeColor = color);

    public void SetShirtColor(Rgba color)
    {
        shirtColor = color;
        if (Ready() is not { } skeleton)
            return;
        // ShirtTint and not the given colour is used, so a clear colour brings the plain grey back
        // instead of making the shirt invisible.
        skeleton.Tint(IsShirtSlot, ShirtTint);
        Settle();
    }

    public void ApplyMalePreset() => Preset(MaleBase, MaleShirt, "hair/male_hair1", MaleEyes);
    public void ApplyFemalePreset() => Preset(FemaleBase, FemaleShirt, "hair/female_hair1", FemaleEyes);

    /// <summary>Builds the whole look anew. A print on the chest goes with it.</summary>
    public void ApplyCombinedSkin()
    {
        if (Ready() is not { } skeleton)
            return;
        var (combined, template) = (new SkeletonSkin("combined"), skeleton.Template);
        if (template is not null)
            combined.Add(template);
        // Body, top, bottom, extra outfit, hair and eyes go in one after another, and this order
        // is to be kept. An extra outfit with "female_iconic1" in its name has the template added
        // once more after it, but before hair and eyes. A missing extra skin gives no warning, as
        // it has no label.
        Layer(baseSkin, "Base skin");
        Layer(outfitTopSkin, "Outfit top");
        Layer(outfitBottomSkin, "Outfit bottom");
        Layer(outfitExtraSkin, null);
        if (template is not null && outfitExtraSkin.Contains("female_iconic1", StringComparison.OrdinalIgnoreCase))
            combined.Add(template);
        Layer(hairSkin, "Hair skin");
        Layer(eyesSkin, "Eyes skin");
        skeleton.Skin = combined;
        // The reset has to come before the tints and the emptied chest below, which change the
        // same slots.
        foreach (var slot in skeleton.Slots)
            skeleton.SetToSetupPose(slot);

        SetSkinTone(skinToneColor);
        SetHairColor(hairColor);
        SetEyeColor(eyeColor);
        // In a rebuild only the two default shirts take the shirt's tint. Other tops keep the
        // colours of their own art.
        if (outfitTopSkin is MaleShirt or FemaleShirt)
            skeleton.Tint(IsShirtSlot, ShirtTint);
        if (PantsTint is { } pants)
            skeleton.Tint(IsPantsSlot, pants);
        // Comes after the reset to the setup pose, so that the chest ends up empty whatever that
        // pose holds there.
        if (ChestSlot(skeleton) is { } chest)
            chest.Attachment = null;
        Settle();

        void Layer(string name, string? what)
        {
            if (name == "")
                return;
            if (skeleton.FindSkin(name) is { } skin)
                combined.Add(skin);
            else if (what is not null)
                Log.Warn($"{Tag}{what} '{name}' not found.");
        }
    }

    /// <param name="sprite">None takes the print off.</param>
    public void SetChestLogo(Picture? sprite, float scale)
    {
        if (Ready() is not { } skeleton || ChestSlot(skeleton) is not { } slot)
            return;
        if (sprite is null)
        {
            slot.Attachment = null;
        }
        else
        {
            var (at, parts) = (skeleton.Slots.IndexOf(slot), skeleton.Template?.Attachments);
            // The template is found by the slot's index and a name, first with the folder and then
            // without. Whatever fails from here on leaves the present print in place.
            if ((parts?.GetValueOrDefault((at, "images/LogoExample")) ?? parts?.GetValueOrDefault((at, "LogoExample"))) is not { IsRegion: true } template)
            {
                Log.Warn(Tag + "No chest logo template found; cannot apply logo sprite.");
                return;
            }
            if (skeletonAnimation!.WithPicture(template, sprite) is not { } print)
            {
                Log.Warn(Tag + "No atlas material for chest logo remap.");
                return;
            }
            // The factor multiplies the size that the print already has, so 1 changes nothing and
            // 0.5 halves it. A print that is not a region ignores it.
            slot.Attachment = print.IsRegion ? print with { Scale = print.Scale * scale } : print;
        }
        skeletonAnimation!.RefreshMesh();
    }

    /// <summary>Hides everything but one garment, for a picture of it, or shows it again.</summary>
    public void SetBodyVisible(bool visible, bool showPantsOnly)
    {
        if (Ready() is not { } skeleton)
            return;
        foreach (var slot in skeleton.Slots)
        {
            // Only alpha changes, so the tints survive. Hiding and showing need the same
            // showPantsOnly: after hiding all but the trousers, showing with false would skip the
            // shirt's slots and leave them at alpha 0.
            if (!(showPantsOnly ? IsPantsSlot(slot.Name) : IsDefaultShirtSlot(slot.Name)))
                slot.Color = slot.Color with { A = visible ? 1 : 0 };
        }

        skeletonAnimation!.RefreshMesh();
    }

    protected override void Created() => ApplyCombinedSkin();

    protected override void Enabling() => Run(ApplyNextFrame());

    protected override void Started()
    {
        // The blinking gets functions and not values, so it reads the current animation whenever
        // it asks. It has a track of its own and is kept in the field for Disabling to stop.
        if (Ready() is not null && skeletonAnimation!.HasAnimation(BlinkAnimationName))
            blinking = Run(SkeletonBlinking.Run(() => skeletonAnimation, () => BlinkTrack));
    }

    protected override void Disabling()
    {
        blinking?.Stop();
        blinking = null;
    }

    private Rgba ShirtTint => shirtColor.A > 0 ? shirtColor : plainShirt;

    /// <summary>
    /// Default trousers always get a tint, the chosen one or grey. Others get one only if a colour
    /// is chosen; with nothing worn, or with the old shorts, the result is null and
    /// ApplyCombinedSkin leaves the slots alone.
    /// </summary>
    private Rgba? PantsTint => IsDefaultBottomSkinName(outfitBottomSkin) ? pantsColor.A > 0 ? pantsColor : DefaultPantsTint
        : outfitBottomSkin != "" && !IsLegacyDefaultShortsSkin(outfitBottomSkin) && pantsColor.A > 0 ? pantsColor : null;

    private IEnumerator ApplyNextFrame()
    {
        // Waits a frame after enabling and then builds the look again if the object is still
        // shown. A print set before that frame goes with the rebuild.
        yield return null;
        if (Object.IsShown)
            ApplyCombinedSkin();
    }

    /// <summary>
    /// A result that is not null also proves that skeletonAnimation is set, which is why the
    /// callers may use it with an exclamation mark afterwards.
    /// </summary>
    private Skeleton? Ready() => skeletonAnimation is { Skeleton: not null } figure && figure.Prepare() ? figure.Skeleton : null;

    private void Put(Action change)
    {
        change();
        ApplyCombinedSkin();
    }

    private void Preset(string body, string shirt, string hair, string eyes)
    {
        (baseSkin, outfitTopSkin, outfitBottomSkin, outfitExtraSkin, hairSkin, eyesSkin) = (body, shirt, DefaultBottomSkin, "", hair, eyes);
        // The names are set as a group first, so this call, which rebuilds through Put, shows them
        // all at once. Hair, eye, skin and shirt colours stay as they were.
        SetPantsColor(Rgba.Clear);
    }

    private void Tint(Func<string, bool> which, Rgba color)
    {
        if (Ready() is not { } skeleton)
            return;
        skeleton.Tint(which, color);
        skeletonAnimation!.RefreshMesh();
    }

    /// <summary>
    /// Used where more than colours may have changed. The animations set the pose, the bones follow
    /// from it, and the mesh is made from the bones, so the three calls keep this order.
    /// </summary>
    private void Settle()
    {
        skeletonAnimation!.ApplyAnimations();
        skeletonAnimation.UpdateBones(withPhysics: true);
        skeletonAnimation.RefreshMesh();
    }

    /// <summary>
    /// The second name is tried only if the skeleton has no slot with the first. With neither, the
    /// chest is left alone.
    /// </summary>
    private static SkeletonSlot? ChestSlot(Skeleton skeleton) => skeleton.FindSlot(ChestLogoSlotPrimary) ?? skeleton.FindSlot(ChestLogoSlotSecondary);
}
