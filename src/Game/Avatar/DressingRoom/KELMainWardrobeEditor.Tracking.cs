/*
 * Connects the dressing room's view model to the figure and tells whether the look differs from
 * the last save. BeginTracking takes a snapshot of the figure with CaptureReset and of its record
 * with Fingerprint, then hooks up the requests. Resetting goes back to the opening look, while
 * discarding goes back to the last saved one, which SaveDressingRoom moves forward after a
 * successful save. Changed refreshes the view and compares fingerprints again. BeginTracking has
 * to run before the player can change anything, as both ways back start from the look it finds.
 */
using System.Collections;
using System.Numerics;
using System.Text.Json;

namespace KEL;

/// <summary>Whether the look is saved, and the ways back to an earlier one.</summary>
public sealed partial class KELMainWardrobeEditor
{
    private const float ToastTime = 1.8f;

    /// <summary>
    /// Replaced together with lastSavedFingerprint, so that the look restored by discarding is the
    /// one that counts as unchanged.
    /// </summary>
    private Action lastSavedLook = () => { };
    private string lastSavedFingerprint = "";

    private void BeginTracking()
    {
        // A composite garment isn't remembered as a separate; the plain default for that slot
        // takes its place.
        separateTop = Separate(character.activeShirt, "Default Shirt");
        separateBottom = Separate(character.activePants, "Default Pants");
        separateShoes = Separate(character.activeShoes, "Default Shoes");
        // The separates are copied by value here, so later changes to the three fields don't reach
        // what a reset puts back.
        var (openingLook, separates) = (CaptureReset(), (separateTop, separateBottom, separateShoes));
        (lastSavedLook, lastSavedFingerprint) = (openingLook, Fingerprint());

        var room = ViewModel;
        room.CloseRequested = LeaveRoom;
        room.TabChanged = FrameTab;
        // The turn is multiplied onto the present rotation, so requests add up: 30 degrees and
        // then 15 make 45. Close restores initialRotation.
        room.RotateRequested = degrees => ((Node)character.Object).Rotation *= Node.Euler(0, degrees, 0);
        room.SaveLookRequested = _ => Run(SaveDressingRoom());
        room.FullScreenRequested = ShowFullScreen;
        room.ResetLookRequested = () =>
        {
            // The separates follow the look, so that whatever equipping does to them on the way is
            // overwritten.
            openingLook();
            (separateTop, separateBottom, separateShoes) = separates;
            Changed(invalidateThumbnails: true);
        };
        room.DiscardRequested = () =>
        {
            lastSavedLook();
            // The pictures needn't be made anew, since the next call closes the room and disposes
            // of thumbnails.
            Changed(invalidateThumbnails: false);
            CloseFromUi();
        };
        ListenToInheritedChoices(room, openingLook);

        string Separate(string worn, string plain) => IsComposite(worn) ? plain : worn;
    }

    private void ListenToInheritedChoices(KELLiveWardrobeViewModel room, Action reset)
    {
        room.HairChanged += at =>
        {
            // Besides the range, the hair must be available to the player; otherwise the choice is
            // dropped and the figure keeps its hair.
            if (at >= 0 && at < character.HairListgo.Count && KELStageLookPromotion.IsHairAvailable(character.HairListgo[at]))
                Select(character.HairListgo, at);
        };
        room.FaceChanged += at => Select(character.EyeListgo, at);
        room.ShirtChanged += at => Within(shirts, at, name => Equip(name, "Shirt"));
        room.PantsChanged += at => Within(pants, at, name => Equip(name, "Pants"));
        room.HairColorChanged += at => Within(presets, at, preset => SetHairTone(preset.Colour, false));
        room.EyeColorChanged += at => Within(presets, at, preset => ColorEyes(preset.Colour));
        room.SkinToneChanged += at => Within(character.SkinMatList, at, ApplySkinTone);
        // The number is a place in this list, so its order has to match the one the view model
        // counts by: shape 2 sets "Muscle1".
        room.ShapeChanged = (shape, value) => character.SetShape(((string[])["Skinny", "Fat1", "Muscle1", "Obese1"])[shape], value);
        room.ResetRequested += () =>
        {
            reset();
            Sync();
        };
        room.SaveRequested += () =>
        {
            // The figure is checked first, so nothing is written once another one is active. On
            // failure the exception skips CloseFromUi, and the room stays open with the look still
            // on the figure.
            if (!IsCurrentCharacter || !GameManager.TrySaveGameObjects())
                throw new InvalidOperationException("Appearance was not saved. The existing save has been kept unchanged.");
            CloseFromUi();
        };

        static void Within<T>(IReadOnlyList<T> known, int at, Action<T> choose)
        {
            // An index outside the list is ignored: with three entries, 0 to 2 are passed on,
            // while -1 and 3 do nothing.
            if (at >= 0 && at < known.Count)
                choose(known[at]);
        }
    }

    /// <summary>A new artist's look isn't saved before their career begins.</summary>
    private void LeaveRoom()
    {
        // Only a new artist is asked, and only if the look has changed since the last fingerprint.
        // In a running career the room closes at once and the figure keeps what it wears.
        if (IsNewArtist && Fingerprint() != lastSavedFingerprint)
            Shell.Question("Go back to your skills?", "The look you've chosen will be lost.", "Go back", "Stay", CloseFromUi, isLoss: true);
        else
            CloseFromUi();
    }

    /// <summary>
    /// Two looks count as the same when their records serialize to the same text, so anything that
    /// CreateSaveGameObject records takes part in the comparison.
    /// </summary>
    private string Fingerprint() => JsonSerializer.Serialize(Record());

    private SaveObjects Record() => GameManager.CreateSaveGameObject(AppearanceSaveStore.Player, character.Object, 1);

    /// <summary>After every change.</summary>
    private void Changed(bool invalidateThumbnails)
    {
        WardrobeFit.RefreshFor(character);
        Sync();
        ViewModel.RefreshSelections();
        // A new artist's look is never marked as unsaved here; LeaveRoom asks about it instead.
        ViewModel.SetDirty(!IsNewArtist && Fingerprint() != lastSavedFingerprint);
        if (!invalidateThumbnails)
            return;
        thumbnails?.Clear();
        // Forgetting the attempts as well lets options be pictured again, including those tried
        // before.
        attemptedThumbnails.Clear();
        foreach (var option in thumbnailRequests.Keys.Where(option => option.Thumbnail is not null))
            option.Thumbnail = null;
    }

    private void Sync()
    {
        // FindIndex gives -1 where no part is active, which Math.Max turns into the first entry.
        // The garments below pass their -1 on unchanged.
        ViewModel.SyncFaceSelection(Math.Max(character.EyeListgo.FindIndex(eyes => eyes.Active), 0));
        ViewModel.SyncSelectionsFromSwitcher(0, Math.Max(character.HairListgo.FindIndex(hair => hair.Active), 0), Nearest(CurrentHairColor(false)),
            Nearest(CurrentEyeColor()), Math.Max(character.SkinMatList.FindIndex(skin => skin == character.currentSkin), 0));
        ViewModel.SyncShirtSelection(Array.IndexOf(shirts, character.activeShirt));
        ViewModel.SyncPantsSelection(Array.IndexOf(pants, character.activePants));
        ViewModel.SyncShoes(Array.IndexOf(shoes, character.activeShoes));
        ViewModel.SyncShapes(character.skinny, character.fat, character.muscle, character.obese);
        // Accessories are looked up in a list, as several can be worn at once. Other names are
        // compared with all three slots, so a garment shows as worn whichever slot holds it.
        foreach (var category in ViewModel.AdditionalCategories)
            category.Sync(name => category.Name == "Accessories" ? character.AcccessoriesListgo.Contains(name) : character.activeShirt == name || character.activePants == name || character.activeShoes == name);

        // Takes the smallest squared distance over all four channels, the first one on a tie. A
        // red of 0.5 lies 0.25 from both black and full red if the rest is equal, so the earlier
        // preset wins.
        static int Nearest(Rgba colour) => Enumerable.Range(0, presets.Length).MinBy(at => Vector4.DistanceSquared(Of(presets[at].Colour), Of(colour)));
        static Vector4 Of(Rgba colour) => new(colour.R, colour.G, colour.B, colour.A);
    }

    /// <summary>Remembers the figure as it is.</summary>
    /// <returns>What makes it so again.</returns>
    private Action CaptureReset()
    {
        // Lists and material colours are copied now, because the figure goes on changing the same
        // objects after the snapshot.
        var (look, skin, tattoos) = (Record(), character.currentSkin, character.TattooListgo.ToArray());
        var renderers = character.Object.Below<SkinnedRenderer>(true).Select(renderer => (Renderer: renderer, Shared: renderer.Shared.ToArray())).ToArray();
        var materials = renderers.SelectMany(entry => entry.Shared).OfType<Material>().Distinct()
            .Select(material => (Material: material, Copy: material.Copy())).ToArray();
        var parts = new[]
        {
            character.HairListgo, character.BeardListgo, character.EyebrowListgo, character.NoseListgo, character.EyebaseListgo, character.EyeListgo
        }
            .SelectMany(list => list).Select(part => (Part: part, IsShown: part.Active)).ToArray();
        return () =>
        {
            // A name that fills several slots is equipped once only.
            foreach (var name in new[] { look.activeShirt!, look.activePants!, look.activeShoes! }.Distinct())
                Equip(name, wardrobe[name].Category);
            // Equipping an accessory that is already worn takes it off, so only the differences
            // are passed. ToArray settles them before Equip changes the list being compared.
            foreach (var name in character.AcccessoriesListgo.Except(look.accessoriesObjects!).ToArray())
                Equip(name, "Accessories");
            foreach (var name in look.accessoriesObjects!.Except(character.AcccessoriesListgo).ToArray())
                Equip(name, "Accessories");
            (character.activeShirt, character.activePants, character.activeShoes) = (look.activeShirt!, look.activePants!, look.activeShoes!);
            (character.skinny, character.fat, character.muscle, character.obese) = (look.skinny, look.fat, look.muscle, look.obese);
            (character.wideHead, character.narrowHead, character.angleHead) = (look.wideHead, look.narrowHead, look.angleHead);
            character.ApplyShape();
            if (skin is not null)
                ApplySkinTone(skin);
            foreach (var (part, isShown) in parts)
                part.Active = isShown;
            // Each run hands out a fresh array, so the snapshot stays intact and can be restored
            // again.
            foreach (var (renderer, shared) in renderers)
                renderer.Shared = [.. shared];
            // Comes after ApplySkinTone, so that the recorded colours have the last word over what
            // it wrote into the materials.
            foreach (var (material, copy) in materials)
                material.CopyFrom(copy);
            character.TattooListgo.Clear();
            character.TattooListgo.AddRange(tattoos);
        };
    }

    private IEnumerator SaveDressingRoom()
    {
        yield return null;
        // A frame has passed since the request, in which the room may have closed or the career
        // changed.
        if (!IsOpen || !IsCurrentCharacter)
            yield break;
        // If this fails, fingerprint and way back stay as they were, so the look still counts as
        // unsaved and discarding leads to the earlier save.
        var isSaved = GameManager.TrySaveGameObjects();
        if (isSaved)
        {
            (lastSavedFingerprint, lastSavedLook) = (Fingerprint(), CaptureReset());
            RenewPortrait();
            AchievementManager.playerStats.hasChangedAppearance = true;
            toastUntil = FrameClock.Real + ToastTime;
        }
        ViewModel.SaveCompleted(isSaved);

        // The look is on the disk by now, whatever becomes of its picture.
        static void RenewPortrait()
        {
            Loop.Call(() => PlayerCharacterPortraitCache.EnsureFreshIfStaticPortraitMode("dressing room saved"), "The portrait of the new look failed");
        }
    }
}
