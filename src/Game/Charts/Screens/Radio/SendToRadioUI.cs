/*
 * Lets the player browse their singles and see how radio treats each one. The adapter reads the
 * singles once, when it is built, and passes a pressed one to the callback from Created, which
 * opens it in the info panel. The list and the panel take turns: Show activates one and
 * deactivates the other, and the back button goes by which is active.
 */
namespace KEL;

/// <summary>The player's singles at the radio network: a list, and for each where it was sent and what became of it.</summary>
[PopupTemplate("SendToRadio", Layer = "Foremost2")]
public sealed class SendToRadioUI : SceneComponent
{
    public RadioSinglesAdapter RadioSingles_List { get; private set; } = null!;
    public SingleInfoPanel Single_Info_Panel { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>Who talks in the studio: the network's presenter, and the player as the guest.</summary>
    public IReadOnlyList<string> OnAir { get; } = ["DIvavEdazu", GameManager.bandName];

    public void ShowSinglesList() => Show(RadioSingles_List);

    /// <summary>
    /// Goes back one step at a time: from a single to the list, and from the list out of the
    /// screen.
    /// </summary>
    public void BackButton()
    {
        if (RadioSingles_List.Active)
            Shell.Leave(this);
        else
            ShowSinglesList();
    }

    protected override void Created()
    {
        Single_Info_Panel = new SingleInfoPanel(Object);
        RadioSingles_List = new RadioSinglesAdapter(Object, single =>
        {
            // Opened before it is shown, so the panel already holds this single's regions when it
            // appears.
            Single_Info_Panel.Open(single);
            Show(Single_Info_Panel);
        });
        Back = Object.AddButton(nameof(Back), "", BackButton);
        ShowSinglesList();
    }

    private void Show(UiElement view) => (RadioSingles_List.Active, Single_Info_Panel.Active) = (view == RadioSingles_List, view == Single_Info_Panel);
}

/// <summary>All singles of the player, the newest first.</summary>
public sealed class RadioSinglesAdapter(SceneObject screen, Action<RadioSinglesItemModel> open) : UiElement(nameof(RadioSinglesAdapter), screen)
{
    /// <summary>
    /// IsFromArchive needs both conditions: a single with a row in DiscsRadio counts as current
    /// even if the archive has one too, and one with a row in neither also counts as current.
    /// SongID is -1 where no song is linked.
    /// </summary>
    public IReadOnlyList<RadioSinglesItemModel> Data { get; } = Db.Query<RadioSinglesItemModel>($"""
        SELECT d.DiscID, d.Title, d.Artist, d.Genre, COALESCE((SELECT SongID FROM AllSongsDiscs link WHERE link.DiscID = d.DiscID LIMIT 1), -1) AS SongID,
            NOT EXISTS (SELECT 1 FROM DiscsRadio r WHERE r.DiscID = d.DiscID) AND EXISTS (SELECT 1 FROM DiscsRadioArchive a WHERE a.DiscID = d.DiscID) AS IsFromArchive,
            (SELECT {Market.SumOf("isPlaylistedOnDIvavEdazu")} FROM DiscsRadio r WHERE r.DiscID = d.DiscID) AS RegionsOnAir
        FROM Discs d WHERE d.Player = 1 AND d.DiscFormat = 'Single' ORDER BY d.DiscID DESC
        """);

    public DelegateCommand<RadioSinglesItemModel> OnButtonClick { get; } = new(open);
}

/// <summary>
/// Filled by the adapter's query, so the property names must stay equal to the column names there.
/// </summary>
public sealed class RadioSinglesItemModel
{
    public int DiscID { get; set; }
    public int SongID { get; set; }
    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public string Genre { get; set; } = "";

    /// <summary>No region plays it any more.</summary>
    public bool IsFromArchive { get; set; }

    /// <summary>How many regions play it.</summary>
    public int RegionsOnAir { get; set; }

    public string OnAir => RegionsOnAir > 0 ? $"On the air in {RegionsOnAir} region(s)".WithPlurals() : "Not on the air";

    /// <summary>
    /// The panel's status check and RadioMetrics both put this name into their SQL, so it decides
    /// which table a single's airplay is read from.
    /// </summary>
    internal string Table => IsFromArchive ? "DiscsRadioArchive" : "DiscsRadio";
}
