namespace KEL;

/// <summary>Pictures by the names that rows give them. The window draws the picture of a name.</summary>
public partial class UIMaster
{
    private static readonly string[] homes = ["Studio", "Apartment", "Loft", "Townhouse", "Luxury Condo", "Modern House", "Mansion", "Estate"];

    /// <summary>Homes whose pictures show the house from outside; each has one of a room, too.</summary>
    private static readonly string[] seenFromOutside = ["home6", "home8"];

    /// <summary>Stories lead here so often that there are two pictures of each.</summary>
    private static readonly string[] twice = ["club", "office", "party", "street", "studio"];

    /// <summary>The player's face as it was photographed last; none until then.</summary>
    public static Picture? DefaultProfile =>
        File.Exists(ImageController.ProfilePath) ? ResourceImageConverter.Convert(ImageController.ProfilePath)?.Picture : null;

    /// <summary>None where no window draws it.</summary>
    public static Picture? GetRecordCompanyLogo(string labelName) => Assets.Picture("logos/" + labelName);

    /// <summary>The place behind an event; "home" is the home that the player lives in.</summary>
    public static string? getEventBackground(string? tName)
    {
        if (string.IsNullOrEmpty(tName))
            return null;
        var key = tName.Replace(".png", "").ToLowerInvariant();
        if (key != "home")
            return twice.Contains(key) && Rand.Int(0, 2) == 1 ? key + "-2" : key;
        return PlaceOf(PlayerActions.GetHome());
    }

    /// <summary>The backdrop of a home.</summary>
    public static string PlaceOf(string? home) => Array.IndexOf(homes, home) is >= 0 and var position ? "home" + (position + 1) : "home";

    /// <summary>Where the player is at home among walls, with a window and a telephone.</summary>
    public static string RoomAtHome => seenFromOutside.Contains(HomePlace) ? HomePlace + "-inside" : HomePlace;

    /// <summary>The backdrop of the player's own home.</summary>
    public static string HomePlace => getEventBackground("home")!;
}
