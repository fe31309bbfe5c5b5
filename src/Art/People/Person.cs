/*
 * Turns a seed, a genre and the members made so far into a fixed description of one person, which
 * PersonPainter then draws. Create must be called member by member, each time with those already
 * made, since cuts and cowboy hats depend on them. It spreads its draws over three dice for body,
 * head and dress and hands them to helpers such as PickCut and Dress, so the order of draws
 * decides how somebody looks. As and ForPrint return changed copies and leave the person as it
 * was.
 */
using System.Text.Json;
using SkiaSharp;

namespace KEL.Art;

/// <summary>How somebody looks, all drawn from one seed.</summary>
internal sealed record Person
{
    /// <summary>
    /// Kept because PersonPainter settles the rest with it: the parting, the light on the hair and
    /// the print or tie on the clothes.
    /// </summary>
    public ulong Seed { get; init; }
    public bool Broad { get; init; }
    public SKColor Skin { get; init; }
    public required Cut Cut { get; init; }
    public SKColor Hair { get; init; }
    public SKColor Brow { get; init; }
    public SKColor BeardColour { get; init; }
    public string? Beard { get; init; }
    public string? Glasses { get; init; }
    public string? Earrings { get; init; }
    public string? Hat { get; init; }
    public SKColor HatColour { get; init; }
    public string Clothes { get; init; } = "tee";
    public SKColor Cloth { get; init; }
    public SKColor Cloth2 { get; init; }
    public string Mood { get; init; } = "calm";
    public SKColor Iris { get; init; }
    public SKColor Lip { get; init; }
    public bool Lipstick { get; init; }
    public bool Freckles { get; init; }
    public bool Old { get; init; }
    public SKColor Frame { get; init; }
    public SKColor RimLight { get; init; }
    public float Jaw { get; init; }
    public float Cheek { get; init; }
    public float EyeSize { get; init; }
    public float EyeDrop { get; init; }
    public float Wide { get; init; }
    public float High { get; init; }
    /// <summary>
    /// From -1 to 1, positive to the right; the painter multiplies it by a few units for each part
    /// of the face. Tilt is in degrees.
    /// </summary>
    public float Turn { get; init; }
    public float Tilt { get; init; }

    /// <summary>For prints in few colours: skin from .52 to .88 of full brightness, or dark faces would close up.</summary>
    public Person ForPrint()
    {
        var brightness = Skin.Brightness();
        var aim = PrintBrightness;
        // White gets the share that is missing on the way to full brightness: at .2 the aim is
        // .52, so (.52 - .2) / (1 - .2) = .4. The aim never passes .88, so at brightness 1 nothing
        // is divided by zero.
        return this with { Skin = aim > brightness ? Skin.White((aim - brightness) / (1 - brightness)) : Skin };
    }

    /// <summary>
    /// Brightness .2 and below gives .52, .54 gives .70, and .88 and above gives .88. Skin brighter
    /// than that is above its aim, and ForPrint leaves it alone.
    /// </summary>
    public float PrintBrightness => .52f + .36f * Math.Clamp((Skin.Brightness() - .2f) / .68f, 0, 1);

    /// <summary>With somebody's own face and hair, which no hat hides. Moods stay the sleeve's, and clothes that aren't known.</summary>
    public Person As(Looks looks)
    {
        // In flat colours brows and beards as light as the hair would be lost on the skin.
        var (skin, cut, grown) = (SKColor.Parse(looks.Skin), Cut.Named(looks.Haircut), SKColor.Parse(looks.Brow).Times(.74, .68, .72));
        // What isn't set here stays, such as build, seed, face measures and turn.
        return this with
        {
            Skin = skin,
            Cut = cut,
            Hair = SKColor.Parse(looks.Hair),
            Brow = grown,
            BeardColour = grown,
            Beard = looks.Beard,
            Iris = SKColor.Parse(looks.Eyes),
            Glasses = looks.Glasses,
            Hat = null,
            Earrings = cut.HidesEars ? null : Earrings,
            Lip = Lipstick ? Lip : skin.Times(.8, .58, .58),
            Clothes = looks.Clothes?.Kind ?? Clothes,
            Cloth = looks.Clothes is { } worn ? SKColor.Parse(worn.Cloth) : Cloth,
            Cloth2 = looks.Clothes is { } under ? SKColor.Parse(under.Second) : Cloth2,
            Freckles = false,
            Old = false,
        };
    }

    /// <summary>
    /// Must stay above the colour lists: static fields are set in the order they are written, and
    /// those below read from it.
    /// </summary>
    private static readonly JsonElement people = Catalogue.People;
    private static readonly SKColor[] skins = Catalogue.Colours(people.GetProperty("skins"));
    private static readonly SKColor[] dyed = Catalogue.Colours(people.GetProperty("hair").GetProperty("dyed"));

    /// <summary>Dyes that brows and beards share; under all others they keep a natural colour.</summary>
    private static readonly SKColor[] wholeDyes = Catalogue.Colours(people.GetProperty("underDyedHair").GetProperty("except"));

    /// <summary>A member of an act. Those before lend variety: no cut comes twice, and one cowboy hat is enough.</summary>
    public static Person Create(ulong seed, GenreArt genre, IReadOnlyList<Person> before, int members, bool? broad, string? home)
    {
        // Separate dice keep the groups apart: one more draw for the dress doesn't shift those for
        // body and head.
        var body = new Dice(seed);
        var head = new Dice(seed ^ 0x51ED27);
        var dress = new Dice(seed ^ 0xC0FFEE);
        var wear = genre.People;

        var isBroad = broad ?? body.Chance(.5);
        // With a given build the toss above is skipped. One number is spent in its place, to keep
        // the later draws for skin and face in step.
        if (broad != null)
            body.Unit();
        // An index from 0, which SkinOf squeezes for some homes: with 8 skins a drawn 7 becomes 7
        // * 3 / 8 = 2 in Japan and 8 / 2 + 7 / 2 = 7 in Africa, a drawn 0 becomes 0 and 4.
        var kind = SkinOf(home, body.Index(skins.Length));
        // There dark, straight hair and brown eyes go with light skin.
        var isStraight = home is "Japan" or "South Korea";
        // Only for hair, irises and freckles; the skin keeps kind. In these homes kind is at most
        // 2, so this gives 4, which NaturalHair gets as skin 5 and which rules out light eyes and
        // freckles.
        var grown = isStraight ? Math.Max(kind, 4) : kind;
        var neighbour = Math.Clamp(kind + body.Pick(-1, 1), 0, skins.Length - 1);
        var skin = skins[kind].Mix(skins[neighbour], body.Between(0, .35f));

        var hatChance = dress.Unit();
        var hat = hatChance < wear.HatChance ? wear.Hats[dress.Index(wear.Hats.Length)] : null;
        // Only the last member to be made may keep it: of four, the one with three before. A
        // single act may as well.
        if (hat == "cowboy" && (before.Any(p => p.Hat == "cowboy") || before.Count < members - 1))
            hat = null;
        var cut = PickCut(head, genre.Name, isBroad, kind + 1, isStraight, before);
        // Done before the dye, because the test for "buzz" and "bald" below must see the cut that
        // is really worn.
        if (hat != null && !cut.UnderHat)
            cut = Cut.Named(isBroad ? "crop" : "wavy");

        var isDyed = head.Chance(wear.DyedHair) && cut.Name is not ("buzz" or "bald");
        var isGrey = !isDyed && head.Chance(wear.GreyHair);
        var hair = isDyed ? dyed[head.Index(dyed.Length)] : isGrey ? Colour(head, "hair", "grey") : NaturalHair(head, grown + 1, genre.Name);
        // Brows and beard then take darkened skin tones instead of shades of the hair.
        var hidden = isDyed && !wholeDyes.Contains(hair);

        var bearded = isBroad && genre.Name != "K-pop" && head.Chance(.48);
        var (clothes, cloth, cloth2) = Dress(dress, wear, isBroad, seed);
        var mood = wear.Faces[head.Index(wear.Faces.Length)];
        if (head.Chance(wear.EyesClosed))
            mood = "closed";

        var lipstick = !isBroad && head.Chance(.7);
        var glasses = head.Chance(wear.DarkGlasses) ? head.Pick("shades", "shades", "tint")
            : head.Chance(.16) ? head.Pick("round", "square", "round") : null;
        // The values are worked out in the order written here, and many of them draw. Moving a
        // line, or adding a draw between two others, changes looks from there on.
        return new()
        {
            Seed = seed, Broad = isBroad, Skin = skin, Cut = cut, Hair = hair, Mood = mood,
            Brow = hidden ? skin.Times(.34, .26, .28) : isGrey ? hair.Times(.75, .72, .75) : hair.Times(.62, .55, .6),
            BeardColour = hidden ? skin.Times(.36, .26, .26) : isGrey ? hair.Times(.9, .9, .9) : hair.Times(.8, .74, .78),
            Beard = bearded ? head.Pick("stubble", "full", "moustache", "goatee", "full", "stubble") : null,
            Glasses = glasses,
            Earrings = cut.HidesEars ? null
                : !isBroad && dress.Chance(.6) ? dress.Pick("hoop", "stud", "drop")
                : isBroad && dress.Chance(.15) ? "stud" : null,
            Hat = hat,
            HatColour = wear.HatColours.Length > 0 ? wear.HatColours[dress.Index(wear.HatColours.Length)] : cloth2,
            Clothes = clothes, Cloth = cloth, Cloth2 = cloth2,
            Iris = grown < 3 && head.Chance(.5) ? Colour(head, "irises", "lightForSkins1to3") : Colour(head, "irises", "brown"),
            Lipstick = lipstick,
            Lip = lipstick ? Colours("lipstick")[head.Index(5)] : skin.Times(.8, .58, .58),
            Freckles = grown < 3 && head.Chance(.25), Old = isGrey,
            Frame = Colours("frames")[head.Index(3)], RimLight = wear.RimLight,
            Jaw = isBroad ? body.Between(1, 1.24f) : body.Between(.8f, .96f), Cheek = body.Between(.94f, 1.07f),
            EyeSize = isBroad ? body.Between(.86f, 1) : body.Between(.98f, 1.12f), EyeDrop = body.Between(-2, 5),
            Wide = body.Between(.93f, 1.05f), High = body.Between(.96f, 1.05f),
            Turn = body.Between(-1, 1), Tilt = body.Between(-5, 5),
        };
    }

    /// <summary>The drawn skin, moved to those that are common in a region.</summary>
    private static int SkinOf(string? home, int drawn) => home switch
    {
        "Japan" or "South Korea" => drawn * 3 / skins.Length,
        "Africa" => skins.Length / 2 + drawn / 2,
        _ => drawn,
    };

    private static Cut PickCut(Dice dice, string genre, bool broad, int skin, bool isStraight, IReadOnlyList<Person> before)
    {
        if (genre == "Punk" && dice.Chance(.4) && before.All(p => p.Cut.Name != "mohawk"))
            return Cut.Named("mohawk");
        // This shortcut gives long hair to two at most, the second getting the cut that the first
        // doesn't have. Skin limits and weights don't apply to it.
        if (genre == "Metal" && broad && dice.Chance(.7) && before.Count(p => p.Cut.Name is "long" or "wavy") < 2)
            return Cut.Named(before.Any(p => p.Cut.Name == "long") ? "wavy" : before.Any(p => p.Cut.Name == "wavy") ? "long" : dice.Pick("long", "wavy"));

        // Each cut is repeated by its weight for the build: weights 3 and 1 fill four places, so
        // the first holds three of them, and 0 leaves a cut out.
        var choices = Cut.All
            .Where(c => skin >= c.LightestSkin && skin <= c.DarkestSkin)
            .Where(c => c.Genres is null || c.Genres.Contains(genre))
            .Where(c => before.All(p => p.Cut != c) && !(isStraight && c.IsCurly))
            .SelectMany(c => Enumerable.Repeat(c, broad ? c.Broad : c.Slim))
            .ToArray();
        // The catalogue must leave at least one cut after the others have taken theirs, as an
        // empty list has nothing to index.
        return choices[dice.Index(choices.Length)];
    }

    private static SKColor NaturalHair(Dice dice, int skin, string genre)
    {
        if (genre == "Metal" && dice.Chance(.6))
            return Colour(dice, "hair", "metal");
        return Colour(dice, "hair", skin <= 3 ? "skins1to3" : skin <= 5 ? "skins4to5" : "skins6to8");
    }

    private static (string, SKColor, SKColor) Dress(Dice dice, GenrePeople wear, bool broad, ulong seed)
    {
        var clothes = wear.Clothes[dice.Index(wear.Clothes.Length)];
        if (clothes == "dress" && broad)
            clothes = wear.Clothes.First(c => c != "dress");
        // The shift leaves 24 bits, so the cast can't turn negative and the index stays in range.
        // The palette takes no draw but follows from the seed.
        var colours = dice.Shuffled(wear.ClothColours[(int)(seed >> 40) % wear.ClothColours.Length]);
        var cloth = clothes switch
        {
            "leather" => SKColor.Parse(people.GetProperty("leather").GetString()),
            "denim" => Colours("denim")[dice.Index(3)],
            _ => colours[0],
        };
        // A palette needs a colour that differs from the cloth, or First throws.
        return (clothes, cloth, colours.First(c => c != cloth));
    }

    /// <summary>
    /// Callers draw with fixed counts, so the catalogue needs at least 5 colours under "lipstick"
    /// and 3 each under "frames" and "denim".
    /// </summary>
    private static SKColor[] Colours(string name) => Catalogue.Colours(people.GetProperty(name));

    private static SKColor Colour(Dice dice, string owner, string name)
    {
        var colours = Catalogue.Colours(people.GetProperty(owner).GetProperty(name));
        return colours[dice.Index(colours.Length)];
    }
}
