namespace KEL.Desktop;

/// <summary>The artist before a poster of the album that people are to hear of.</summary>
public sealed class CampaignStreet : Stage
{
    private readonly Part poster = new() { View = "CampaignPoster" };

    public CampaignStreet()
    {
        (Place, IsAlone) = ("poster-street", true);
        SetArea(poster, "cover");
        Parts.Add(poster);
    }

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        poster.Of = DataContext as AlbumStrategy;
    }
}
