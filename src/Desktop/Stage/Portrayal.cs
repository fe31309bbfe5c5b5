namespace KEL.Desktop;

using Avalonia;
using Avalonia.Threading;
using KEL.Art;
using KEL.Engine;
using SkiaSharp;

/// <summary>Whom a figure shows while the game has none of its own: always the same for the same person.</summary>
/// <param name="Like">None draws everything from the seed.</param>
/// <param name="Shirt">The colour of a shirt that they try on.</param>
/// <param name="Look">The player's own figure, as it looked after so many changes; 0 is somebody else.</param>
/// <param name="Appearance">Somebody to be seen while no career runs.</param>
internal sealed record Person(int Seed, string? Gender = null, Likeness? Like = null,
    string? Shirt = null, bool HasLongSleeves = false, int Look = 0, Appearance? Appearance = null)
{
    /// <summary>The player as they look now; none without a career.</summary>
    private static Person? Player =>
        GameManager.isGameActive && GameManager.ActiveChar is not null ? new(0, Attributes.gender, Look: GameManager.AppearanceVersion) : null;

    /// <summary>As on the person's portraits. The player's band shows the player.</summary>
    public static Person Of(string? name, string? gender) => string.IsNullOrWhiteSpace(name)
        ? new(0, gender)
        : (name == GameManager.playerName || name == GameManager.bandName) && Player is { } player ? player
        : new(RandomFigure.SeedOf(ActBook.Find(name)?.FirstName ?? name), gender, LikenessOf(name, gender));

    /// <summary>The career's own; none while there is no career.</summary>
    public static Person? Artist => Player ?? Named;

    private static Person? Named =>
        HomeScreen.instance is { } home && GameManager.isGameActive ? Of(home.Header.FullNameText.Text, home.GameView.Gender) : null;

    public static Person Of(Appearance seen) => new(0, seen.Gender, Appearance: seen);

    public static Person Of(Example person) => new(person.Seed, person.Gender, person.Skin is null ? null : new(person.Gender,
        person.Skin, person.Hair ?? "2A1A1C", person.Hair ?? "2A1A1C", person.Eyes ?? "4A3020", person.Haircut ?? "", person.Beard, null));

    /// <param name="trade">What they are at work as. The player has clothes of their own.</param>
    public Node Build(string? trade = null) => Appearance is not null ? Appearance.Build()
        : Look > 0 && SaveCharacter.OfPlayer is { } player ? player.TryOn(Shirt, HasLongSleeves)
        : RandomFigure.Create(Seed, Gender, like: Like, shirt: Shirt, hasLongSleeves: HasLongSleeves, trade: trade);

    /// <summary>How the player looks now, for drawings of their own act; none for any other.</summary>
    public static Looks? LeadOf(string act) =>
        GameManager.isGameActive && (act == GameManager.bandName || act == GameManager.playerName) && SaveCharacter.OfPlayer?.Likeness is { } like
            ? LooksOf(like) : null;

    public static bool IsPlayersBand(Act act) => GameManager.isGameActive && act.Name == GameManager.bandName;

    /// <summary>The player's own act with the people of a day, for drawings of it; none are known of any other.</summary>
    public static Act With(Act act, IReadOnlyList<SleeveMember> people) => people.Count == 0 ? act with { Line = new(LeadOf(act.Name)) } : act with
    {
        Members = people.Count,
        Genders = string.Join(",", people.Select(member => member.Gender)),
        Line = new([.. people.Select((member, at) => member.Look is { } look ? LooksOf(look)
            : at == 0 ? LeadOf(act.Name)
            : LooksOf(member.Name, member.Gender))]),
    };

    public static Likeness LikenessOf(string name, string? gender)
    {
        var like = LikenessOf(LooksOf(name, gender));
        // It runs in the family.
        return StoryPerson.IsRelative(name) && SaveCharacter.OfPlayer?.Likeness is { } own ? like with { Skin = own.Skin, Eyes = own.Eyes } : like;
    }

    private static Looks LooksOf(string name, string? gender) => Looks.Of(ActBook.Find(name) ?? ActBook.Stranger(name, "", gender));

    private static Looks LooksOf(Likeness like) => new(like.IsMale, like.Skin, like.Hair, like.Brow, like.Eyes, like.Haircut, like.Beard, like.Glasses);

    private static Likeness LikenessOf(Looks look) =>
        new(look.IsBroad ? "Male" : "Female", look.Skin, look.Hair, look.Brow, look.Eyes, look.Haircut, look.Beard, look.Glasses);
}

/// <summary>How figures of a scene are looked at and lit.</summary>
internal static class Portrayal
{
    /// <summary>How much of the air's colour a figure takes on.</summary>
    private const float InAir = 0.22f;

    /// <summary>How wide the lit edge is, as a share of the figure; those who stand nearer than the highest have no wider one.</summary>
    private const float EdgeWidth = 0.0045f, Highest = 600;

    /// <summary>
    /// The scene's own light: on the figure's edges, in the air around it and on the floor. To be called beside the
    /// window's thread, as it may have to draw the scene.
    /// </summary>
    public static StageLight Light(Moment moment, PlaceLight light, Stand stand)
    {
        var scene = Ambience.Of(moment, light);
        var ((left, right), (air, floor)) = (scene.On(stand), scene.Around(stand));
        return StageLight.Home with
        {
            Left = Edge(left, right),
            Right = Edge(right, left),
            Edge = EdgeWidth * Math.Min(1, Highest / stand.Height),
            Tone = moment.HasAir ? Part(air, 1 - InAir, InAir) : new(1, 1, 1),
            Floor = Part(floor, 0, floor.Alpha / 255f),
        };

        // A little white keeps the edge brighter than the cloth below it.
        static Rgba Edge(SKColor side, SKColor other) => Part(side, 0.25f, 0.75f) with { A = Math.Min(Strength(side.Alpha / 255f, other.Alpha / 255f), 0.85f) };
        static Rgba Part(SKColor colour, float white, float of) =>
            new(white + colour.Red / 255f * of, white + colour.Green / 255f * of, white + colour.Blue / 255f * of);
    }

    /// <summary>A lamp draws a line at its own side only. Light from both sides alike draws hardly any, or it would run all round the figure.</summary>
    private static float Strength(float side, float other)
    {
        var even = MathF.Pow(Math.Min(side, other) / Math.Max(Math.Max(side, other), 0.01f), 4);
        return side * (side < other ? even : 1) * (1 - 0.85f * even);
    }

    /// <summary>Somebody of a band, for a picture of all of them.</summary>
    public static SKBitmap Bust(Person person, float turn) =>
        Draw(person, new("", 0, 0, 0, "", turn), "standing", StageLight.Studio, new(640, 640), KEL.Art.Pictures.AroundPeople);

    /// <summary>A still picture of somebody. Drawn beside the window's thread, which only puts the figure together.</summary>
    /// <param name="bust">None shows the whole figure, 1 head and shoulders, more so much of what is around them.</param>
    public static SKBitmap Draw(Person person, Stand stand, string pose, StageLight light, PixelSize size, float? bust = null)
    {
        var surface = new Surface(size.Width, size.Height, 4);
        var camera = Dispatcher.UIThread.Invoke(() =>
        {
            Machine.Stage ??= new ToonStage();
            var figure = person.Build(stand.Trade);
            figure.Rotation = Node.Euler(0, 180 + stand.Turn, 0);
            Moods.React(figure, pose);
            figure.Get<Animator>()!.Enabled = false;
            var camera = new Node("Still").Add<Camera>(still => still.Enabled = false);
            (camera.Subject, camera.Target, camera.Light) = (figure, surface, light);
            Figures.Frame(camera, figure, (float)size.Width / size.Height, isBust: bust is not null, bust ?? 1);
            return camera;
        });
        camera.Render();
        Dispatcher.UIThread.Post(() =>
        {
            camera.Subject!.DestroyNow();
            camera.Object.DestroyNow();
        });
        return Shade(surface, stand);
    }

    /// <summary>People farther away are darker, and bluer.</summary>
    private static unsafe SKBitmap Shade(Surface surface, Stand stand)
    {
        var picture = new SKBitmap(surface.Width, surface.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        var from = surface.Pixels;
        var to = new Span<byte>((void*)picture.GetPixels(), from.Length);
        var (red, green, blue) = (1 - stand.Shade, 1 - 0.96f * stand.Shade, 1 - 0.8f * stand.Shade);
        for (var row = 0; row < surface.Height; row++)
        {
            for (var column = 0; column < surface.Width; column++)
            {
                var at = (row * surface.Width + column) * 4;
                var on = stand.Mirrored ? (row * surface.Width + surface.Width - 1 - column) * 4 : at;
                (to[on], to[on + 1], to[on + 2], to[on + 3]) =
                    ((byte)(from[at + 2] * blue), (byte)(from[at + 1] * green), (byte)(from[at] * red), from[at + 3]);
            }
        }

        return picture;
    }
}
