namespace KEL;

/// <summary>What the song and release screens hand to the release that follows.</summary>
public partial class UIMaster
{
    /// <summary>The title of the album that a deluxe edition is made of.</summary>
    public static string SelectedRecord { get; set; } = "";

    /// <summary>The deluxe edition's bonus tracks.</summary>
    public static int songsOnDeluxe { get; set; }

    public static bool songsRecordedAlready { get; set; }
}
