/*
 * Switches one popup between the network's lists and the chart behind a chosen list. Created
 * builds both views, reads the lists and shows Home; choosing a list runs Open, which fills Charts
 * and then shows it. Show keeps exactly one view active, and Close depends on that to choose
 * between going back and leaving.
 */
namespace KEL;

/// <summary>The radio network's app: its lists in every region, and the chart behind each.</summary>
[PopupTemplate("DIvavEdazu", Layer = "Foremost")]
public sealed class DIvavEdazuUI : SceneComponent
{
    public DIvavEdazuHome Home { get; private set; } = null!;
    public DIvavEdazuCharts Charts { get; private set; } = null!;
    public UiToggle AllLists { get; private set; } = null!;

    /// <summary>Only the lists that the player is on.</summary>
    public UiToggle PlayersLists { get; private set; } = null!;

    public UiButton ProfileButton { get; private set; } = null!;
    public UiButton CloseButton { get; private set; } = null!;

    public void PlayerProfile() => UIMaster.ShowSendToRadio();

    public void Close()
    {
        if (Home.Active)
            Shell.Leave(this);
        else
            Show(Home);
    }

    protected override void Created()
    {
        Home = new DIvavEdazuHome(Object, Open);
        Charts = new DIvavEdazuCharts(Object);
        var tabs = new object();
        AllLists = new UiToggle(nameof(AllLists), Object) { Text = "All lists", Group = tabs, IsOn = true };
        PlayersLists = new UiToggle(nameof(PlayersLists), Object) { Text = "Playing you", Group = tabs };
        // Listening to this toggle is enough, because ReadLists looks at it alone to decide which
        // lists to read.
        PlayersLists.Changed.Add(_ => ReadLists());
        ProfileButton = Object.AddButton(nameof(ProfileButton), "Your singles", PlayerProfile);
        CloseButton = Object.AddButton(nameof(CloseButton), "", Close);
        // The handler above runs only on a change, so the first read has to be made here.
        ReadLists();
        Show(Home);
    }

    private void ReadLists()
    {
        if (PlayersLists.IsOn)
            Home.RetrievePlayerCharts();
        else
            Home.RetrieveRadioCharts();
    }

    private void Open(RadioHomeModel list)
    {
        // Filled before it is shown, so the view doesn't appear with the previous list's rows.
        Charts.RetrieveRadioCharts(list);
        Show(Charts);
    }

    private void Show(UiElement view) => (Home.Active, Charts.Active) = (view == Home, view == Charts);
}
