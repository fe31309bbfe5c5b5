/*
 * Shows the acts with the most points as a ranked popup. Created builds the adapter, whose
 * constructor fills the list straight away, so the rows are there before the close button is
 * added. Each row is a HoFItemModel, which also serves as a podium entry for the first three.
 */
namespace KEL;

/// <summary>The fifty acts with the most points of all time.</summary>
[PopupTemplate("HOF", Layer = "Foremost")]
public sealed class HoFUI : SceneComponent
{
    public HoFAdapter Acts { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Acts = new HoFAdapter(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}

public sealed class HoFAdapter : UiElement
{
    private const int Places = 50;

    public HoFAdapter(SceneObject screen) : base(nameof(HoFAdapter), screen) => HoFUpdate();

    public IReadOnlyList<HoFItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Who stands for the first three.</summary>
    public IReadOnlyList<string> Podium => IPodiumEntry.Podium(Data);

    public void HoFUpdate()
    {
        // Must run before the query, so that the rows read are those the calculation leaves
        // behind.
        Releases.calculateHallOfFamev2();
        // The rank is the row's place in the sorted result, counted from 1. Acts with equal points
        // still get different ranks, such as 1 and 2.
        Data = [.. Db.Query<Points>("SELECT * FROM Points ORDER BY points DESC LIMIT ?", Places)
            .Select((act, i) => new HoFItemModel(i + 1, act.artist, act.points, act.legend))];
    }
}

public sealed record HoFItemModel(int Rank, string title, decimal Score, bool IsLegend) : IPodiumEntry
{
    /// <summary>
    /// The act's name goes out as the song title, as on the artists chart, and IsArtist tells
    /// readers of the podium to take it that way.
    /// </summary>
    string IPodiumEntry.SongTitle => title;
    string IPodiumEntry.ArtistName => "";
    string IPodiumEntry.Genre => "";
    string IPodiumEntry.Format => "";
    string? IPodiumEntry.CoverArtUrl => null;
    bool IPodiumEntry.IsArtist => true;
    bool IPodiumEntry.IsPlayerEntry => IsOwn;

    public string points => Score.ToString("n0");
    public string Detail => IsLegend ? "Legend" : "";
    public bool IsOwn => title == GameManager.bandName;
}
