using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The player's profile on the platform, and its editor.</summary>
[Later]
public sealed class ZorezOruziProfilesViewModel : ViewModelBase
{
    /// <param name="current">Whether the page is still shown to this account.</param>
    public ZorezOruziProfilesViewModel(string? uid, Func<bool> current) { }

    public required Action<string?> OpenArtist { get; init; }
    public required Action<ZorezOruziTrack?> OpenTrack { get; init; }

    /// <summary>Gets the artist that was edited.</summary>
    public required Action<string?> EditFinished { get; init; }

    /// <summary>What the artist on the page has published.</summary>
    public ObservableCollection<ZorezOruziCard> ProfileTopTracks { get; } = [];
    public ObservableCollection<ZorezOruziCard> ProfileReleases { get; } = [];
    public bool IsEditing => false;
    public bool ShowDiscard => false;
    public DelegateCommand RefreshCommand { get; } = new(() => { });
    public DelegateCommand CancelEditCommand { get; } = new(() => { });

    /// <summary>Tells which career of the platform the one that is played belongs to.</summary>
    public static void ResolveCurrentCareer(string? uid, Func<bool> current, Action<string?> done) { }

    public void OpenCurrentCareerEditor() { }

    /// <summary>Goes on as soon as the player agrees to lose what isn't saved.</summary>
    public void RequestLeave(Action next) => next();
    public void Tick() { }
}
