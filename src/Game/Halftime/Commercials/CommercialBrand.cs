namespace KEL;

/// <summary>A brand that buys time in the big game's broadcast.</summary>
/// <param name="BudgetTier">1 to 4.</param>
/// <param name="Regions">Where it sells; "ALL" for everywhere.</param>
/// <param name="MinAlignment">It asks nobody who fits it worse.</param>
/// <param name="Pitch">How it asks.</param>
public sealed record CommercialBrand(string Key, string DisplayName, string Archetype, int BudgetTier, string[] Regions, int MinAlignment, string Pitch)
{
    public const string Luxury = "Luxury", MassMarket = "MassMarket", Youth = "Youth", Family = "FamilyFriendly", Tech = "TechFinance";

    /// <summary>Of brands that fit equally well the earlier one comes first.</summary>
    public static readonly CommercialBrand[] All =
    [
        new("crestline", "Crestline Watches", Luxury, 4, ["USA", "UK", "Europe", "Japan"], 60,
            "Old-money watchmaker Crestline wants a living legend, not a chart streak. Black-and-white film, one held note, zero jokes."),
        new("maison_vere", "Maison Veré", Luxury, 4, ["Europe", "UK", "USA", "South Korea"], 60,
            "The Paris fashion house turned fragrance empire curates its faces like gallery pieces. Sixty seconds of slow motion and whispering."),
        new("meridian_motors", "Meridian Motors", Luxury, 3, ["USA", "Europe", "Canada", "Oceania"], 55,
            "Meridian's executive electric sedans want dignity with a pulse — the famous 'quiet drive home after the show' ad format."),
        new("burgertown", "Burgertown", MassMarket, 3, ["USA", "Canada", "UK", "Oceania", "Latin America"], 40,
            "The everywhere burger chain wants the artist everyone's mom recognizes. Big budget, broad jokes, and a 30-foot animatronic mascot named Pickle."),
        new("kola_klassic", "Kola Klassic", MassMarket, 4, ["ALL"], 50,
            "The century-old soda giant's Big Game spot is a career milestone in itself. They want a feel-good anthem and a crowd singalong."),
        new("frostbrew", "FrostBrew Light", MassMarket, 3, ["USA", "Canada", "Europe", "Oceania"], 40,
            "The tailgate beer with a self-aware streak. They will absolutely ask you to say the catchphrase: 'Cold ones, loud ones.'"),
        new("voltz", "Voltz Energy", Youth, 2, ["USA", "UK", "Africa", "Latin America"], 35,
            "Neon-canned Voltz chases whoever Vediza is talking about this month. High meme upside. High meme risk."),
        new("snapkicks", "SnapKicks", Youth, 3, ["USA", "UK", "South Korea", "Japan", "Africa"], 45,
            "The sneaker brand built on drops and scarcity wants heat and a signature look. The deal may come with a colorway named after you."),
        new("vediza", "Vediza", Youth, 2, ["ALL"], 35,
            "Vediza itself wants an artist who is trending on its own feeds. Maximum meta: a flop ad gets roasted on the very platform it advertised."),
        new("happy_harvest", "Happy Harvest Foods", Family, 2, ["USA", "Canada", "Europe", "Latin America"], 45,
            "The smiling-sun cereal brand has zero tolerance for controversy. The ad ends with a family at a kitchen table, somehow including you."),
        new("puppals", "PupPals", Family, 2, ["USA", "UK", "Europe", "Canada", "Oceania"], 40,
            "Premium pet food. The safest, warmest Big Game spot there is: you, a golden retriever, and an acoustic version of your hit."),
        new("nexa", "Nexa Phones", Tech, 4, ["ALL"], 55,
            "Nexa wants the spot to double as a short film 'Shot on Nexa.' Top dollar, total creative control — theirs, not yours."),
        new("vaultly", "Vaultly", Tech, 3, ["USA", "UK", "Europe"], 50,
            "The finance app that promises to make money 'make sense' wants a stable, scandal-free veteran to say so on the biggest broadcast of the year."),
        new("zovoridira", "ZovoRidira", Tech, 3, ["ALL"], 50,
            "The streaming platform itself is buying a Big Game spot, and your catalog numbers are the audition. Success drives streams straight back to your songs."),
        new("ruveveriv", "Ruveveriv", Tech, 4, ["ALL"], 50,
            "Ruveveriv's Big Game ad is an annual event — a montage of the year in music with one artist at the center. Being 'the Ruveveriv artist' is an implicit crown."),
        new("ravar_music", "Ziziv Ezive", Tech, 4, ["USA", "UK", "Europe", "Japan", "South Korea"], 55,
            "Ziziv Ezive curates its Big Game artist like a gallery piece — prestige and numbers. One take. White soundstage. A month on the splash screen."),
    ];

    /// <summary>The names of the regions it sells in.</summary>
    public IEnumerable<string> ResolveRegions() => Regions is [] || Regions is [var only] && only.Equals("ALL", StringComparison.OrdinalIgnoreCase) ? KEL.Regions.Codes.Select(KEL.Regions.Name) : Regions;
}
