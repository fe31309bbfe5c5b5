/*
 * Supplies made-up covers for picture sheets by walking through fixed lists of titles, acts and
 * formats at different paces. Take derives a record from its index alone, so the same index gives
 * the same record in each run and sheets can be compared. Changing the length or order of a list
 * changes which parts meet, and with them the records.
 */
namespace KEL.Desktop.Tests;

using KEL.Art;

/// <summary>Invented records over all genres, for sheets that somebody looks at.</summary>
static class SampleRecords
{
    /// <summary>
    /// There are 49 titles, and Take goes through them in steps of 11. As the two numbers share no
    /// divisor, each title comes up once before one returns; a length divisible by 11 would leave
    /// titles out.
    /// </summary>
    static readonly string[] titles =
    [
        "Borrowed Umbrella", "Half Past Neon", "Salt in the Engine", "Cold Coffee Summer", "Museum of Small Fires", "The Weather Upstairs",
        "Velvet Teeth", "Room 212", "Q", "Paper Lantern Season", "Everything Must Go", "Soup", "Disco Accountant", "Lion on the Bus",
        "Unapologetically", "Please Return My Tapes & Plants", "Ashes for the King", "Ghost Tenant", "Blue Plate Special", "Easy Street",
        "What the River Told My Brother Twice", "Señorita Tormenta", "Kitchen Light", "Night Bus Home", "Dust and Cherry Wine", "Moth",
        "Strong Quartets", "Window Seat", "Half Asleep in Norrland", "Cherry Cola Court", "1999 Again", "Good Hair Day", "Telephone Blue",
        "Bad Knees Blues", "Seven Sisters Road", "Harbour Songs", "Long Division", "Sweet Nothing Else", "Static Hearts", "Nobody's Parade",
        "Glass Elevator", "Hello Operator", "Sunday Shoes", "Pale Blue Machine", "Two Dollar Moon", "Over and Out", "Winter Garden", "Flame",
        "Thirteen Keys",
    ];

    /// <summary>
    /// With 43 acts against 49 titles, the same pair of act and title returns only after 2107
    /// records.
    /// </summary>
    static readonly (string Name, string Genre, int Members)[] acts =
    [
        ("Lemon Deputy", "Indie Rock", 4), ("Halima Osei", "R&B", 1), ("The Ballast Kings", "Reggae", 5), ("PRISM*8", "K-Pop", 5),
        ("Iron Chapel", "Metal", 4), ("Lila Montoya", "Latin Pop", 1), ("Bex Harrow", "Pop", 1), ("Bellwether Sons", "Country", 3),
        ("Kid Corduroy", "Punk Rock", 3), ("Sodium Club", "EDM", 3), ("Juno Marsh", "Pop Country", 1), ("Venom & Velvet", "Trap", 2),
        ("Tobin Ash", "Rap", 1), ("Vera Bo", "Electronic", 1), ("Delphine Moss", "Blues", 1), ("Los Faroles", "Latin Rap", 4),
        ("Augustin Weir", "Classical", 1), ("Selassie Brook", "Reggae", 1), ("Static Nuns", "Pop Punk", 4), ("Orla Dune", "Folk", 1),
        ("Candle Moon", "Hard Rock", 4), ("Rosalind Teague", "Folk", 1), ("Yuna Seo", "K-Pop", 1), ("Machine Sunday", "House", 2),
        ("Marlow Pike", "Blues", 1), ("Velvet Index", "Dance Pop", 2), ("Grey Market", "Gangsta Rap", 2), ("Ezra Fontaine", "Jazz", 1),
        ("Sable Court", "Soul", 1), ("Tamsin Oye", "Soul", 1), ("Quartet Moreno", "Classical", 4), ("Nova Kim", "Electronica", 1),
        ("The Low Tides", "Alternative Rock", 4), ("Oskar Lindvall", "Ambient", 1), ("Hollow Kestrel", "Indie Pop", 3),
        ("Nell Arden", "Dream pop", 1), ("Sugar Ministry", "Teen Pop", 2), ("Deacon Hale", "Gospel", 1), ("Copper Lanterns", "Alternative Pop", 4),
        ("Imani Vale", "Afrobeat", 1), ("DJ Halcyon", "Techno", 1), ("The Understudies", "Dream pop", 4), ("Noor Aziz", "Ambient", 1),
    ];

    /// <summary>So many records in a fixed order, nothing picked out.</summary>
    public static IEnumerable<Cover> Take(int count, int from = 0)
    {
        CoverFormat[] formats =
        [
            CoverFormat.Album, CoverFormat.Single, CoverFormat.Single, CoverFormat.Album, CoverFormat.EP, CoverFormat.Single,
            CoverFormat.Live, CoverFormat.Album, CoverFormat.Single, CoverFormat.Remix, CoverFormat.Album, CoverFormat.Deluxe,
        ];
        // Records are built as the caller enumerates, and a count of zero gives none. Take(20, 20)
        // goes on where Take(20) ends. A negative from would lead to negative indexes, since %
        // keeps the sign.
        for (var i = from; i < from + count; i++)
        {
            var act = acts[i % acts.Length];
            // Each fifth record gets an older year, between 1975 and 2017 in steps of seven, and
            // the others Cover.FirstYear. For i = 5 the title index is 55 % 49 = 6, "Velvet
            // Teeth", by Lila Montoya, a single from 1975 + 35 = 2010.
            yield return new(titles[i * 11 % titles.Length], new(act.Name, act.Genre, act.Members), act.Genre,
                formats[i % formats.Length], i % 5 == 0 ? 1975 + i * 7 % 49 : Cover.FirstYear);
        }
    }
}
