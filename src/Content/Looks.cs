/*
 * Makes charmodels.csv out of artists.csv, one row of looks for each artist. Write reads the
 * artists and numbers them, and Draw picks the parts from the lists below and from the rig plan.
 * The picks come from a random generator seeded with the name, so a rerun gives the same faces as
 * long as the artist's other details, the lists and the order of the draws stay as they are.
 */
using KEL.Engine;

namespace KEL.Content;

/// <summary>
/// Gives every artist of the world a face made of the figures' parts. It goes by the name alone, so nobody changes when others come or go.
/// </summary>
internal sealed class Looks(string content, string figures)
{
    /// <summary>
    /// Must match, in order and number, the id that Write puts in front and the 15 cells that Draw
    /// returns.
    /// </summary>
    private static readonly string[] columns =
    [
        "CharID", "CharName", "modelType", "gender", "bodyType", "skinMaterial", "hair", "hairColor", "eyebrow", "eyes", "eyebase", "eyeColor", "nose",
        "topColor", "bottomMat", "bottomColor",
    ];

    // A skin named more often is seen more often.
    private static readonly string[] ofEverywhere = ["Skin1", "DefaultSkin", "DefaultSkin", "Skin2", "Skin3", "Skin4"];
    private static readonly Dictionary<string, string[]> ofPlace = new()
    {
        ["Africa"] = ["Skin3", "Skin4", "Skin4", "Skin5", "Skin5"],
        ["Latin America"] = ["DefaultSkin", "DefaultSkin", "Skin2", "Skin2", "Skin3", "Skin4"],
        ["Europe"] = ["Skin1", "Skin1", "DefaultSkin", "DefaultSkin", "DefaultSkin", "Skin3"],
        ["Japan"] = ["Skin1", "Skin1", "DefaultSkin"],
        ["South Korea"] = ["Skin1", "Skin1", "DefaultSkin"],
    };
    /// <summary>
    /// Only for artists whose place has no list of its own in ofPlace.
    /// </summary>
    private static readonly string[] ofBlackMusic = ["DefaultSkin", "Skin3", "Skin4", "Skin4", "Skin5"];
    private static readonly string[] blackMusic = ["Rap", "R&B", "Gospel", "Soul", "Trap", "Reggae", "Afrobeat"];
    private static readonly string[] brightMusic = ["K-Pop", "Punk", "EDM", "Electronic", "House", "Techno", "Dance Pop", "Trap", "Alternative", "Teen Pop"];

    /// <summary>
    /// Draw compares with the first entry to give brown eyes along with the darkest hair, so its
    /// position matters.
    /// </summary>
    private static readonly string[] dark = ["1C1A24", "2A1A1C", "2A1A1C", "3A2420"];
    private static readonly string[] fair = ["2A1A1C", "3A2420", "5A2C20", "5A2C20", "7A3A22", "A85A28", "D9A84E", "E8CF8A", "D8D4E0"];
    private static readonly string[] dyes = ["E5408A", "4A6FE8", "8A5AE0", "E8CF8A", "D8D4E0", "35B8A8", "E0283C"];
    private static readonly string[] brownEyes = ["4A3020", "5A3A22", "7A4A2A"];
    private static readonly string[] anyEyes = ["4A3020", "5A3A22", "7A4A2A", "8A6A3A", "3F7FB8", "5A7A9A", "3E8A5A"];
    private static readonly string[] cloths = ["26232E", "F3EFF8", "8A8796", "E0283C", "3D7BFF", "35B878", "FFC93C", "8A4DFF", "FF3FA0", "2C4FA8", "A85A28"];
    private static readonly string[] trousers = ["26232E", "35528F", "3A3848", "8A8796", "5A3A22"];

    // Coils, locs, braids and crops among the styles that have only a number.
    private static readonly int[] coily = [.. Enumerable.Range(31, 12), 56, 57, 58, 59, 61, 65];
    /// <summary>
    /// Also among the coily numbers, which run from 31 to 42 and on to the single ones. IsCrop
    /// opens these two to lighter skins as well.
    /// </summary>
    private static readonly int[] crops = [56, 57];

    private readonly RigPlan plan = RigPlan.Load(figures);

    public void Write()
    {
        // The id is the position in the file, from 1. An artist inserted in the middle moves the
        // later ids, though not the faces.
        var rows = TableFile.Read(Path.Combine(content, "game", "artists.csv"))
            .Select((artist, i) => Draw(artist).Prepend($"{i + 1}")).ToList();
        TableFile.Write(Path.Combine(content, "game", "charmodels.csv"), columns, rows);
        Console.WriteLine($"charmodels: {rows.Count} rows");
    }

    private IEnumerable<string?> Draw(TableRow artist)
    {
        var (name, place, isMale) = (artist.Text("name"), artist.Text("location"), artist.Text("gender") == "Male");
        // Each draw moves the generator on, so a draw added or moved changes all that come after
        // it for that artist.
        var random = new Random(name.Seed());
        string One(IReadOnlyList<string> from) => from[random.Next(from.Count)];
        bool Plays(string[] music) => music.Any(artist.Text("genre").Contains);

        // Brothers and sisters share a skin.
        var skins = ofPlace.GetValueOrDefault(place) ?? (Plays(blackMusic) ? ofBlackMusic : ofEverywhere);
        // A generator of its own, seeded with last name and band, leaves the artist's own draws
        // alone. Siblings agree only if their place and genre lead to the same list.
        var skin = skins[new Random((artist.Text("lastName") + artist.Text("band")).Seed()).Next(skins.Length)];
        // Skin3 counts as dark half of the time, and only then is a number drawn.
        var isDark = skin is "Skin4" or "Skin5" || skin == "Skin3" && random.Next(2) == 0;
        // Dark skins get coily styles alone; the others get the rest and the crops.
        var hair = One([.. plan.Lists[isMale ? "maleHair" : "femaleHair"].Where(style => isDark ? IsCoily(style) : !IsCoily(style) || IsCrop(style))]);
        // Next(100) gives 0 to 99, so 35 or 5 artists in a hundred are dyed.
        var isDyed = random.Next(100) < (Plays(brightMusic) ? 35 : 5);
        // Dye goes before all else. Undyed, Skin1 from Japan gets dark hair, and Skin1 from Europe
        // fair.
        var hairColour = One(isDyed ? dyes : isDark || place is "Japan" or "South Korea" or "Latin America" ? dark : fair);
        var eyes = One(plan.Lists[isMale ? "maleEyesList" : "femaleEyesList"]);
        // Lids must suit both the eyes and the gender. If none does, the cell stays empty.
        var lids = plan.Lists["lids of " + eyes].Intersect(plan.Lists[isMale ? "maleEyesBaseList" : "femaleEyesBaseList"]).ToList();
        return
        [
            name, "Artist", isMale ? "Male" : "Female", isMale ? "body" : "body_female", skin,
            hair, Opaque(hairColour), One(plan.Lists["EyebrowListgo"]), eyes, lids.Count > 0 ? One(lids) : null,
            Opaque(One(isDark || hairColour == dark[0] ? brownEyes : anyEyes)), One(plan.Lists["NoseListgo"]),
            Opaque(One(cloths)), random.Next(3) == 0 ? "Blue Jeans" : "Default Pants", Opaque(One(trousers)),
        ];
    }

    private static string Opaque(string colour) => colour + "FF";

    /// <summary>
    /// Numbered styles go by the list. Named ones count as coily unless they have one of these
    /// three endings, so a new straight style needs its ending added here.
    /// </summary>
    private static bool IsCoily(string style) => style.StartsWith("HeadHair")
        ? coily.Contains(NumberOf(style))
        : !(style.EndsWith("bob") || style.EndsWith("wolf_cut") || style.EndsWith("swing_ponytail"));

    /// <summary>
    /// A named buzz cut is coily by the rule above too, so it is open to all skins.
    /// </summary>
    private static bool IsCrop(string style) => style.EndsWith("buzz_cut") || style.StartsWith("HeadHair") && crops.Contains(NumberOf(style));

    /// <summary>
    /// "HeadHair31" gives 31. Anything but a number after the prefix throws, so callers test the
    /// prefix first.
    /// </summary>
    private static int NumberOf(string style) => int.Parse(style["HeadHair".Length..]);
}
