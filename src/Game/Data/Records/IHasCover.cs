namespace KEL;

/// <summary>Whatever has a cover: a record, a song or a row that stands for one, with what the cover is drawn from.</summary>
public interface IHasCover
{
    string Title { get; }
    string Artist { get; }
    string? Genre { get; }
    string Format { get; }

    /// <summary>The calendar year of the release.</summary>
    int Year { get; }
}
