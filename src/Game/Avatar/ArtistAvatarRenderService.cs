/*
 * Draws portraits of artists one after another and hands each to whoever asked for it. Both
 * request methods lead to Ask, which answers from the cache or queues the request and starts Work
 * if it isn't running. Work takes one request at a time, has Render build, dress, photograph and
 * destroy a figure, keeps the picture if the request allows it, and tells the asker. The cache,
 * the queue and isWorking are static and shared by all callers. Unless a look is transient,
 * rendering it also writes it to the running career's charmodels table.
 */
using System.Collections;

namespace KEL;

/// <summary>Pictures of artists by what is known of their looks, on a clear ground: one a frame, each made once.</summary>
public static class ArtistAvatarRenderService
{
    private const int AvatarTextureSize = 256;
    private const int MostKept = 100;

    /// <summary>A look. What is empty isn't specified.</summary>
    public sealed record AppearanceFields
    {
        public string? CharName { get; set; }
        public string? ModelType { get; set; }
        public string? Gender { get; set; }
        public string? BodyType { get; set; }
        public string? Hair { get; set; }
        public string? HairColor { get; set; }
        public string? HairColorSecondary { get; set; }
        public string? Eyes { get; set; }
        public string? Eyebase { get; set; }
        public string? EyeColor { get; set; }
        public string? Top { get; set; }
        public string? TopColor { get; set; }
        public string? Bottom { get; set; }
        public string? BottomColor { get; set; }
        public string? Shoes { get; set; }
        public string? ShoesColor { get; set; }
        public string? SkinMaterial { get; set; }
    }

    public sealed class AppearanceSnapshot
    {
        public string? ArtistKey { get; set; }
        public string? CharName { get; set; }
        public string? BandNameFallback { get; set; }
        /// <summary>Another number means that the artist looks different now.</summary>
        public int Version { get; set; }
        /// <summary>
        /// Anything below 1 means AvatarTextureSize, see SizeOf.
        /// </summary>
        public int TextureSize { get; set; }
        /// <summary>The look belongs to nobody of this career, and isn't stored in it.</summary>
        public bool Transient { get; set; }
        public float FramingZoomOut { get; set; } = 1;
        /// <summary>Rather no picture than one with other parts.</summary>
        public bool RequireExactAssets { get; set; }
        /// <summary>Whether somebody still waits for the picture.</summary>
        public Func<bool>? Current { get; set; }
        public AppearanceFields? Fields { get; set; }
        /// <summary>
        /// If false, the picture isn't put into the cache, though one that is already there is
        /// still used.
        /// </summary>
        public bool CacheTexture { get; set; } = true;
    }

    private sealed record Request(AppearanceSnapshot Snapshot, Action<Picture?> Ready, bool IsKept);

    /// <summary>
    /// Ordered by when each picture was made, so the entry at index 0 is the oldest. Being asked
    /// for again doesn't move a picture back.
    /// </summary>
    private static readonly OrderedDictionary<string, Picture> known = [];
    private static readonly Queue<Request> waiting = new();
    /// <summary>
    /// True from the start of Work until it finds the queue empty, so that no second routine draws
    /// from the same queue.
    /// </summary>
    private static bool isWorking;

    static ArtistAvatarRenderService()
    {
        // Low memory costs only the finished pictures; requests in the queue are still served.
        Machine.Device.LowMemory += ClearCache;
        // Leaving a career drops the queue as well. A Work that is still running then finds
        // nothing to take and ends by itself, so isWorking needn't be touched here.
        GameManager.OnLeaveCareer(Forget);
        Loop.OnReset(() =>
        {
            Forget();
            // Were a routine cut short while this stayed true, Ask would go on queueing and
            // nothing would ever start Work again.
            isWorking = false;
        });

        static void Forget()
        {
            waiting.Clear();
            ClearCache();
        }
    }

    /// <param name="onReady">Hears of no picture where none can be made.</param>
    public static void RequestAvatar(AppearanceSnapshot? snapshot, Action<ImageSource?>? onReady)
    {
        // Comparing with false lets a snapshot without Current count as still wanted.
        if (onReady is not null && snapshot?.Current?.Invoke() != false)
            Ask(snapshot, picture => onReady(picture is null ? null : new ImageSource(picture)), isKept: true);
    }

    public static void RequestAvatarTexture(AppearanceSnapshot? snapshot, Action<Picture?>? onReady)
    {
        if (onReady is not null)
            Ask(snapshot, onReady, snapshot?.CacheTexture ?? true);
    }

    public static void ClearCache() => known.Clear();

    /// <summary>
    /// The body type is the one field a look can't do without; a missing snapshot or missing fields
    /// fail the same test.
    /// </summary>
    public static bool IsRenderableSnapshot(AppearanceSnapshot? snapshot) => !string.IsNullOrWhiteSpace(snapshot?.Fields?.BodyType);

    private static void Ask(AppearanceSnapshot? snapshot, Action<Picture?> ready, bool isKept)
    {
        if (!IsRenderableSnapshot(snapshot))
            return;
        // A known picture is told without a place in the queue. Nothing is rendered then, so the
        // look isn't written to the career again either.
        if (known.TryGetValue(KeyOf(snapshot!), out var picture))
        {
            Tell(ready, picture);
            return;
        }
        waiting.Enqueue(new Request(snapshot!, ready, isKept));
        if (isWorking)
            return;
        // Set before the start, so that whatever is asked for from here on only joins the queue.
        isWorking = true;
        XamlRoutineRunner.Start(Work());
    }

    private static IEnumerator Work()
    {
        while (waiting.TryDequeue(out var request))
        {
            // Waiting before each request, and not just between them, spreads the work over
            // frames. It also means that Current is asked as late as possible, and a request
            // nobody wants by then is dropped without a call.
            yield return null;
            if (request.Snapshot.Current?.Invoke() == false)
                continue;
            var key = KeyOf(request.Snapshot);
            // Looked up again because the same look may have been queued twice before its first
            // picture was made; the second request then gets the picture of the first.
            if (!known.TryGetValue(key, out var picture))
            {
                try
                {
                    picture = Render(request.Snapshot);
                }
                // Whatever one picture fails at, the next ones are still waited for.
                catch (Exception failure)
                {
                    // The picture stays null here: the asker is told so, and since nothing is
                    // cached, a later request for the same look tries again.
                    Log.Fault("[ArtistAvatarRenderService] portrait request failed", failure);
                }
                if (picture is not null && request.IsKept)
                    Keep(key, picture);
            }
            Tell(request.Ready, picture);
        }
        // There is no yield between the empty queue and this line, so a request made in a later
        // frame finds the flag cleared and starts a new routine.
        isWorking = false;
    }

    private static void Keep(string key, Picture picture)
    {
        // With 100 pictures kept, the oldest goes first and the new one makes it 100 again.
        if (known.Count >= MostKept)
            known.RemoveAt(0);
        known[key] = picture;
    }

    private static void Tell(Action<Picture?> ready, Picture? picture)
    {
        Loop.Call(() => ready(picture), "[ArtistAvatarRenderService] callback threw");
    }

    /// <summary>Builds the artist, takes the picture and removes them, all within one frame.</summary>
    private static Picture? Render(AppearanceSnapshot snapshot)
    {
        var name = NameOf(snapshot);
        // Leaving before anything is stored or built means that a look without a name never
        // reaches the database.
        if (name == "" || Figures.Plan is null || Machine.Stage is null)
            return null;
        var (fields, size) = (snapshot.Fields!, SizeOf(snapshot));
        // Stored before the picture is tried, so the career keeps the look even if its parts turn
        // out to be missing below.
        if (!snapshot.Transient)
            UpsertServerAppearance(name, fields);

        var rig = Figures.Person("ArtistModel");
        var model = (Node)rig.Object;
        try
        {
            model.Rotation = Node.Euler(0, 180, 0);
            rig.Wear(LookOf(name, fields));
            // Throwing, here and below, ends in Work, which logs it and tells the asker that there
            // is no picture; the finally still removes the figure.
            if (snapshot.RequireExactAssets && !HasExactAssets(rig, fields))
                throw new InvalidOperationException("Portrait recipe requires unsupported assets");
            // The outfit call has to stay on the left: it dresses the figure for every request,
            // while its result matters only where exact assets are required.
            if (!ApplyServerOutfit(rig, fields) && snapshot.RequireExactAssets)
                throw new InvalidOperationException("Portrait outfit is unavailable");
            return snapper.Shoot(model, "standing", size, size, isBust: true, ZoomOf(snapshot));
        }
        finally
        {
            model.DestroyNow();
        }
    }

    /// <summary>
    /// Adds what LookOf doesn't carry: the garments by name, the colour of the shoes and the second
    /// hair colour. Returns whether each garment that was named could be put on.
    /// </summary>
    private static bool ApplyServerOutfit(SaveCharacter rig, AppearanceFields fields)
    {
        // The single & is needed: with && a shirt that can't be found would leave the trousers and
        // shoes off as well.
        var isWhole = Equip(fields.Top, "Shirt") & Equip(fields.Bottom, "Pants") & Equip(fields.Shoes, "Shoes");
        SaveCharacter.Dye(rig.TopList, fields.TopColor);
        SaveCharacter.Dye(rig.BottomList, fields.BottomColor);
        SaveCharacter.Dye(rig.FootwearList, fields.ShoesColor);
        // Without a readable second colour the hair stays as Wear left it. If only the second can
        // be read, it serves as the first too.
        if (HexColor.Read(fields.HairColorSecondary ?? "") is { } second)
            rig.ColourHair(HexColor.Read(fields.HairColor ?? "") ?? second, second);
        return isWhole;

        // A garment that isn't named counts as put on, since nothing was asked for.
        bool Equip(string? garment, string place) => string.IsNullOrEmpty(garment) || rig.EquipClothing(garment, place, false, isReset: true);
    }

    /// <summary>
    /// Covers the body, hair, eyes and skin only; clothes are judged by the result of
    /// ApplyServerOutfit. Colours aren't checked.
    /// </summary>
    private static bool HasExactAssets(SaveCharacter rig, AppearanceFields fields) =>
        Has(rig.BodyListgo, fields.BodyType) && Has(rig.HairListgo, fields.Hair) && Has(rig.EyeListgo, fields.Eyes) && Has(rig.EyebaseListgo, fields.Eyebase)
        && (string.IsNullOrEmpty(fields.SkinMaterial) || rig.FindSkinMaterialByName(fields.SkinMaterial) is not null);

    /// <summary>
    /// The name has to match exactly, case included; an empty one asks for nothing and passes.
    /// </summary>
    private static bool Has(List<SceneObject> parts, string? name) => string.IsNullOrEmpty(name) || parts.Exists(part => part.Name == name);

    /// <summary>Keeps the look for later. What a picture's source doesn't know of somebody stays as it was.</summary>
    private static void UpsertServerAppearance(string name, AppearanceFields fields)
    {
        if (!GameManager.isGameActive)
            return;
        var look = LookOf(name, fields);
        try
        {
            Upsert(name, look);
        }
        catch (DatabaseException failure)
        {
            // A failed write costs only the stored look; Render goes on to the picture.
            Log.Warn($"[ArtistAvatarRenderService] appearance upsert failed for '{name}': {failure.Message}");
        }
    }

    private static void Upsert(string name, CharModels look)
    {
        // Name and model type together mark a row, so one name can have a look for each type.
        if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM charmodels WHERE CharName = ? AND modelType = ?)", name, look.modelType) == 0)
        {
            Misc.lookColumns.Insert(Db, "charmodels", look);
        }
        else
        {
            Db.Execute("""
                UPDATE charmodels SET gender = ?, hair = ?, hairColor = ?, eyebase = ?, eyes = ?, eyeColor = ?, bodyType = ?, skinMaterial = ?, topColor = ?, bottomColor = ?
                WHERE CharName = ? AND modelType = ?
                """, look.gender, look.hair, look.hairColor, look.eyebase, look.eyes, look.eyeColor,
                look.bodyType, look.skinMaterial, look.topColor, look.bottomColor, name, look.modelType);
        }
    }

    /// <summary>
    /// Used both for dressing the figure and for the database row. An empty model type becomes
    /// Misc.Artist, so that the search for an existing row has a type to compare with.
    /// </summary>
    private static CharModels LookOf(string name, AppearanceFields fields) => new()
    {
        CharName = name, modelType = fields.ModelType is { Length: > 0 } kind ? kind : Misc.Artist, gender = fields.Gender, bodyType = fields.BodyType,
        hair = fields.Hair, hairColor = fields.HairColor, eyes = fields.Eyes, eyebase = fields.Eyebase, eyeColor = fields.EyeColor,
        skinMaterial = fields.SkinMaterial, topColor = fields.TopColor, bottomColor = fields.BottomColor,
    };

    /// <summary>
    /// The band's name steps in for a missing one; an empty result makes Render give up.
    /// </summary>
    private static string NameOf(AppearanceSnapshot snapshot) => snapshot.CharName is { Length: > 0 } name ? name : snapshot.BandNameFallback ?? "";

    private static int SizeOf(AppearanceSnapshot snapshot) => snapshot.TextureSize < 1 ? AvatarTextureSize : snapshot.TextureSize;
    /// <summary>
    /// Clamp would let NaN through, hence the test before it. 0.5 becomes 1 and 3 becomes 2.
    /// </summary>
    private static float ZoomOf(AppearanceSnapshot snapshot) => float.IsFinite(snapshot.FramingZoomOut) ? Math.Clamp(snapshot.FramingZoomOut, 1, 2) : 1;

    /// <summary>
    /// Fields is a record, so its text holds the value of each property and a change to any of them
    /// gives another key; as a plain class it would print only its type name. Size and zoom go in
    /// as they will be used: a TextureSize of 0 and one of 256 share a picture.
    /// </summary>
    private static string KeyOf(AppearanceSnapshot snapshot) => $"{(snapshot.ArtistKey is { Length: > 0 } key ? key : NameOf(snapshot))}|v{snapshot.Version}|{SizeOf(snapshot)}px|{snapshot.RequireExactAssets}|{ZoomOf(snapshot)}|{snapshot.Fields}";
}
