namespace KEL;

/// <summary>The releases as they were shown before: a list, and the record that was chosen there.</summary>
[PopupTemplate("ReleaseUI", Layer = "Foreground")]
public sealed class ReleasesUI : SceneComponent
{
    public static ReleasesUI? instance { get => field.OrNone(); private set; }

    public UiText ReleaseScore { get; private set; } = null!;
    public BasicListAdapter List { get; private set; } = null!;

    /// <summary>Stands in place of the list while a record is open.</summary>
    public ReleaseDetail Detail { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    public void getDiscScreen(string title, string format, int DiscID) => Detail.Active = Detail.Show(title, format, DiscID);

    protected override void Created()
    {
        instance ??= this;
        var score = Releases.GetReleaseScore();
        ReleaseScore = new UiText(nameof(ReleaseScore), Object) { Text = Releasesv2.ScoreText(score), Active = score > 0 };
        Detail = new ReleaseDetail(Object) { Active = false };
        List = new BasicListAdapter(Object, row => getDiscScreen(row.title, row.format, row.DiscID));
        Close = Object.AddButton(nameof(Close), "", CloseButton);
    }

    /// <summary>Back to the list, then out.</summary>
    private void CloseButton()
    {
        if (Detail.Active)
            Detail.Active = false;
        else
            Shell.Leave(this);
    }
}

/// <summary>The details of one record, as a popup of their own.</summary>
[PopupTemplate("ReleasesInfo", Layer = "Foremost2")]
public sealed class ReleasesInfo : SceneComponent
{
    public ReleaseDetail Detail { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void getDiscScreen(string title, string format, int rowid) => Detail.Show(title, format, rowid);

    protected override void Created()
    {
        Detail = new ReleaseDetail(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
