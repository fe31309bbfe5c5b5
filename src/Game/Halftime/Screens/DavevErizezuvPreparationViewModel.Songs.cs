/*
 * Lets the player put songs on the setlist, take them off and reorder them, and shows what the set
 * is worth. Every change is written through ShowSetlist and followed by Refresh, which leads to
 * RefreshSongs and replaces all rows. A row is therefore a snapshot: its order number, its place
 * and SongCount hold until the next reload.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>A song that can stand on the setlist.</summary>
/// <param name="songs">How many stand on it.</param>
public sealed class PreparationSongOptionViewModel(DavevErizezuvFootballGameSongOption option, int songs)
{
    /// <summary>The first and the last song count for more than the others.</summary>
    public string PlaceText => !IsSelected ? "" : option.SortOrder == 1 ? "Opener" : option.SortOrder == songs ? "Closer" : "";

    public int SongID => option.SongID;
    public string SongTitle => option.SongTitle ?? "";
    public string SongGenre => option.SongGenre ?? "";
    public string OrderText => IsSelected ? $"#{option.SortOrder}" : "";
    public string QualityScore => $"{option.QualityScore}";
    public bool IsSelected => option.IsSelected;
}

public partial class DavevErizezuvPreparationViewModel
{
    public ObservableCollection<PreparationSongOptionViewModel> AvailableSongs { get; } = [];
    public bool HasAvailableSongs => AvailableSongs.Count > 0;
    public string SetlistSummary { get; private set => SetProperty(ref field, value); } = "";
    public string SetlistQualityText { get; private set => SetProperty(ref field, value); } = "";
    public string SetlistReadinessText { get; private set => SetProperty(ref field, value); } = "";
    public int SetlistScore { get; private set => SetProperty(ref field, value); }

    /// <summary>
    /// Counts the rows of the last reload, not the stored setlist, so it doesn't move while a loop
    /// is toggling songs.
    /// </summary>
    private int SongCount => AvailableSongs.Count(song => song.IsSelected);

    private void RefreshSongs()
    {
        AvailableSongs.Clear();
        var songs = new ShowSetlist(preparationId).Options(most: -1);
        // Each row needs the number of selected songs to know whether it is the last: with 5
        // selected, order 1 is the opener and order 5 the closer, while a single song is the
        // opener. This relies on numbers that run from 1 without gaps.
        foreach (var song in songs)
            AvailableSongs.Add(new(song, songs.Count(other => other.IsSelected)));
        // Computed from the collection, so it is announced by hand once the rows are in.
        OnPropertyChanged(nameof(HasAvailableSongs));
        var score = new ShowSetlist(preparationId).Score();
        SetlistScore = score.QualityScore;
        SetlistSummary = $"{SongCount}/{MostSongs} songs selected";
        SetlistQualityText = score.Labels;
        var (reception, risk, hype) = SetlistStance.ModifierOf(score.Stance);
        // SongCount is read after the rows were refilled. Without a song the figures give way to a
        // hint, and hype is mentioned only where that setting is on.
        SetlistReadinessText = SongCount == 0 ? "Add songs to start scoring the halftime show."
            : $"Hits {score.BiggestHitCount}, deep cuts {score.DeepCutCount}, new music {score.NewMusicCount}: reception {reception:+#;-#;0}, risk {risk:+#;-#;0}"
                + (GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? $", hype {hype:+#;-#;0}" : "");
        Log.Info($"[DavevErizezuvPreparationViewModel] Manager returned {AvailableSongs.Count} song option(s) for prep={preparationId}.");
    }

    private void ToggleSong(PreparationSongOptionViewModel? song)
    {
        if (song is null)
            return;
        // A refusal is taken to mean that the setlist is full; the rows are still right then and
        // aren't reloaded.
        if (new ShowSetlist(preparationId).Toggle(song.SongID))
        {
            Refresh();
            return;
        }
        Play(DavevErizezuvSoundCue.ReactionLightNegative);
        Warn("Setlist limit reached.");
    }

    /// <summary>
    /// A direction of -1 moves the song up and 1 moves it down. Songs off the setlist have no place
    /// to move, and a refused move passes without a message.
    /// </summary>
    private void MoveSong(PreparationSongOptionViewModel? song, int direction)
    {
        if (song is { IsSelected: true } && new ShowSetlist(preparationId).Move(song.SongID, direction))
            Refresh();
    }

    /// <summary>Fills what is free from the top of the list.</summary>
    private void SelectAllSongs()
    {
        // The free places are counted once: with 5 of 8 taken, the first 3 unselected songs are
        // added. The array fixes that choice before the first toggle.
        foreach (var song in AvailableSongs.Where(song => !song.IsSelected).Take(Math.Max(0, MostSongs - SongCount)).ToArray())
        {
            // After a refusal the rest is skipped, but Refresh still runs to show the songs that
            // were taken.
            if (!new ShowSetlist(preparationId).Toggle(song.SongID))
                break;
        }

        Refresh();
    }

    private void DeselectAllSongs()
    {
        // Toggling a selected song takes it off. The rows can be walked meanwhile because they
        // change only in Refresh.
        foreach (var song in AvailableSongs.Where(song => song.IsSelected))
            new ShowSetlist(preparationId).Toggle(song.SongID);
        Refresh();
    }
}
