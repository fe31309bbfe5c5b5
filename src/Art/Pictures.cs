using SkiaSharp;

namespace KEL.Art;

/// <summary>Everything this library is asked for: covers and portraits, always the same for the same input. Safe on any thread.</summary>
public static class Pictures
{
    /// <summary>Pictures are drawn once at this size; smaller ones are made from them.</summary>
    public const int Side = 512;

    public static SKBitmap Cover(Cover cover)
    {
        var (genre, dice, palette, family, sticker) = Design(cover);
        // A remix cuts the picture up: words belong under it, not into the mixer.
        using var sleeve = new Sleeve(cover, genre, palette, dice) { HasWords = cover.Format != CoverFormat.Remix || Family.MadeOfWords.Contains(family) };

        Draw(sleeve, Family.All[family]);
        if (sticker)
            Editions.StickLive(sleeve);
        if (cover.Format == CoverFormat.Remix)
            Editions.Remix(sleeve, mirrors: !Family.OneSided.Contains(family));
        if (cover.Format == CoverFormat.Deluxe)
            Editions.Deluxe(sleeve);
        return Print(sleeve, Family.All[family]);
    }

    /// <summary>Whether the act's looks matter to the cover: most have nobody on them.</summary>
    public static bool ShowsPeople(Cover cover) => Family.WithPeople.Contains(Design(cover).Family);

    private static (GenreArt Genre, Dice Dice, Palette Palette, int Family, bool Sticker) Design(Cover cover)
    {
        var genre = Catalogue.Genre(cover.Genre);
        var dice = new Dice(cover.Seed);
        var palette = genre.Palettes[dice.Index(genre.Palettes.Length)];
        var (family, sticker) = FamilyOf(cover.Format, genre, dice.Unit());
        return (genre, dice, palette, family, sticker);
    }

    /// <summary>
    /// The wordless picture behind a name such as "Covers/Hard Rock_AnyGender_03": the genre stands before the first
    /// underscore, "AnyGenre" takes any. "Covers/Default_Cover" is a record in a plain sleeve.
    /// </summary>
    public static SKBitmap CoverNamed(string name)
    {
        var dice = new Dice(name);
        var genre = GenreIn(name, dice);
        var families = genre.Families.Where(Family.Wordless.Contains).DefaultIfEmpty(6).ToArray();
        var family = Family.All[name.EndsWith("/Default_Cover", StringComparison.Ordinal) ? Family.Record : families[dice.Index(families.Length)]];
        var maker = new Act(name, genre.Name, 1, GenderIn(name));
        using var sleeve = new Sleeve(new("", maker, genre.Name), genre, genre.Palettes[dice.Index(genre.Palettes.Length)], dice) { HasWords = false };
        Draw(sleeve, family);
        return Print(sleeve, family);
    }

    private static GenreArt GenreIn(string name, Dice dice)
    {
        var genre = name[(name.LastIndexOf('/') + 1)..].Split('_')[0];
        if (!genre.Equals("AnyGenre", StringComparison.OrdinalIgnoreCase))
            return Catalogue.Genre(genre);
        var all = Catalogue.Genres.ToArray();
        return Catalogue.Genre(all[dice.Index(all.Length)]);
    }

    private static string GenderIn(string name) =>
        name.Contains("_Female", StringComparison.OrdinalIgnoreCase) ? "Female" : name.Contains("_Male", StringComparison.OrdinalIgnoreCase) ? "Male" : "";

    public static SKBitmap Portrait(Act act) => Paint(canvas => KEL.Art.Portrait.Draw(canvas, act));

    /// <param name="person">Their own picture, cut out.</param>
    public static SKBitmap Portrait(Act act, SKBitmap person) => Paint(canvas => KEL.Art.Portrait.Draw(canvas, act, person));

    public const int MostOnPortrait = 5;

    /// <summary>How much wider than head and shoulders the pictures of a band's people are: those behind must not end above those in front.</summary>
    public const float AroundPeople = 2.4f;

    /// <param name="people">Their own pictures, cut out, whoever stands in front last.</param>
    public static SKBitmap Portrait(Act act, IReadOnlyList<SKBitmap> people) => Paint(canvas => KEL.Art.Portrait.Draw(canvas, act, people));

    public static SKBitmap Logo(string label, string genre) => Paint(canvas => LabelLogo.Draw(canvas, label, genre));

    /// <summary>A streaming platform's logo.</summary>
    public static SKBitmap Logo(string platform, SKColor colour) => Paint(canvas => PlatformLogo.Draw(canvas, platform, colour));

    /// <summary>An opinion that the public holds, by its title; one without a picture isn't among <see cref="Opinions"/>.</summary>
    public static SKBitmap Opinion(string title) => Paint(canvas => Emblem.Opinions.Draw(canvas, title));

    public static IReadOnlyCollection<string> Opinions => Emblem.Opinions.Titles;

    /// <summary>What the music platform puts on a collection that has no cover of its own: "new" where it isn't among <see cref="Collections"/>.</summary>
    public static SKBitmap Collection(string key) => Paint(canvas => Emblem.Collections.Draw(canvas, Collections.Contains(key) ? key : "new"));

    public static IReadOnlyCollection<string> Collections => Emblem.Collections.Titles;

    /// <summary>What an award show gives away.</summary>
    public static SKBitmap Trophy(string show) => Paint(canvas => Emblem.Trophies.Draw(canvas, Emblem.Trophies.Titles.Contains(show) ? show : "Trophy"));

    /// <param name="layout">1 to 3.</param>
    public static SKBitmap Playlist(SKColor ground, SKColor shape, int layout, Act lead) =>
        Paint(canvas => PlaylistCover.Draw(canvas, ground, shape, layout, lead));

    /// <summary>A video's picture in any size: the backdrop of its theme, and the act before it if there is one.</summary>
    public static SKBitmap Video(string theme, Act? act, int width, int height)
    {
        var picture = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(width / 1000f);
        VideoPicture.Draw(canvas, theme, 1000f * height / width, act);
        return picture;
    }

    /// <summary>The colour to show until a record label's logo is there.</summary>
    public static SKColor GroundOf(string label, string genre) => LabelLogo.GroundOf(label, genre);

    /// <summary>The colour to show until a cover is there.</summary>
    public static SKColor GroundOf(Cover cover)
    {
        var genre = Catalogue.Genre(cover.Genre);
        return genre.Palettes[new Dice(cover.Seed).Index(genre.Palettes.Length)].Ground;
    }

    /// <summary>The colour to show until a portrait is there.</summary>
    public static SKColor GroundOf(Act act) => KEL.Art.Portrait.GroundsOf(act).Upper;

    /// <summary>A cover in one given family, as the sheets and tests want it.</summary>
    internal static SKBitmap Cover(Cover cover, int family)
    {
        var genre = Catalogue.Genre(cover.Genre);
        var dice = new Dice(cover.Seed);
        using var sleeve = new Sleeve(cover, genre, genre.Palettes[dice.Index(genre.Palettes.Length)], dice);
        Draw(sleeve, Family.All[family]);
        return Print(sleeve, Family.All[family]);
    }

    /// <summary>A picture drawn in thousandths of its side.</summary>
    private static SKBitmap Paint(Action<SKCanvas> draw)
    {
        var picture = Pixels.New();
        using var canvas = new SKCanvas(picture);
        canvas.Scale(Sleeve.Unit);
        draw(canvas);
        return picture;
    }

    private static void Draw(Sleeve sleeve, Family family)
    {
        var words = family.Draw(sleeve);
        if (sleeve.HasWords)
            new WordSetter(sleeve).Set(words);
    }

    private static SKBitmap Print(Sleeve sleeve, Family family)
    {
        var age = family.Name == "Old LP" ? Math.Max(23, sleeve.Cover.Age) : sleeve.Cover.Age;
        Wear.Apply(sleeve.Picture, new Dice(sleeve.Cover.Seed ^ 0x0A6E), age);
        Grain.Apply(sleeve.Picture, sleeve.Dice, family.Grain);
        return sleeve.Picture.Copy();
    }

    /// <summary>Live records show a stage or a ticket, or wear a sticker on what the genre does best.</summary>
    private static (int Family, bool Sticker) FamilyOf(CoverFormat format, GenreArt genre, float choice) => format switch
    {
        CoverFormat.Live when choice < .5f => (choice < .25f ? Family.Stage : Family.Ticket, false),
        CoverFormat.Live => (genre.Families[choice < .75f ? 0 : 1], true),
        _ => (genre.Families[(int)(choice * genre.Families.Length)], false),
    };
}
