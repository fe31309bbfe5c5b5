/*
 * Takes small pictures of garments, face parts and tattoos by dressing a copy of the player's
 * figure before a camera of its own. Ask answers from the cache at once, or hides the copy's
 * parts, lets Show switch on and dress what the request names, lets Frame place the camera, and
 * renders. The picture comes back through the surface's Drawn event and is cached under the
 * caller's key. Copy and camera serve one request at a time, so a caller has to wait until IsBusy
 * is false. A change of look calls for Clear, because the keys say nothing about it.
 */
using System.Numerics;

namespace KEL;

/// <summary>Where a camera stands, and half the height it sees.</summary>
public readonly record struct CameraSettings(Vector3 position, float orthographicSize);

/// <summary>Pictures of single things as they look on the player, taken of a second figure.</summary>
public sealed class KELDressingThumbnails(SaveCharacter source) : IDisposable
{
    private const int Width = 216, Height = 180, SideWidth = 150, FrontWidth = 220, HangingHeight = 315;
    private const float Margin = 1.15f, Turn = 18;

    /// <summary>
    /// Looked up by key alone, so a caller needs a different key for the same thing in another
    /// pose.
    /// </summary>
    private readonly Dictionary<string, ImageSource> cache = [];
    private Dictionary<string, SkinnedRenderer> parts = [];
    private Node? model;
    private Camera? camera;
    /// <summary>
    /// Counts the calls of Clear. Ask remembers the number it began with and compares it when the
    /// picture arrives.
    /// </summary>
    private int looks;

    /// <summary>The second figure is being drawn, one thing at a time.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>How something hangs, as high as its place.</summary>
    public enum Hanger { None, FromItsSide, FromItsFront, OnDummy }

    public sealed record Request
    {
        public SceneObject[] Parts { get; init; } = [];
        /// <summary>What is seen around them.</summary>
        public SceneObject[] Context { get; init; } = [];
        /// <summary>A garment's own.</summary>
        public List<Material?>? Materials { get; init; }
        /// <summary>Which of them a part with one slot takes.</summary>
        public int SingleMaterialIndex { get; init; }
        public Material? Tattoo { get; init; }
        public string Region { get; init; } = "";
        /// <summary>How far around the middle of the face one sees, in metres; nothing shows the parts whole.</summary>
        public float Reach { get; init; }
        public Hanger Hangs { get; init; }

        /// <summary>A garment as such a body wears it.</summary>
        public static Request Of(ClothingItem item, string gender) =>
            new() { Parts = [.. item.PartsFor(gender)], Materials = item.Materials, SingleMaterialIndex = item.SingleMaterialIndex };
    }

    /// <summary>The picture comes a little later, and not at all where nothing draws figures, there is nothing to be seen, or the look has changed meanwhile.</summary>
    public void Ask(string key, Request request, Action<ImageSource> show)
    {
        if (cache.TryGetValue(key, out var known))
        {
            show(known);
            return;
        }
        if (Machine.Stage is null || request.Parts.Length == 0)
            return;
        Prepare();
        // The copy still shows what the last request switched on, so it all goes off before the
        // new parts go on.
        foreach (var part in parts.Values)
            part.Object.Active = false;
        foreach (var shown in request.Context.Concat(request.Parts))
            Show(shown, request);

        // The turn comes before Frame, which measures garments through the model's world matrix.
        // FromItsSide gives 180 - 54 = 126 degrees, the others 180 - 18 = 162.
        model!.Rotation = Node.Euler(0, 180 - (request.Hangs == Hanger.FromItsSide ? 3 * Turn : Turn), 0);
        var surface = request.Hangs switch
        {
            Hanger.FromItsSide => new Surface(SideWidth, HangingHeight, 4),
            Hanger.FromItsFront => new Surface(FrontWidth, HangingHeight, 4),
            // Seen larger than what hangs on a rail.
            Hanger.OnDummy => new Surface(2 * FrontWidth, 2 * HangingHeight, 4),
            _ => new Surface(Width, Height, 4)
        };
        var settings = Frame(request, (float)surface.Width / surface.Height);
        (camera!.Target, camera.OrthographicSize) = (surface, settings.orthographicSize);
        ((Node)camera.Object).Position = settings.position;
        (IsBusy, var look) = (true, looks);
        // IsBusy ends even when the picture is out of date, or a caller that waits for it would
        // stop for good. A dropped picture is neither cached nor shown.
        surface.Drawn += () =>
        {
            IsBusy = false;
            if (look == looks)
                show(cache[key] = new(surface.Read()));
        };
        camera.Render();
    }

    public void Clear()
    {
        cache.Clear();
        looks++;
    }

    public void Dispose()
    {
        Clear();
        model?.DestroyNow();
        camera?.Object.DestroyNow();
        (model, camera) = (null, null);
    }

    private void Prepare()
    {
        if (model is not null)
            return;
        model = Figures.Copy((Node)source.Object);
        // Show finds parts by name. Of several with one name the first is kept, as ToDictionary
        // throws on a duplicate.
        parts = model.Below<SkinnedRenderer>(true).DistinctBy(part => part.Name).ToDictionary(part => part.Name);
        camera = new Node("Thumbnail Camera")
            .Add<Camera>(camera => (camera.Enabled, camera.IsPatient, camera.Orthographic, camera.Subject) = (false, true, true, model));
    }

    private void Show(SceneObject shown, Request request)
    {
        // A thing without a renderer, or without a namesake on the copy, is left out of the
        // picture.
        if (shown.Get<SkinnedRenderer>() is not { } original || !parts.TryGetValue(shown.Name, out var part))
            return;
        part.Object.Active = true;
        // The copy is made just once, so materials and shape weights are taken over from the live
        // figure for each picture.
        part.Shared = original.Shared;
        original.Weights.CopyTo(part.Weights, 0);
        if (!request.Parts.Contains(shown))
            return;
        // A part with one slot takes SingleMaterialIndex, others go slot by slot and stay on the
        // last material: with two materials, slots 0, 1 and 2 take 0, 1 and 1. A null entry keeps
        // the part's own material, and so do logos.
        if (request.Materials is { Count: > 0 } materials && !source.LogoList.Contains(shown))
            part.Shared = [.. part.Shared.Select((own, slot) => materials[Math.Min(part.Shared.Length == 1 ? request.SingleMaterialIndex : slot, materials.Count - 1)] ?? own)];
        if (request.Tattoo is { } tattoo)
        {
            var place = SaveCharacter.GetBodyPartKey(part.Name.ToLowerInvariant());
            var isThere = place != "" && request.Region.Contains(place, StringComparison.OrdinalIgnoreCase);
            // Keeping just the first slot drops tattoos already worn, so the picture shows the
            // asked one alone, and that only on the part its region names.
            var skin = part.Shared.Take(1);
            part.Shared = isThere ? [.. skin, tattoo] : [.. skin];
        }
    }

    private CameraSettings Frame(Request request, float aspect)
    {
        var animator = model!.Get<Animator>()!;
        if (request.Reach > 0 || request.Region == "Face")
            return Facing(At("Head") + new Vector3(0, 0.13f, 0), request.Reach > 0 ? request.Reach : 0.17f);
        if (request.Region == "Chest")
            return Facing(At("Chest") + new Vector3(0, 0.06f, 0), 0.2f);
        // "LeftArm" loses its last three letters and becomes the bone "LeftLowerArm"; a hand's
        // region is itself the bone's name.
        if (request.Region != "")
            return request.Region.EndsWith("Arm") ? Facing(At(request.Region[..^3] + "LowerArm"), 0.24f) : Facing(At(request.Region) - new Vector3(0, 0.05f, 0), 0.13f);

        // Six corners are enough for a turn about the vertical axis: they hold the four pairings
        // of X and Z and both heights. Parts without a mesh drop out in OfType.
        var corners = request.Parts.Select(part => part.Get<SkinnedRenderer>()?.Mesh?.Bounds).OfType<(Vector3 Low, Vector3 High)>().SelectMany(box => new[]
        {
            box.Low, box.High, box.Low with { X = box.High.X }, box.Low with { Z = box.High.Z },
            box.High with { X = box.Low.X }, box.High with { Z = box.Low.Z }
        }).Select(corner => Vector3.Transform(corner, model.World)).ToArray();
        if (corners.Length == 0)
            return Facing(At("Chest"), 1);
        var (low, high) = (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
        var size = high - low;
        // Width is divided by the aspect so both sides fit. At 216 by 180 the aspect is 1.2, so a
        // thing 0.96 wide and 0.7 high needs 1.15 * 0.8 / 2 = 0.46.
        var half = MathF.Max(0.01f, Margin * MathF.Max(size.Y, size.X / aspect) / 2);
        // What hangs touches its hanger.
        return Facing(((low + high) / 2) with { Y = request.Hangs != Hanger.None ? high.Y - half : (low.Y + high.Y) / 2 }, half);

        static CameraSettings Facing(Vector3 centre, float half) => new(centre - Vector3.UnitZ * 5, half);
        Vector3 At(string bone) => animator.Bone(bone)?.WorldPosition ?? default;
    }
}
