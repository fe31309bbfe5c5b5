/*
 * Turns the numbers of one act into bars and letter grades for a card that only shows them. The
 * constructor works out all the figures once from the artist's Band, so a card that is open
 * doesn't follow later changes to them.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>An act of the label on one card: how good it is, and where it is known.</summary>
public sealed class LabelArtistProfileModalViewModel : ViewModelBase, IDialog
{
    /// <summary>
    /// Not read from the band: every act shows the same value.
    /// </summary>
    private const int Happiness = 95;

    /// <summary>
    /// From worst to best, since GetSkillGrade takes value / 5, rounded down, minus 6 as the index.
    /// 62 gives 12 - 6 = 6, a C+; anything under 35 ends at F, and 90 or more at A+.
    /// </summary>
    private static readonly string[] grades = ["F", "D-", "D", "D+", "C-", "C", "C+", "B-", "B", "B+", "A-", "A", "A+"];

    private readonly ArtistItemViewModel artist;

    public LabelArtistProfileModalViewModel(ArtistItemViewModel artist)
    {
        this.artist = artist;
        CloseCommand = new RelayCommand(() => Shell.Leave(this));
        var band = artist.Band;
        // A plain mean in which each region weighs the same. Only the text is rounded; the bar
        // gets the exact value.
        var popularity = Regions.Codes.Average(band.PopIn);
        ArtistPopularity = $"{popularity:F0}% Popular";
        Stats = [new("Talent", band.talent), new("Creativity", band.creativity), new("Happiness", Happiness), new("Popularity", popularity)];
        Skills =
        [
            new("Singing", GetSkillGrade(band.singing)), new("Rapping", GetSkillGrade(band.rapping)), new("Dancing", GetSkillGrade(band.dancing)),
            new("Production", GetSkillGrade(band.production)), new("Songwriting", GetSkillGrade(band.songwriting))
        ];
        RegionalPopularity = [.. Regions.Listed.Select(code => new ArtistBar(Regions.Name(code), band.PopIn(code)))];
    }

    public string ArtistName => artist.Name;
    public string ArtistLevel => artist.Summary;
    public string ArtistPopularity { get; }
    public IReadOnlyList<ArtistBar> Stats { get; }
    public IReadOnlyList<ArtistGrade> Skills { get; }
    public IReadOnlyList<ArtistBar> RegionalPopularity { get; }
    public ICommand CloseCommand { get; }

    /// <summary>A grade for every five points from 35 to 90.</summary>
    public static string GetSkillGrade(double value) => grades[Math.Clamp((int)Math.Floor(value / 5) - 6, 0, grades.Length - 1)];
}

public sealed record ArtistGrade(string Name, string Grade);
