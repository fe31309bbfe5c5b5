/*
 * Gathers the public profile of one act, found by name. The constructor sets up the commands and
 * calls LoadProfile, which reads the band row, lets Show fill the texts, figures and members, and
 * then loads the releases. An act without a band row still gets a short biography and its
 * releases. Apart from the two tab flags, the properties raise no change notices, so loading has
 * to finish within the constructor.
 */
namespace KEL;

/// <summary>What everybody can know of another act: who they are, how popular, and all their records.</summary>
public sealed partial class PublicArtistProfileViewModel : ViewModelBase
{
    /// <summary>
    /// Label texts that mean the act has no label. IsIndependentLabel compares them trimmed and
    /// without regard to case.
    /// </summary>
    private static readonly string[] ownLabels = ["Independent", "Unsigned", "Self-Released", "Self Released", "None"];

    /// <summary>The order in which the regions are shown.</summary>
    private static readonly string[] regions = ["USA", "Local", "UK", "EU", "CA", "AF", "JP", "SK", "OC"];

    public PublicArtistProfileViewModel(string bandName)
    {
        ArtistName = bandName;
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        OpenReleaseChartCommand = new DelegateCommand<PublicArtistReleaseViewModel>(release => XamlManager.NavigateToPlayerChartHistory(release.DiscId));
        // The two tabs share one flag, so exactly one of them is active.
        ShowOverviewCommand = new DelegateCommand(() => IsOverviewTabActive = true);
        ShowDiscographyCommand = new DelegateCommand(() => IsOverviewTabActive = false);
        LoadProfile();
    }

    public string ArtistName { get; }
    public string Genre { get; private set; } = "Unknown";
    public string LabelName { get; private set; } = "Independent";
    public string CareerText { get; private set; } = "Active";
    public string StatusText { get; private set; } = "Active";
    public string BiographyText { get; private set; } = "";
    public string NplHalftimeNoteText { get; private set; } = "";
    public bool HasNplHalftimeNote => NplHalftimeNoteText != "";
    public string Detail => $"{Genre} • {LabelName}";

    public IReadOnlyList<PublicArtistMemberViewModel> Members { get; private set; } = [];
    public bool HasMembers => Members.Count > 0;

    /// <summary>Those whose faces stand above the name: the first five of a group, else the act's own.</summary>
    public IReadOnlyList<PublicArtistMemberViewModel> HeaderMembers { get; private set; } = [];

    /// <summary>The names of those who stand on the act's stage. The first goes by the act's own, and wears the same beside its records.</summary>
    public IReadOnlyList<string> People => [ArtistName, .. HeaderMembers.Skip(1).Select(member => member.Name)];

    /// <summary>
    /// Three or five faces give "", as no step is named for them.
    /// </summary>
    public string StageStep => HeaderMembers.Count switch { 1 => "solo", 2 => "duo", 4 => "four", _ => "" };

    public IReadOnlyList<PublicArtistStatViewModel> Stats { get; private set; } = [];

    public bool IsOverviewTabActive
    {
        get;
        private set
        {
            // The other tab's flag is computed from this one and has no setter to announce it.
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsDiscographyTabActive));
        }
    } = true;

    public bool IsDiscographyTabActive => !IsOverviewTabActive;

    public DelegateCommand BackCommand { get; }
    public DelegateCommand<PublicArtistReleaseViewModel> OpenReleaseChartCommand { get; }
    public DelegateCommand ShowOverviewCommand { get; }
    public DelegateCommand ShowDiscographyCommand { get; }

    private static bool IsIndependentLabel(string? label) =>
        string.IsNullOrWhiteSpace(label) || ownLabels.Contains(label.Trim(), StringComparer.OrdinalIgnoreCase);

    /// <summary>Small numbers count the career's own years.</summary>
    private static int FormatGameYearForDisplay(int year) => year is >= 1 and <= 999 ? GameCalendar.RealYear(year) : year;

    private void LoadProfile()
    {
        // Set before any query, so the act has a face even when the load fails or no band row is
        // found. LoadMembers replaces it only for a group.
        HeaderMembers = [new PublicArtistMemberViewModel(ArtistName, "", 96)];
        try
        {
            if (Db.QueryFirstRecord<Bands>("SELECT *, rowid FROM bands WHERE name = ?", ArtistName) is { } band)
                Show(band);
            else
                BiographyText = ArtistName + " is active in the current music world.";
            LoadReleases();
        }
        catch (DatabaseException failure)
        {
            Log.Error($"[PublicArtistProfileViewModel] Failed to load profile '{ArtistName}': {failure.Message}");
            BiographyText = "Artist profile data is unavailable.";
        }
    }

    private void Show(Bands band)
    {
        // Has to come before BuildBiography, which reads the Genre property and so gets "Unknown"
        // for a blank one.
        if (!string.IsNullOrWhiteSpace(band.genre))
            Genre = band.genre;
        if (!IsIndependentLabel(band.company))
            LabelName = band.company;
        // A start below 1 is taken as unknown, and the text stays "Active".
        if (band.whenDate >= 1)
            CareerText = FormatGameYearForDisplay(band.whenDate) + " - Present";
        // FormatWorkStatus gives null for a missing, empty or 'Active' status, hence the fallback.
        StatusText =
            RivalRow.FormatWorkStatus(Db.ExecuteScalar<string>("SELECT CurrentStatus FROM ArtistWorkStatus WHERE BandID = ? LIMIT 1", band.BandId)) ?? "Active";
        // A written biography counts only if it is marked canon and isn't blank; otherwise a
        // sentence is built from the band row.
        BiographyText = Db.ExecuteScalar<string>("SELECT ProfileBio FROM NpcArtistBios WHERE BandName = ? AND IsCanon <> 0 AND TRIM(ProfileBio) <> ''",
            band.name) ?? BuildBiography(band);
        NplHalftimeNoteText = HalftimeNote.Of(band.name);
        // Clamped to keep the 0 to 100 that PublicArtistStatViewModel promises.
        Stats = [.. regions.Select(code => new PublicArtistStatViewModel(Regions.Name(code), Math.Clamp(band.PopularityIn(code), 0, 100)))];
        LoadMembers(band);
    }

    private string BuildBiography(Bands band) =>
        $"{band.name} is {Genre.WithArticle()} {(band.members > 1 ? $"{band.members}-member band" : "solo act")} {(IsIndependentLabel(band.company) ? "working as an independent artist" : "signed to " + band.company)}.";

    private void LoadMembers(Bands band)
    {
        // A solo act keeps an empty member list and the single face set by LoadProfile.
        if (band.members == 1)
            return;
        // The name column wins; if blank, first and last name are joined. Rows with neither are
        // dropped. Members are matched by band name or by band id.
        var members = Db.Query<Artists>("""
            SELECT COALESCE(NULLIF(TRIM(name), ''), TRIM(COALESCE(firstName, '') || ' ' || COALESCE(lastName, ''))) AS name, role FROM artists WHERE band = ? OR bandId = ? ORDER BY recId
            """, band.name, band.BandId).Where(member => member.name != "")
            .Select(member => (member.name, role: string.IsNullOrWhiteSpace(member.role) ? "Member" : member.role)).ToList();
        // A group whose people nobody has named yet still has faces.
        if (members.Count == 0)
        {
            // A band X of three becomes "X" as Lead, "X Member 2" and "X Member 3". With a count
            // of 0 nothing is added.
            for (var i = 1; i <= band.members; i++)
                members.Add(i == 1 ? (band.name, "Lead") : ($"{band.name} Member {i}", "Member"));
        }

        // Counts faces, not members: eight members show five faces, so they get 62. Three give 84.
        var size = Math.Min(members.Count, 5) switch { <= 2 => 96, 3 => 84, 4 => 72, _ => 62 };
        Members = [.. members.Select(member => new PublicArtistMemberViewModel(member.name, member.role, size))];
        // With only one known member the header keeps the act's own name instead of that person's.
        if (members.Count > 1)
            HeaderMembers = [.. Members.Take(5)];
    }
}

/// <param name="HeaderAvatarSize">Fewer faces above the name are larger.</param>
public sealed record PublicArtistMemberViewModel(string Name, string Role, double HeaderAvatarSize);

/// <param name="Value">0 to 100.</param>
public sealed record PublicArtistStatViewModel(string Label, double Value)
{
    /// <summary>
    /// Rounded to whole percent for display; Value keeps its fraction.
    /// </summary>
    public string ValueText => $"{Value:F0}%";
}
