/*
 * Wraps one song row for display and derives its texts, colours and next step from the row's
 * flags. Status and IsOthers carry most of the decisions: the status text, colour, detail line and
 * next action all build on them. Nearly everything is worked out anew at each read, so it follows
 * the song object and the current band name; only the traits are kept after their first load.
 */
namespace KEL;

public enum CatalogSongStatus { Draft, Recorded, Released, Sold }

/// <summary>A song of the catalogue, as its row and its page show it.</summary>
/// <param name="releaseDate">When the first record with it comes out; none while none is planned.</param>
public sealed class CatalogSongItemViewModel(Songs song, string theme, string catalogId, DateTime? releaseDate = null) : ViewModelBase
{
    public int SongId => song.SongID;
    public string Title => song.Song ?? "Untitled";
    public string Act => song.Band ?? "";
    public string CatalogId => catalogId;
    public string Genre => string.IsNullOrEmpty(song.Genre) ? "Unknown" : song.Genre;
    public string Subject => string.IsNullOrEmpty(song.Subject) ? "General" : song.Subject;
    public string Theme => theme;
    /// <summary>
    /// The first match wins, from the furthest stage back. A bought song of another act is Sold
    /// only until it is released; from then on it counts as Released.
    /// </summary>
    public CatalogSongStatus Status => IsOthers && song.TimesPurchased > 0 && !song.Released ? CatalogSongStatus.Sold
        : song.Released ? CatalogSongStatus.Released
        : song.Recorded ? CatalogSongStatus.Recorded
        : CatalogSongStatus.Draft;
    /// <summary>
    /// Covers songs for another act that are not sold yet, and those already released by that act.
    /// </summary>
    public bool IsWrittenForOthers => (song.PlayerWritten || song.WrittenForOther == 1) && IsOthers && Status != CatalogSongStatus.Sold;
    public bool IsProducedForOthers => song.PlayerProduced && IsOthers;

    /// <summary>Where nobody is named the act wrote it itself.</summary>
    public string Songwriter => Credits.Read(song.SongwriterName, without: Act) is var writer && song.CreatedAtCamp && writer != Credits.You
        ? $"{Credits.You} and {writer}" : writer;

    public string Producer => Credits.Read(song.ProducerName, "No Producer");

    /// <summary>
    /// A marketplace listing is tested before the status, so a recorded song that is listed reads
    /// FOR SALE and not COMPLETE. StatusColor tests in the same order, which keeps text and colour
    /// in step.
    /// </summary>
    public string StatusText => Status switch
    {
        _ when song.IsListedOnMarketplace => "FOR SALE",
        CatalogSongStatus.Draft => "DRAFT",
        CatalogSongStatus.Recorded => "COMPLETE",
        CatalogSongStatus.Released => "RELEASED",
        _ => "SOLD"
    };
    public string StatusColor => Status switch
    {
        _ when song.IsListedOnMarketplace => Tone.Plain,
        CatalogSongStatus.Draft => Tone.Quiet,
        CatalogSongStatus.Recorded => Tone.Fair,
        CatalogSongStatus.Released => Tone.Good,
        _ => Tone.Special
    };
    public string SongLengthFormatted => song.SongLength < 1 ? "—" : PlayTime.Text(song.SongLength);
    /// <summary>
    /// Another act's song names that act, with "to" once sold and "for" otherwise. The player's own
    /// shows its planned date only while it is recorded and unreleased, and its length in all other
    /// cases.
    /// </summary>
    public string Detail => IsOthers ? $"{Genre} • {(Status == CatalogSongStatus.Sold ? "to" : "for")} {Act}"
        : $"{Genre} • {(Status == CatalogSongStatus.Recorded && releaseDate is { } date ? "out " + GameCalendar.Left(date) : SongLengthFormatted)}";

    public string EnergyText => song.Energy < 1 ? "—" : $"{SongEnergy.LevelOf(song.Energy)}";

    /// <summary>Read when a row first shows them.</summary>
    public IReadOnlyList<SongTraitViewModel> Traits => field ??= SongTraitViewModel.LoadVisibleSongTraits(song.SongID);
    public bool HasTraits => Traits.Count > 0;

    /// <summary>What can be done with it next: recorded, then released.</summary>
    public string NextIcon => Status == CatalogSongStatus.Draft ? "\uf130" : "\uf0a1";
    public string NextName => (Status == CatalogSongStatus.Draft ? "Record " : "Release ") + Title;
    /// <summary>
    /// The "or" joins just the two statuses, so the later conditions bind drafts as well: a draft
    /// marked as a single has no next step. A label's hold matters only once the song is recorded.
    /// </summary>
    public bool HasNext => Status is CatalogSongStatus.Draft or CatalogSongStatus.Recorded && !IsOthers && !song.Single
        && !(song.Recorded && song.IsHeldByLabel);

    /// <summary>The song is another act's now, whoever wrote it.</summary>
    public bool IsOthers => !string.IsNullOrWhiteSpace(Act) && !Act.Equals(GameManager.bandName, StringComparison.OrdinalIgnoreCase);

    public bool Matches(string search) => string.IsNullOrWhiteSpace(search)
        || new[] { Title, Genre, Subject, Theme, CatalogId }.Any(text => text.Holds(search));
}
