using System.Windows.Input;

namespace KEL;

/// <summary>An act that scouts have found.</summary>
public sealed class ScoutableArtistViewModel(ScoutedBands act, Action<ScoutableArtistViewModel> select) : ViewModelBase
{
    private const int MostOnStage = 5;

    private bool isSelected;

    public int Id => act.ScoutedBandID;
    public string Name => act.BandName;
    public string Genre => act.Genre;
    public string GenreAndCategory => $"{Genre} • {Category}";
    public string TierLetter => act.TierLetter;
    public string RatingText => $"{act.PotentialRating:F1} Rating";

    /// <summary>What the label gets: its size decides how much of an act it can bring out, not the act's price.</summary>
    public string TalentText { get; } = PlayerLabelManager.TalentOfSigned();

    public decimal SigningCost => act.SigningCost;
    public string Region => Regions.Name(act.Region);
    public string MembersText => act.MemberCount == 1 ? "1 member" : $"{act.MemberCount} members";
    public bool IsSelected { get => isSelected; set => SetProperty(ref isSelected, value); }

    /// <summary>The terms as the player last left them, to look at another act in between.</summary>
    public ContractNegotiationDialogViewModel? Talks { get; set; }

    public ICommand SelectCommand => new DelegateCommand(() => select(this));

    public string Category => act.BandType switch
    {
        "Solo" => "Solo Artist",
        "Band" when act.MemberCount > 4 => "Large Band",
        var type => type
    };

    public string Tier => TierLetter switch
    {
        "S" => "Superstar",
        "A" => "Household Name",
        "B" => "Mainstream Artist",
        "C" => "Up And Comer",
        _ => "Underground Artist"
    };

    /// <summary>The act's own face first, as on its portrait; then the other members.</summary>
    public IReadOnlyList<string> OnStage { get; } =
    [
        act.BandName,
        .. Db.Query<string>("SELECT FirstName || ' ' || LastName FROM ScoutedArtists WHERE ScoutedBandID = ? ORDER BY ScoutedArtistID LIMIT ? OFFSET 1",
            act.ScoutedBandID, MostOnStage - 1)
    ];

    public bool Matches(string text) =>
        string.IsNullOrWhiteSpace(text) || new[] { Name, Genre, Category }.Any(word => word.Holds(text.Trim()));
}
