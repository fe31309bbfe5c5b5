/*
 * Lists the pending song proposals of the current label and the people or acts shown beside them.
 * The constructor and ComeBack both go through LoadSongProposals, so the list is read anew
 * whenever the screen returns to the front. The other properties are computed from that list on
 * each read and hold no state of their own.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The songs that the label's acts have written and nobody has taken up yet.</summary>
public sealed class SongProposalsViewModel : ViewModelBase
{
    public SongProposalsViewModel()
    {
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        LoadSongProposals();
    }

    public IReadOnlyList<SongProposalItemViewModel> SongProposals { get; private set; } = [];

    /// <summary>The acts whose songs wait, or all acts while none does. One alone comes with all its members.</summary>
    public IReadOnlyList<string> Writers
    {
        get
        {
            // Two pending songs by A and one by B give A and B. If only A has songs, or nothing is
            // pending and A is the only signed act, the pattern below swaps the act's name for its
            // People. With no signed acts the result is empty.
            string[] acts = IsEmpty ? [.. PlayerLabelManager.Instance.GetSignedArtists().Keys] : [.. SongProposals.Select(song => song.ArtistName).Distinct()];
            return acts is [var act] ? new Lineup(act).People : acts;
        }
    }

    public bool IsEmpty => SongProposals.Count == 0;
    public bool HasSongs => !IsEmpty;
    public ICommand GoBackCommand { get; }
    public ICommand ManageArtistsCommand { get; } = new DelegateCommand(XamlManager.NavigateToManageArtists);
    public ICommand ReleaseMusicCommand { get; } = new DelegateCommand(XamlManager.NavigateToLabelReleaseWizard);

    public override void ComeBack() => LoadSongProposals();

    private void LoadSongProposals()
    {
        // The column aliases have to match the property names of SongProposalItemViewModel. The
        // inner join drops a proposal whose band has no row.
        SongProposals = Db.Query<SongProposalItemViewModel>("""
            SELECT b.name AS ArtistName, p.Title AS SongTitle, p.Genre, p.Theme, p.Quality FROM ProposedSongs p JOIN bands b ON b.BandId = p.BandID
            WHERE p.ProposalStatus = 'Pending' AND p.LabelID = ? ORDER BY p.ProposedSongID DESC
            """, LabelManagerHelper.CurrentLabelId);
        // Raised only after the list is replaced, because IsEmpty, HasSongs and Writers derive
        // from it and announce nothing themselves.
        OnPropertyChanged("");
    }
}

public sealed class SongProposalItemViewModel
{
    public string ArtistName { get; set; } = "";
    public string SongTitle { get; set; } = "";
    public string Genre { get; set; } = "";
    public string Theme { get; set; } = "";
    public int Quality { get; set; }
    public string Detail => $"{ArtistName} • {Theme}";
}
