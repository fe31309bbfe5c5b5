using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The second page: who writes the song, and how well they suit its genre.</summary>
public sealed partial class SongwritingPopupViewModel
{
    private Genres? chosenGenre;

    /// <summary>The band, its teams, and songwriters whom the player has met.</summary>
    public List<SongwriterOption> Songwriters { get; } = SongwriterOption.LoadAll();

    /// <summary>What the genre asks for, beside what the chosen writer brings.</summary>
    public ObservableCollection<RequiredSkillViewModel> RequiredSkills { get; } = [];

    /// <summary>Everybody who could write it, the best first.</summary>
    public ObservableCollection<SongwriterCandidateViewModel> SongwriterCandidates { get; } = [];

    public ObservableCollection<PieSliceViewModel> PieSlices { get; } = [];

    public SongwriterCandidateViewModel? SelectedSongwriterCandidate => SongwriterCandidates.FirstOrDefault(candidate => candidate.IsSelected);

    public SongwriterOption? SelectedSongwriter
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            UpdateSongwriterStats();
            SelectionChanged();
        }
    }

    /// <summary>The active team, the last one used, or the player.</summary>
    private void ProposeSongwriter()
    {
        var team = TeamData.Active(ContactType.Songwriter)?.Who;
        // Songwriters get known by what they write themselves.
        var last = AchievementManager.playerStats.CareerType == CareerKind.Songwriter ? null : Maker.Read(lastUsedSongwriter);
        var others = Songwriters.FindAll(IsAtHand);
        SelectedSongwriter = others.Find(writer => writer.Who.Is(team)) ?? others.Find(writer => writer.Who.Is(last)) ?? Songwriters.FirstOrDefault();
    }

    /// <summary>An order has its own writer, and in a week alone the band and its teams stay at home.</summary>
    private bool IsAtHand(SongwriterOption writer) =>
        !isOrdered && (GameManager.Career.activity is not { Choice: PlayerActions.WriteAlone } || writer.Who.Kind == MakerKind.Songwriter);

    private void LoadRequiredSkills()
    {
        RequiredSkills.Clear();
        PieSlices.Clear();
        SongwriterCandidates.Clear();
        chosenGenre = null;
        if (!IsChosen(SelectedGenre, NoGenre))
            return;
        if (Guard("Error loading required skills", () => KEL.Genres.Find(SelectedGenre)) is not { } genre)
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
        var candidates = Songwriters.Select(writer => new SongwriterCandidateViewModel(writer, SongAdvice.Typical(writer, SelectedEnergyLevel, factor)));
        foreach (var candidate in candidates.OrderByDescending(candidate => candidate.OverallScore))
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
            candidate.IsSelected = candidate.Writer == SelectedSongwriter;
        OnPropertyChanged(nameof(SelectedSongwriterCandidate));
        if (SelectedSongwriter is not { } chosen)
            return;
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
        if (parameter is SongwriterOption writer)
            SelectedSongwriter = writer;
    }
}
