/*
 * Holds genres, styles, the links between the two, and locations as plain settable properties that
 * check nothing. Genres.Find is the way in by name: it asks Catalogue for the first matching row
 * and hands back the filled record, or null. GenresToStyles pairs one genre with one style per
 * row, so a genre with several styles takes several rows. Genres and Styles carry the same nine
 * regional popularity columns under the same names, which lets one region be read across both.
 */
namespace KEL;

public partial class Genres
{
    public int genreid { get; set; }
    public string genre { get; set; } = "";
    /// <summary>
    /// Nullable, unlike the genre name above it, so a reader has to cope with a genre that has no
    /// colour set.
    /// </summary>
    public string? genreColor { get; set; }
    public int singing { get; set; }
    public int rapping { get; set; }
    public int screaming { get; set; }
    public int dancing { get; set; }
    public int songwriting { get; set; }
    public int producing { get; set; }
    public int commercial { get; set; }
    public int urban { get; set; }
    public int indie { get; set; }
    public int classical { get; set; }
    public int popular { get; set; }
    public int lyrics { get; set; }
    public int melody { get; set; }
    public int energy { get; set; }
    public int LocalPop { get; set; }
    public int USAPop { get; set; }
    public int UKPop { get; set; }
    public int EUPop { get; set; }
    public int CAPop { get; set; }
    public int AFPop { get; set; }
    public int JPPop { get; set; }
    public int SKPop { get; set; }
    public int OCPop { get; set; }
    /// <summary>
    /// Five separate slots in place of a list, each of which may be null. Code that walks them has
    /// to name each slot and skip the empty ones.
    /// </summary>
    public string? Job_1 { get; set; }
    public string? Job_2 { get; set; }
    public string? Job_3 { get; set; }
    public string? Job_4 { get; set; }
    public string? Job_5 { get; set; }
    public int LocalStream { get; set; }
    public int USAStream { get; set; }
    public int UKStream { get; set; }
    public int EUStream { get; set; }
    public int CAStream { get; set; }
    public int AFStream { get; set; }
    public int JPStream { get; set; }
    public int SKStream { get; set; }
    public int OCStream { get; set; }
    /// <summary>
    /// Three multipliers go with the two thresholds below, since two boundaries cut song length
    /// into three bands. A record built in code starts with 0 here, not 1, so multiplying by an
    /// unset value wipes out the product.
    /// </summary>
    public float lengthMultiplierShort { get; set; }
    public float lengthMultiplierMedium { get; set; }
    public float lengthMultiplierLong { get; set; }
    public int shortThresholdSeconds { get; set; }
    public int mediumThresholdSeconds { get; set; }
    public int optimalLengthMin { get; set; }
    public int optimalLengthMax { get; set; }
    public int preferredEnergyMin { get; set; }
    public int preferredEnergyMax { get; set; }
    public float energyImportance { get; set; }

    /// <summary>
    /// The name is bound as a parameter, so quotes in it cannot break the SQL. A null name matches
    /// nothing, because in SQL a comparison with NULL is never true; callers must handle a null
    /// result.
    /// </summary>
    public static Genres? Find(string? genre) => Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = ? LIMIT 1", genre);
}

public partial class GenresToStyles
{
    /// <summary>
    /// The link is kept twice, by name and by id, and nothing here ties the two together. Renaming
    /// a genre or style therefore means updating its name in these rows as well.
    /// </summary>
    public string? Style { get; set; }
    public string Genre { get; set; } = "";
    public int StyleId { get; set; }
    public int GenreId { get; set; }
    public int RecId { get; set; }
}

public partial class Styles
{
    public string? Style { get; set; }
    public int RecId { get; set; }
    public int LocalPop { get; set; }
    public int USAPop { get; set; }
    public int UKPop { get; set; }
    public int EUPop { get; set; }
    public int CAPop { get; set; }
    public int AFPop { get; set; }
    public int JPPop { get; set; }
    public int SKPop { get; set; }
    public int OCPop { get; set; }
}

public partial class Locations
{
    /// <summary>
    /// Defaults to an empty string, so a record made in code has a usable name, though not a
    /// meaningful one, before it is set.
    /// </summary>
    public string location { get; set; } = "";
    public int population { get; set; }
    public float economy { get; set; }
    public float album { get; set; }
    public float single { get; set; }
    public float ep { get; set; }
    public float hits { get; set; }
    public float live { get; set; }
    public float compilation { get; set; }
    public float rareSales { get; set; }
    public float normalSales { get; set; }
    public float bombSales { get; set; }
    public float rareStreams { get; set; }
    public float normalStreams { get; set; }
    public float bombStreams { get; set; }
    public float rareViews { get; set; }
    public float normalViews { get; set; }
    public float bombViews { get; set; }
    public float views { get; set; }
    public float economyAVG { get; set; }
    public float albumPure { get; set; }
    public float albumStreams { get; set; }
    public float singlePure { get; set; }
    public float singleStreams { get; set; }
    public int RavarPremiumSubscribers { get; set; }
    public int RuveverivFreeSubscribers { get; set; }
    public int RuveverivPremiumSubscribers { get; set; }
    public int PandoraFreeSubscribers { get; set; }
    public int PandoraPremiumSubscribers { get; set; }
    public int ZorezOruziFreeSubscribers { get; set; }
    public int ZorezOruziPremiumSubscribers { get; set; }
    public int DozuradIvudoFreeSubscribers { get; set; }
    public int DozuradIvudoPremiumSubscribers { get; set; }
    public int RudidoSubscribers { get; set; }
    public int RevOdariFreeSubscribers { get; set; }
    public int RevOdariPremiumSubscribers { get; set; }
    public int DudoSubscribers { get; set; }
    public int RarevuzazMod { get; set; }
    public int ZizivEziveMod { get; set; }
}
