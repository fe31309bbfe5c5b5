using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The second page: who writes the song, and how well they suit its genre.</summary>
public sealed partial class SongwritingPopupViewModel
{
    private List<SongwriterOption> writers = [];
    private Genres? chosenGenre;

    /// <summary>The names that can be chosen, behind the placeholder.</summary>
    public ObservableCollection<string> Songwriters { get; } = [];

    /// <summary>What the genre asks for, beside what the chosen writer brings.</summary>
    public ObservableCollection<RequiredSkillViewModel> RequiredSkills { get; } = [];

    /// <summary>Everybody who could write it, the best first.</summary>
    public ObservableCollection<SongwriterCandidateViewModel> SongwriterCandidates { get; } = [];

    public ObservableCollection<PieSliceViewModel> PieSlices { get; } = [];
    public SongwriterCandidateViewModel? SelectedSongwriterCandidate => SongwriterCandidates.FirstOrDefault(candidate => candidate.IsSelected);

    public string SelectedSongwriter
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            UpdateSongwriterStats();
            SelectionChanged();
        }
    } = NoSongwriter;

    /// <summary>The band, teams and met songwriters. The active team writes, else the last one used, else the player.</summary>
    private void LoadSongwriters()
    {
        writers = SongwriterOption.LoadAll();
        var members = writers.Where(writer => writer.IsMember).Select(writer => writer.Name).ToHashSet();
        Fill(Songwriters, NoSongwriter, writers.Where(writer => writer.Kind != "Songwriter" || !members.Contains(PlainName(writer.Name))).Select(writer => writer.Name));
        var team = ListedName.OfTeam(TeamData.Active(ContactType.Songwriter)?.TeamName);
        // Who became a favourite since is still the same writer.
        if (!isOrdered && (Songwriters.Contains(team) ? team : Songwriters.FirstOrDefault(name => IsSameWriter(name, lastUsedSongwriter))) is { } first)
            SelectedSongwriter = first;
        else if (Songwriters.Count > 1)
            SelectedSongwriter = Songwriters[1];
    }

    private void LoadRequiredSkills()
    {
        RequiredSkills.Clear();
        PieSlices.Clear();
        SongwriterCandidates.Clear();
        chosenGenre = null;
        if (!IsChosen(SelectedGenre, NoGenre))
            return;
        if (Guard("Error loading required skills", () => Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = ? LIMIT 1", SelectedGenre)) is not { } genre)
            return;

        DetermineRecommendedEnergy(genre);
        foreach (var skill in SongSkill.All.Where(skill => skill.Weight(genre) > 0))
            RequiredSkills.Add(new RequiredSkillViewModel(skill.Name, skill.Weight(genre), 0, SongSkill.ColorAt(RequiredSkills.Count), countsForScore: true));
        GeneratePieSlices();
        chosenGenre = genre;
        RateWriters();
    }

    /// <summary>Energy and length suit some better than others.</summary>
    private void RateWriters()
    {
        SongwriterCandidates.Clear();
        if (chosenGenre is not { } genre)
            return;
        var factor = SongAdvice.UsualFactor(genre, SelectedEnergyLevel, SelectedSongLength);
        foreach (var candidate in writers.Select(writer => new SongwriterCandidateViewModel(writer, SongAdvice.Typical(writer, SelectedEnergyLevel, factor))).OrderByDescending(candidate => candidate.OverallScore))
            SongwriterCandidates.Add(candidate);
        UpdateSongwriterStats();
    }

    private void GeneratePieSlices()
    {
        var total = RequiredSkills.Sum(skill => skill.RequiredValue);
        var angle = 0.0;
        foreach (var skill in RequiredSkills)
        {
            var end = angle + (double)skill.RequiredValue / total * 360;
            PieSlices.Add(new PieSliceViewModel(skill, angle, end));
            angle = end;
        }
    }

    private void UpdateSongwriterStats()
    {
        foreach (var candidate in SongwriterCandidates)
            candidate.IsSelected = IsSameWriter(candidate.SongwriterName, SelectedSongwriter);
        OnPropertyChanged(nameof(SelectedSongwriterCandidate));
        if (!IsChosen(SelectedSongwriter, NoSongwriter))
            return;
        if (writers.Find(writer => IsSameWriter(writer.Name, SelectedSongwriter)) is not { } chosen)
        {
            Log.Warn($"[SongwritingPopup] Songwriter '{SelectedSongwriter}' not found");
            return;
        }
        SetEnergySkills(chosen.Energies);
        foreach (var required in RequiredSkills)
        {
            var at = Array.FindIndex(SongSkill.All, skill => skill.Name == required.SkillName);
            required.CurrentValue = chosen.Skills[at];
            required.CountsForScore = chosen.IsMember || SongSkill.All[at].OfSongwriter is not null;
        }
    }

    private void SelectSongwriterFromOverlay(object? parameter)
    {
        if (parameter is string name && !string.IsNullOrWhiteSpace(name))
            SelectedSongwriter = name;
    }

    private static bool IsSameWriter(string one, string other) =>
        PlayerActions.NormalizeSongwriterDisplayName(one) == PlayerActions.NormalizeSongwriterDisplayName(other);

    private static string PlainName(string name) => PlayerActions.NormalizeSongwriterDisplayName(ListedName.NameIn(name));
}
