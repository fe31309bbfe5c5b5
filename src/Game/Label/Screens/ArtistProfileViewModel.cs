using System.Windows.Input;

namespace KEL;

/// <summary>An act of the label: what it can do, where it is known and who belongs to it.</summary>
public sealed class ArtistProfileViewModel : ViewModelBase
{
    private const int MostMembers = 5;

    /// <summary>Five points apart, the first below 35.</summary>
    private static readonly string[] grades = ["F", "D-", "D", "D+", "C-", "C", "C+", "B-", "B", "B+", "A-", "A", "A+"];

    private readonly Bands band;

    public ArtistProfileViewModel(MainViewModel? main, ArtistItemViewModel artist)
    {
        (band, Result) = (artist.Band, artist.Result);
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        OpenContractReviewCommand = new DelegateCommand(() => Shell.Open(new ContractReviewViewModel(main,
            artist.Contract ?? Unwritten(), band.name, () => Shell.Leave(this))));
        Stats =
        [
            new("Talent", band.talent), new("Creativity", band.creativity), new("Mainstream", band.commercial),
            new("Urban", band.urban), new("Live", band.live), new("Sex appeal", band.sexappeal)
        ];
        RegionalPopularity = [.. Regions.Listed.Select(code => new ArtistBar(Regions.Name(code), band.PopIn(code)))];
        BandMembers = band.members < 2 ? [] : Db.Query<string>("SELECT name FROM artists WHERE band = ? ORDER BY recId LIMIT ?", band.name, MostMembers);
    }

    public string ArtistName => band.name;
    public string Summary => $"{band.genre} • {band.members switch { < 2 => "Solo", 2 => "Duo", _ => "Band" }} • {band.whenDate} - Present";
    public string BiographyText => $"{band.name} is {band.genre.ToLowerInvariant().Replace("r&b", "R&B").WithArticle()} act with growing momentum.";

    /// <summary>None before any money has moved.</summary>
    public ActResult? Result { get; }
    public IReadOnlyList<ArtistBar> Stats { get; }
    public string Singing => GradeOf(band.singing);
    public string Rapping => GradeOf(band.rapping);
    public string Dancing => GradeOf(band.dancing);
    public string Production => GradeOf(band.production);
    public string Songwriting => GradeOf(band.songwriting);
    public IReadOnlyList<ArtistBar> RegionalPopularity { get; }

    /// <summary>Nobody beside a solo artist.</summary>
    public IReadOnlyList<string> BandMembers { get; }
    public bool HasMembers => BandMembers.Count > 0;

    public Lineup Act => field ??= new Lineup(ArtistName);

    public ICommand CloseCommand { get; }
    public ICommand OpenContractReviewCommand { get; }

    private static string GradeOf(int skill) => grades[Math.Clamp(skill / 5 - 6, 0, grades.Length - 1)];

    /// <summary>The terms of an act that has nothing in writing, as some older ones: it can be let go like the others.</summary>
    private PlayerNPCContracts Unwritten() => new()
    {
        BandID = band.BandId, AlbumCommitment = 0, RoyaltyRate = 0,
        StartDate = StoredDate.Text(GameCalendar.Today.AddMonths(-24)), EndDate = StoredDate.Text(GameCalendar.Today.AddMonths(24))
    };
}

/// <summary>A figure from 0 to 100, coloured by how good it is.</summary>
public sealed class ArtistBar(string name, float value)
{
    public string Name => name;
    public double Value { get; } = Math.Clamp(value, 0, 100);
    public string Text => Value.ToString("F0") + "%";
    public string Color => Value switch { >= 80 => Tone.Good, >= 50 => Tone.Fair, _ => Tone.Bad };
}
