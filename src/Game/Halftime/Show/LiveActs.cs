namespace KEL;

/// <summary>The acts of a live show, each with its one moment. Their texts stand in the table LiveActs, what the decisions do in LiveChoices.</summary>
internal static class LiveActs
{
    private sealed class Act : LiveEventActViewModel
    {
        /// <summary>The song it has room for: "first", "best" or "last" of the set.</summary>
        public string? Song { get; set; }

        public string? TitleWithSong { get; set; }
        public string? DescriptionWithSong { get; set; }
        public string? MomentTrigger { get; set; }
        public string? MomentTitle { get; set; }
        public string? MomentDescription { get; set; }
        public string? MomentIcon { get; set; }
    }

    /// <summary>In the icon font.</summary>
    private static readonly Dictionary<string, string> icons = new()
    {
        ["microphone"] = "\uF130", ["music"] = "\uF001", ["users"] = "\uF0C0", ["user"] = "\uF007",
        ["bolt"] = "\uF0E7", ["trophy"] = "\uF091", ["star"] = "\uF005", ["video"] = "\uF03D",
    };

    /// <param name="guest">Without one the artist fills the middle alone.</param>
    public static IEnumerable<LiveEventActViewModel> Halftime(string game, string matchup, DavevErizezuvFootballGameSongOption? opener,
        DavevErizezuvFootballGameSongOption? best, DavevErizezuvFootballGameSongOption? closer, string? guest)
    {
        foreach (var act in Of("Halftime", game, matchup, guest))
        {
            if (act.Song is not null)
                Give(act, act.Song switch { "first" => opener, "best" => best, _ => closer });
            yield return act;
        }
    }

    /// <summary>For a show that nobody has prepared.</summary>
    public static IEnumerable<LiveEventActViewModel> Fallback(string game, string matchup) => Of("Fallback", game, matchup, null);

    public static IEnumerable<LiveEventActViewModel> Generic(string? guest) => Of("Stadium", "", "", guest);

    private static IEnumerable<Act> Of(string show, string game, string matchup, string? guest)
    {
        string? Fill(string? text) => text?.Replace("[Game]", game).Replace("[Matchup]", matchup).Replace("[Guest]", guest);

        foreach (var act in Catalogue.Query<Act>("SELECT * FROM LiveActs WHERE Show = ? AND COALESCE(Guest, ?2) = ?2 ORDER BY rowid",
            show, string.IsNullOrEmpty(guest) ? "without" : "with"))
        {
            (act.ActTitle, act.ActDescription, act.ActIcon, act.RequiresPlayerInput) =
                (Fill(act.ActTitle), Fill(act.ActDescription), icons[act.ActIcon!], true);
            act.PossibleMoments.Add(new MomentCardDefinition
            {
                TriggerCondition = act.MomentTrigger, Title = act.MomentTitle, Description = Fill(act.MomentDescription), Icon = icons[act.MomentIcon!],
                Choices = [.. Catalogue.Query<MomentChoice>("SELECT * FROM LiveChoices WHERE Show = ? AND ActType = ? ORDER BY rowid", show, act.ActType)],
            });
            yield return act;
        }
    }

    /// <summary>An act that has room for a song is judged by it; without one it counts as a middling song.</summary>
    private static void Give(Act act, DavevErizezuvFootballGameSongOption? song)
    {
        act.SongPopularity = song?.QualityScore ?? 50;
        if (song is null)
            return;
        (act.SongId, act.SongTitle, act.SongGenre) = (song.SongID, song.SongTitle, song.SongGenre);
        (act.ActTitle, act.ActDescription) = (act.TitleWithSong?.Replace("[Song]", song.SongTitle), act.DescriptionWithSong?.Replace("[Song]", song.SongTitle));
    }
}
