namespace KEL;

/// <summary>A story to look at.</summary>
public sealed partial class ResultsReelViewModel
{
    /// <summary>A reel of a record that nobody has made.</summary>
    public static ResultsReelViewModel CreateNarrativeTestData() => new("Electric Dawn", "Neon Hearts", 7, 4_650_000, 128_500, false)
    {
        Album = new Discs { Title = "Electric Dawn", Artist = "Neon Hearts", Genre = "Pop", DiscFormat = "Album" },
        NarrativeTitle = "DEBUT ALBUM STORY",
        NarrativeSubtitle = "Week 1 impact across charts",
        Beats =
        [
            new("Launch", "Release week", "$128K", "Strong debut revenue", "#34F0FF", "\uf135"),
            new("Breakthrough", "Top 10 entry", "#7", "First top\u201110 album", "#FE64A8", "\uf0a4"),
            new("Momentum", "Streaming wave", "4.6M", "Weekend surge on playlists", "#FFC64C", "\uf001"),
            new("Heat Check", "Radio + buzz", "Top 40", "First spin\u2011heavy week", "#7C5CFF", "\uf1e0")
        ]
    };
}
