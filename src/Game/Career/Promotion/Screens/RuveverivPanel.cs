namespace KEL;

/// <summary>The playlists on which a place can be bought, and the records that can be pushed.</summary>
public sealed class RuveverivPanel : UiElement
{
    public RuveverivPanel(MorUI screen) : base("Ruveveriv", screen.Object)
    {
        Playlists = new PlaylistMorAdapter(this);
        Albums = new DiscsMorAdapter("Albums", screen, this);
        Singles = new DiscsMorAdapter("Singles", screen, this);
        OpenPlaylist = new DelegateCommand<PlaylistMorModel>(screen.GoRuveverivPlaylist);
        Back = this.AddButton(nameof(Back), "", screen.GoHome);
    }

    public PlaylistMorAdapter Playlists { get; }
    public DiscsMorAdapter Albums { get; }
    public DiscsMorAdapter Singles { get; }
    public DelegateCommand<PlaylistMorModel> OpenPlaylist { get; }
    public UiButton Back { get; }

    public void Load()
    {
        Playlists.RetrievePlaylists();
        Albums.RetrieveDiscs("Album");
        Singles.RetrieveDiscs("Single");
    }
}

/// <summary>The player's records that a push can be bought for.</summary>
public sealed class DiscsMorAdapter(string name, MorUI screen, SceneObject panel) : UiElement(name, panel)
{
    public IReadOnlyList<DiscsMorItem> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<DiscsMorItem> Open { get; } = new(item => screen.GoRuveverivDisc(item.Disc));

    /// <param name="DiscFormat">"Single"; anything else is albums and EPs.</param>
    public void RetrieveDiscs(string DiscFormat) => Data = PaidPromotion.ReleasesToBoost(DiscFormat == "Single").ConvertAll(disc => new DiscsMorItem(disc));
}

public sealed record DiscsMorItem(Discs Disc)
{
    public int Year => GameCalendar.RealYear(Disc.yearRelease);
}
