/*
 * Holds the acts, songs and listener comments that exist on the platform from the start. The acts
 * are written as plain text, which Read turns into PlatformAct records once, when the class is
 * first used, and All keeps them in the order of the text. Ids are hashes of a describing string,
 * so they are the same in every run and other code can work one out from a name alone.
 */
using System.Security.Cryptography;
using System.Text;

namespace KEL.Backend;

/// <summary>Who published what on the music platform before the player came.</summary>
public static class PlatformWorld
{
    /// <summary>Name, genre, members, gender, handle, biography; then the songs with their mood.</summary>
    private const string Acts = """
        Dashiell Bright|Pop|1|Male|dashiellbright|Writes about weddings that he wasn't invited to.
        - I Woke Up in the Wrong Wedding|energetic
        - Pretty Please, Pretty Stranger|energetic
        - Sorry, Wrong Ocean|chill
        - Nostalgic for Next Week|heartbreak
        Yung Cathedral|Rap|1|Male|yungcathedral|Sundays only.
        - Ran It Up the Fire Escape|energetic
        - Rice and Beans Renaissance|late-night
        - Gave Them Flowers, They Wanted Soil|heartbreak
        Postcards from Ohio|Indie Rock|4|Male,Female,Male,Male|postcardsfromohio|Four people, one van, no map.
        - Barefoot in the Data Centre|energetic
        - Kisses Before Brushing|chill
        - Brooklyn Owes Me an Apology|heartbreak
        - Loud Shirt Friday|energetic
        Trapdoor Tia|Trap|1|Female|trapdoortia|Mind the gap.
        - Who Left the Gate Open?|late-night
        - Tell the Judge I'm Growing|energetic
        - New Money, Old Habits|late-night
        Malachi Reyes|Pop R&B|1|Male|malachireyes|Slow songs for people in a hurry.
        - Don't Water the Plastic|heartbreak
        - Broken Escalators Are Stairs|chill
        - Fake Tan, Real Tears|heartbreak
        - Second Chances at Second Street|late-night
        Kitty Dividend|Pop Rap|1|Female|kittydividend|Interest rates apply.
        - Scissors Beat Paper|energetic
        - Fool's Platinum|late-night
        - Red Lights Look Like You|heartbreak
        Belt Sander|Techno|1|Male|beltsander|
        - Upload My Summer|energetic
        - Thermal Camera|late-night
        - Dance First, Ask My Lawyer|energetic
        Paddock at Dusk|Ambient|2|Female,Male|paddockatdusk|Recorded outside, where the horses are.
        - Satin Static|chill
        - Overnight Parking|late-night
        - Tiny Earthquakes|chill
        Thirteen Elephants|Rock|4|Male|thirteenelephants|There are four of us. Long story.
        - Nine Wolves to Winter|energetic
        - Last Train to Perdition Junction|late-night
        - Fist Full of Confetti|energetic
        Maple Leaf Meltdown|Pop Punk|4|Male,Male,Female,Male|mapleleafmeltdown|Sorry in advance.
        - Smash Hit, Smashed Window|energetic
        - Growing Up Is a Pyramid Scheme|heartbreak
        - My Horse Is a Metaphor|energetic
        Frère Lapin|Indie Pop|2|Male|frere_lapin|Deux voix, une cuisine.
        - Mon Voisin Chante Faux|chill
        - Dimanche en Pyjama|chill
        - Le Dernier Métro Ment|late-night
        Ninety Heartbeats|Dance Pop|2|Female|ninetyheartbeats|Ninety a minute, at rest.
        - Your Old Street|heartbreak
        - Wildest Quietest Thing|energetic
        - Jealous Weather|heartbreak
        - The Way Out Is Through Your Door|energetic
        """;

    /// <summary>Who said it, whether it is a player, at which second or 0 for the whole song, and what.</summary>
    public static readonly (string Name, bool IsPlayer, double Second, string Text)[] Comments =
    [
        ("Juno Falk", true, 4.5, "That first line got me."),
        ("Mika O.", false, 7, "The drums come in and I forget where I parked"),
        ("Sana Whitlock", true, 0, "Third time today. No regrets."),
        ("Theo R.", false, 11.2, "who gave this bass line permission"),
        ("Pilar Montes", true, 12, "My neighbour knocked. To ask for the title."),
        ("Ari K.", false, 15, "Key change!!"),
        ("Bo Lindqvist", true, 0, "Saw them in a bakery once. They were just as loud."),
        ("Noor D.", false, 18.4, "this part should be longer"),
        ("Cass Everly", true, 21, "I would like to file a complaint: it ends."),
        ("Ivo P.", false, 24, "goosebumps, and it's August"),
    ];

    /// <summary>
    /// One list for the whole process, Songs included, so a change to it is seen by all who use it.
    /// </summary>
    public static readonly IReadOnlyList<PlatformAct> All = Read();

    /// <summary>Always the same id for the same thing.</summary>
    public static string Id(string thing) => $"{new Guid(MD5.HashData(Encoding.UTF8.GetBytes(thing)))}";

    /// <summary>
    /// Reads one act or song from each line. A song goes to the act above it, so the text must
    /// begin with an act. "- Sorry, Wrong Ocean|chill" becomes the title "Sorry, Wrong Ocean" with
    /// the mood "chill". Fields can't contain a bar, and an empty line would throw for want of a
    /// second field.
    /// </summary>
    private static List<PlatformAct> Read()
    {
        var acts = new List<PlatformAct>();
        foreach (var line in Acts.Split('\n'))
        {
            // Takes off the dash of a song and the carriage return that a source file with Windows
            // line ends leaves. An act without a biography still needs its last bar, as Belt
            // Sander has, or the sixth field is missing.
            var parts = line.Trim('-', ' ', '\r').Split('|');
            // Looks at the untrimmed line, since the dash is already gone from the parts. The raw
            // string drops the common indentation, so the dash is the first character.
            if (line.StartsWith('-'))
                acts[^1].Songs.Add((parts[0], parts[1]));
            else
                acts.Add(new(parts[0], parts[1], int.Parse(parts[2]), parts[3], parts[4], parts[5]));
        }
        return acts;
    }
}

/// <summary>
/// An act as read from the text. Genders stays one string, with commas between several, and may
/// name fewer than there are members. Songs takes part in record equality by reference, so two acts
/// with the same values aren't equal.
/// </summary>
public sealed record PlatformAct(string Name, string Genre, int Members, string Genders, string Handle, string Biography)
{
    /// <summary>
    /// The prefix is the one that Tastemaker.Commend uses, so a listener with the name of an act
    /// gets that act's id. It is worked out on construction only; a copy made with a new name keeps
    /// the old id.
    /// </summary>
    public string Id { get; } = PlatformWorld.Id("artist " + Name);
    /// <summary>
    /// Empty at first; Read adds the songs as it meets their lines.
    /// </summary>
    public List<(string Title, string Vibe)> Songs { get; } = [];
}
