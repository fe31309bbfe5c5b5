/*
 * Holds the wizard's choice of title, theme, topic and genre, with the lists behind them and the
 * notes beside them. The load methods fill each list with a placeholder first, and later code
 * relies on that position. Setters pass changes on: a theme refills the topics, and a genre
 * reloads the skills it asks for and rates the writers anew. Choices made in an overlay go through
 * Choice and Pick, which end in the same setters. Reads that run through Guard give null on
 * failure, and the callers then turn to fallback or empty lists.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The first page: title, theme, topic and genre.</summary>
public sealed partial class SongwritingPopupViewModel
{
    private const string TitleUsedMessage = "You already have a record with this name.";
    /// <summary>
    /// Also the mark by which IsGenreSelectorOpen knows its list, so no other ChoiceList may carry
    /// this title.
    /// </summary>
    private const string GenreSelector = "Choose a genre";

    /// <summary>
    /// Used only when SongIdeas fails or its draws bring nothing but used titles.
    /// </summary>
    private static readonly string[] titleSuggestions =
    [
        "Midnight Avenue", "Neon Confession", "Broken Satellites", "Summer Letters",
        "Rooftop Echoes", "Paper Skies", "Afterglow Heartbeat", "Skyline Diaries"
    ];
    /// <summary>
    /// Replaces the catalogue only when reading it fails; an empty table gives a list with just the
    /// placeholder.
    /// </summary>
    private static readonly string[] fallbackThemes =
        ["Love & Romance", "Heartbreak & Loss", "Celebration & Joy", "Social Commentary", "Personal Growth", "Nostalgia & Memory"];
    private static readonly string[] fallbackGenres =
        ["Pop", "Rock", "Hip Hop / Rap", "Country", "R&B / Soul", "Electronic / Dance", "Jazz", "Blues", "Folk / Acoustic"];

    /// <summary>
    /// Compared exactly, so upper and lower case count as different titles.
    /// </summary>
    private readonly HashSet<string> usedTitles = [];
    /// <summary>
    /// The last used values stay empty until LoadLastUsedTheme finds an earlier song of the band.
    /// proposedTitle keeps what RandomizeTitle last put in.
    /// </summary>
    private string lastUsedTheme = "", lastUsedGenre = "", lastUsedSongwriter = "", proposedTitle = "";

    public ObservableCollection<string> ThemeCategories { get; } = [];
    public ObservableCollection<string> Topics { get; } = [];
    public ObservableCollection<string> Genres { get; } = [];
    public ObservableCollection<string> AvailableGenres { get; } = [];
    public bool HasLastUsedTheme => !string.IsNullOrWhiteSpace(lastUsedTheme);

    public string SongTitle
    {
        get;
        set
        {
            // Null becomes an empty title, because IsTitleUsed trims it without a check.
            if (!SetProperty(ref field, value ?? ""))
                return;
            OnPropertyChanged(nameof(TitleProblem));
            SelectionChanged();
        }
    } = "";

    /// <summary>What is wrong with the title; empty when it can be used.</summary>
    public string TitleProblem => string.IsNullOrWhiteSpace(SongTitle) ? "Every song needs a title." : IsTitleUsed ? TitleUsedMessage : "";

    public string SelectedTheme
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(FashionNote));
            SelectionChanged();
            if (IsChosen(value, NoTheme))
            {
                // Replaces only the list. The chosen topic isn't touched here; SelectTheme draws a
                // new one afterwards.
                LoadSubjectsForTheme(value);
            }
            else
            {
                // Topics belong to a theme, so without one both the list and the choice go back to
                // the placeholder.
                Fill(Topics, NoTopic, []);
                SelectedTopic = NoTopic;
            }
        }
    } = NoTheme;

    /// <summary>What is lost after a season is told before what is won in it, if it's more than a little.</summary>
    private const int WorthTelling = 90;

    /// <summary>How the theme's fashion changes the song's streams, for most of its time.</summary>
    public string FashionNote => !Fashion.TryGetValue(SelectedTheme, out var trend) ? ""
        : Seasons.TryGetValue(trend.ThemeID, out var season) && season.After <= WorthTelling ? $"Soon {100 - season.After}% fewer streams"
        : trend.ThemeRating == 100 ? "In fashion"
        : $"{Math.Abs(trend.ThemeRating - 100)}% {(trend.ThemeRating > 100 ? "more" : "fewer")} streams";

    /// <summary>
    /// Read once on first use and keyed by ThemeID; a failed read is kept as an empty dictionary
    /// and isn't tried again. With an After of 70, FashionNote says "Soon 30% fewer streams"; 95 is
    /// above WorthTelling, so the present rating is told instead.
    /// </summary>
    private Dictionary<int, (DateTime LastDay, int After)> Seasons => field ??= Guard("Error loading seasons", ThemesManager.InSeason) ?? [];

    /// <summary>
    /// Keyed by theme name and read once. Grouping comes first because ToDictionary throws on a
    /// repeated key; of several trends with one name the highest rating counts. A rating of 120
    /// reads as "20% more streams".
    /// </summary>
    private Dictionary<string, ThemeTrend> Fashion =>
        field ??= Guard("Error loading theme ratings", () => Db.Query<ThemeTrend>("SELECT ThemeID, ThemeRating, IsSeasonal FROM ThemeTrends")
            .GroupBy(trend => Theme.NameOf(trend.ThemeID) ?? "").ToDictionary(trends => trends.Key, trends => trends.MaxBy(trend => trend.ThemeRating)!)) ?? [];

    public string SelectedTopic
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                SelectionChanged();
        }
    } = NoTopic;

    public string SelectedGenre
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(GenreNote));
            SelectionChanged();
            // Runs for the placeholder too, and then only clears the skills, the ring and the
            // candidates of the previous genre.
            LoadRequiredSkills();
        }
    } = NoGenre;

    /// <summary>How badly the player plays a strange genre; empty for whoever plays it as well as their own, or sells it.</summary>
    public string GenreNote => IsChosen(SelectedGenre, NoGenre) && IsRecordedByPlayer && Performance.IsWorseIn(SelectedGenre)
        ? $"You play it at {Performance.SkillIn(SelectedGenre)} out of 100" : "";

    /// <summary>What songwriters sell is recorded by others.</summary>
    private static bool IsRecordedByPlayer => AchievementManager.playerStats.CareerType != CareerKind.Songwriter;

    public bool IsGenreSelectorOpen
    {
        get => Choice?.Title == GenreSelector;
        // There is no flag of its own: opening puts the genre list into Choice, and setting false
        // clears Choice whichever list it holds.
        set => Choice = value ? GenreChoice() : null;
    }

    /// <summary>
    /// Spaces around a typed title don't make it a new one.
    /// </summary>
    private bool IsTitleUsed => usedTitles.Contains(SongTitle.Trim());

    public void RandomizeTitle()
    {
        var title = Guard("Error randomizing title", () =>
        {
            // The player's own titles can't be used again.
            for (var tries = 0; tries < 20; tries++)
            {
                if (SongIdeas.AnyTitle(SelectedGenre) is var drawn && !usedTitles.Contains(drawn))
                    return drawn;
            }

            return null;
        });
        // Null means a failure or twenty used titles. With all eight suggestions used,
        // DefaultIfEmpty still offers the first, and TitleProblem then reports it. proposedTitle
        // is assigned before SongTitle, so code run by the setter already sees the new proposal.
        SongTitle = proposedTitle = title ?? GetRandomChoice(titleSuggestions.Except(usedTitles).DefaultIfEmpty(titleSuggestions[0]), "", SongTitle);
    }

    public void PickRandomTheme()
    {
        // The loaded list steps in only when SongIdeas yields no theme.
        if (Guard("Error picking random theme", SongIdeas.AnyTheme) is { } theme)
            SelectTheme(theme);
        else
            SelectedTheme = GetRandomChoice(ThemeCategories, NoTheme, SelectedTheme);
    }

    public void UseLastTheme()
    {
        if (HasLastUsedTheme)
            SelectTheme(lastUsedTheme);
    }

    public void SuggestTopic() => SelectedTopic = GetRandomChoice(Topics, NoTopic, SelectedTopic);

    /// <summary>Another entry of the list; the current one when there is no other.</summary>
    private static string GetRandomChoice(IEnumerable<string> list, string placeholder, string? current)
    {
        // With the placeholder, A and B in the list and A as the current entry, only B is left to
        // draw. With A alone nothing is left, and A stays.
        var others = list.Where(entry => IsChosen(entry, placeholder) && entry != current).ToList();
        return others.Count > 0 ? others[Rand.Int(0, others.Count)] : current ?? placeholder;
    }

    /// <summary>A theme always brings one of its topics along.</summary>
    private void SelectTheme(string theme)
    {
        SelectedTheme = theme;
        // Has to follow the theme, whose setter refills Topics. Passing the placeholder as the
        // current entry keeps every topic in the draw, and gives the placeholder when the theme
        // has none, so no topic of the former theme is left behind.
        SelectedTopic = GetRandomChoice(Topics, NoTopic, NoTopic);
    }

    private void SelectGenre(object? parameter)
    {
        if (parameter is string genre)
            SelectedGenre = genre;
        else
            Log.Warn($"[SongwritingPopup] SelectGenreCommand received non-string parameter: {parameter?.GetType()}");
    }

    /// <summary>Below the chosen one stands first what people like best, and go on liking.</summary>
    private void ChooseTheme()
    {
        // Skips the placeholder. A theme in season is ranked by its value afterwards, so one at
        // 130% that drops to 60% stands below a steady 100%; themes without a trend count as 0.
        // The sort is stable, so equals keep the order of the list.
        var themes = ThemeCategories.Skip(1).OrderByDescending(theme => theme == SelectedTheme)
            .ThenByDescending(theme => !Fashion.TryGetValue(theme, out var trend) ? 0 : Seasons.TryGetValue(trend.ThemeID, out var season) ? season.After : trend.ThemeRating);
        // A theme without a trend can still be picked; it shows neither a percentage nor a status.
        Choice = new ChoiceList("Choose a theme", themes, SelectedTheme, theme => Pick(() => SelectTheme(theme)),
            value: theme => Fashion.TryGetValue(theme, out var trend) ? $"{trend.ThemeRating}%" : "",
            status: theme => Fashion.TryGetValue(theme, out var trend) ? Mood(trend) : default)
        {
            Note = "At 100%, a song gets twice the streams it gets at 50%."
        };

        (string, string) Mood(ThemeTrend trend) => trend switch
        {
            { IsSeasonal: true } when Seasons.TryGetValue(trend.ThemeID, out var season) =>
                ($"Until {season.LastDay:MMMM d}, then {season.After}%", Tone.Special),
            { IsSeasonal: true } => ("In season", Tone.Special),
            { ThemeRating: <= 60 } => ("Out of fashion", Tone.Quiet),
            _ => default
        };
    }

    /// <summary>What a genre is worth at home, where most careers begin to be heard.</summary>
    private ChoiceList GenreChoice()
    {
        var home = Regions.Code(Attributes.location) ?? "Local";
        // Stays empty when the read fails or a genre appears twice; the genres are then listed
        // without percentages.
        var liked = Guard("Error loading how popular genres are", () =>
            Catalogue.Query<Genres>("SELECT * FROM genres").ToDictionary(row => row.genre, row => row.StreamsIn(home))) ?? [];
        return new ChoiceList(GenreSelector, AvailableGenres, SelectedGenre, genre => Pick(() => SelectedGenre = genre),
            value: genre => liked.TryGetValue(genre, out var share) ? $"{share}%" : "")
        {
            Note = $"The percentage is how popular a genre is in {Regions.NameInText(home)}."
        };
    }

    private void ChooseTopic() => Choice = new ChoiceList("Choose a topic", Topics.Skip(1), SelectedTopic, topic => Pick(() => SelectedTopic = topic));

    private void Pick(Action select)
    {
        // The setters do their work first; clearing Choice then closes the list.
        select();
        Choice = null;
    }

    private void LoadUsedTitles() => Loop.Call(() =>
    {
        // Only songs under the current band name block a title. A missing title is stored as
        // empty, which TitleProblem rejects as blank anyway.
        foreach (var song in Db.Query<Songs>("SELECT Song FROM Songs WHERE Band = ?", GameManager.bandName))
            usedTitles.Add(song.Song ?? "");
    }, "Error checking for duplicate song titles");

    private void LoadThemes() => Fill(ThemeCategories, NoTheme, Guard("Error loading themes", () =>
        Catalogue.Query<Theme>("SELECT * FROM Themes Order By ThemeName ASC").Select(theme => theme.ThemeName ?? "").ToArray()) ?? fallbackThemes);

    private void LoadSubjectsForTheme(string theme) => Fill(Topics, NoTopic, Guard($"Error loading subjects for theme {theme}", () =>
    {
        // The nullable type keeps a missing theme apart from id 0, which counts as valid. A theme
        // that isn't found leaves only the placeholder among the topics.
        if (Catalogue.ExecuteScalar<int?>("SELECT ThemeID FROM Themes WHERE ThemeName = ?", theme) is not (>= 0 and var id))
        {
            Log.Warn("[SongwritingPopup] Theme not found: " + theme);
            return [];
        }
        return Catalogue.Query<Subjects>("""
            SELECT DISTINCT s.Subject FROM Subjects s JOIN SubjectsThemes st ON st.SubjectID = s.SubjectID WHERE st.ThemeID = ? ORDER BY s.Subject
            """, id).Select(subject => subject.Subject ?? "").ToArray();
    }) ?? []);

    private void LoadGenres()
    {
        // The invariant culture keeps the order the same whatever language the system is set to.
        Fill(Genres, NoGenre, Guard("Error loading genres", () =>
            Catalogue.Query<Genres>("SELECT genre FROM genres").Select(row => row.genre).Distinct().Order(StringComparer.InvariantCulture).ToArray())
            ?? fallbackGenres);
        // Leaves out the placeholder. AvailableGenres is added to and not cleared, so it has to be
        // empty before this runs.
        foreach (var genre in Genres.Skip(1))
            AvailableGenres.Add(genre);
    }

    private void LoadLastUsedTheme() => Loop.Call(() =>
    {
        // The highest SongID is the newest song. Without one the method ends here, and the
        // remembered songwriter isn't read either.
        if (Db.QueryFirstRecord<Songs>("SELECT ThemeID, Genre FROM songs WHERE Player = true AND Band = ? ORDER BY SongID DESC LIMIT 1", GameManager.bandName) is not { } newest)
            return;
        lastUsedTheme = Theme.NameOf(newest.ThemeID) ?? "";
        lastUsedGenre = newest.Genre ?? "";
        // ProposeSongwriter looks for this writer, so loading has to come before it.
        lastUsedSongwriter = Prefs.Text(LastSongwriterKey);
    }, "Error loading last used theme/genre/songwriter");

    private static void Fill(ObservableCollection<string> list, string placeholder, IEnumerable<string> entries)
    {
        // The same collection is emptied and refilled, so the entries must not be a lazy query
        // over the list itself.
        list.Clear();
        // Always at index 0: the Skip(1) calls count on it.
        list.Add(placeholder);
        foreach (var entry in entries)
            list.Add(entry);
    }

    /// <summary>None when the read fails: the wizard goes on with what it has.</summary>
    private static T? Guard<T>(string failure, Func<T> read) where T : class?
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            // Null stands for failure alone as long as the read itself doesn't return it, which is
            // why callers add their fallback with ??.
            Log.Fault("[SongwritingPopup] " + failure, e);
            return null;
        }
    }
}
