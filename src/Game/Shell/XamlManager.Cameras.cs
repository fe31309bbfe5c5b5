/*
 * Keeps the character camera running only while some screen has a claim on it. Claims are names in
 * two static sets; each claim or release edits both and then recomputes the camera's state from
 * them. A camera assigned later gets that state only at the next refresh. Event cards go past the
 * claims and draw a single frame directly.
 */
namespace KEL;

/// <summary>The player's live character is drawn only while a screen claims it.</summary>
public partial class XamlManager
{
    private static readonly HashSet<string> characterRenderTextureOwners = [];
    /// <summary>
    /// Always a subset of the owners: a name enters both sets together, and a release takes it out
    /// of both.
    /// </summary>
    private static readonly HashSet<string> characterRenderTextureStaticBypassOwners = [];

    /// <summary>Draws the character into the surface that menus show.</summary>
    public static Camera? characterViewportCamera { get => field.OrNone(); set; }

    public static bool HasCharacterRenderTextureOwners => characterRenderTextureOwners.Count > 0;

    /// <param name="allowWhenStatic">The claim holds even where menus show a still portrait.</param>
    public static void SetCharacterRenderTextureCameraOwner(string? owner, bool active, bool allowWhenStatic = false)
    {
        // Callers without a name share one claim, so a release by one ends it for the others.
        var name = string.IsNullOrEmpty(owner) ? "Unknown" : owner;
        if (active)
            characterRenderTextureOwners.Add(name);
        else
            characterRenderTextureOwners.Remove(name);
        // Claiming again without the permission withdraws it, though the ordinary claim stays.
        if (active && allowWhenStatic)
            characterRenderTextureStaticBypassOwners.Add(name);
        else
            characterRenderTextureStaticBypassOwners.Remove(name);
        RefreshCharacterRenderTextureCameras($"owner={name}, active={active}");
    }

    public static void RefreshCharacterRenderTextureCameras(string reason)
    {
        // One bypass claim is enough for all: with static portraits on, owners A and B, and only B
        // bypassing, the camera runs.
        var isAllowed = characterRenderTextureStaticBypassOwners.Count > 0 || !GameManager.ShouldUseStaticCharacterPortraitInMenus;
        var enabled = HasCharacterRenderTextureOwners && isAllowed;
        SetCameraEnabled(characterViewportCamera, enabled);
        Log.Info($"[XamlManager] RefreshCharacterRenderTextureCameras({reason}) -> enabled={enabled}, owners={string.Join(',', characterRenderTextureOwners)}");
    }

    public static void SetCameraEnabled(Camera? camera, bool enabled)
    {
        if (camera.OrNone() is not { } live)
            return;
        // Switching off leaves the object active and stops only the camera.
        if (enabled)
            live.Object.Active = true;
        live.Enabled = enabled;
    }

    /// <summary>Draws one frame for an event card, which shows it still; the camera rests afterwards.</summary>
    public static void RenderCharacterViewportOnceForEventCard()
    {
        if (characterViewportCamera is not { } camera)
        {
            Log.Warn("[XamlManager] Event card character render skipped: characterViewportCamera is not assigned.");
            return;
        }
        if (camera.Target is not { } target)
        {
            Log.Warn("[XamlManager] Event card character render skipped: characterViewportCamera has no targetTexture.");
            return;
        }
        // Read first, because SetCameraEnabled activates the object and the finally block needs
        // the earlier value.
        var wasActive = camera.Object.Active;
        SetCameraEnabled(camera, true);
        try
        {
            target.Clear(new Rgba(0, 0, 0, 0));
            camera.Render();
        }
        finally
        {
            camera.Enabled = false;
            camera.Object.Active = wasActive;
        }
    }
}
