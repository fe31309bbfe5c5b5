/*
 * Lets the player search, sort and pick a theme for a video. The popup holds the search field and
 * the sort toggles; its adapter reads them at each refresh, joins the catalogue's themes with
 * their current trends and the band's fit, and publishes the result in Data. A pick goes to the
 * open EditVideo as a ThemesModel, and the popup closes.
 */
namespace KEL;

/// <summary>The themes that a video can have, each with how people like it now and how well the band fits it.</summary>
[PopupTemplate("VideoThemes", Layer = "Foremost2")]
public sealed class ThemesUI : SceneComponent
{
    public UiInput searchField { get; private set; } = null!;
    public UiButton Sort { get; private set; } = null!;
    public ThemesAdapter Themes { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>What the list goes by; one is on.</summary>
    public UiToggle ByName { get; private set; } = null!;
    public UiToggle ByLiking { get; private set; } = null!;
    public UiToggle ByFit { get; private set; } = null!;

    protected override void Created()
    {
        // Serves only as the shared key that makes the three toggles one group.
        var orders = new object();
        ByName = new UiToggle(nameof(ByName), Object) { Text = "Name", Group = orders, IsOn = true };
        ByLiking = new UiToggle(nameof(ByLiking), Object) { Text = "Liked", Group = orders };
        ByFit = new UiToggle(nameof(ByFit), Object) { Text = "Fit", Group = orders };
        searchField = new UiInput(nameof(searchField), Object) { Placeholder = "Theme" };
        // Has to exist before the handlers below are added, since the method groups bind to this
        // very object.
        Themes = new ThemesAdapter(this);
        searchField.Changed.Add(_ => Themes.RetrieveDataFilterVideoThemes());
        foreach (var order in (UiToggle[])[ByName, ByLiking, ByFit])
            order.Clicked.Add(Themes.RetrieveDataFilterVideoThemes);
        Sort = Object.AddButton(nameof(Sort), "Theme", Themes.RetrieveDataVideoThemes);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
        // Comes last because it reads the search field and the toggles. It leaves sortOrder at
        // "DESC", so the first tap on Sort turns the list round.
        Themes.RetrieveDataVideoThemes();
    }
}

public sealed class ThemesAdapter : UiElement
{
    private readonly ThemesUI thisPopup;

    public ThemesAdapter(ThemesUI popup) : base("Themes", popup.Object) => (thisPopup, Pick) = (popup, new DelegateCommand<ThemesModel>(onButtonClick));

    public IReadOnlyList<ThemesModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<ThemesModel> Pick { get; }

    /// <summary>How the next list is sorted: each list turns it round.</summary>
    public string sortOrder { get; private set; } = "ASC";

    public void RetrieveDataVideoThemes()
    {
        // A lookup answers an unknown key with an empty sequence, so a theme without a trend gets
        // null instead of an exception. The keys are text, hence the recId in a string below.
        var trends = Db.Query<mvtrends>("SELECT * FROM mvtrends").ToLookup(trend => trend.themeId);
        var rows = Catalogue.Query<mvthemes>("SELECT * FROM mvthemes WHERE theme LIKE ? ORDER BY theme", thisPopup.searchField.Text.Trim() + "%");
        // Zip pairs by position: the fits must come in the order of the rows.
        var themes = rows.Zip(Attributes.FitFor(rows), (theme, fit) => new ThemesModel(theme.theme ?? "", (int)fit, trends[$"{theme.recId}"].FirstOrDefault()));
        // By a figure the best come first.
        if (!thisPopup.ByName.IsOn)
            themes = themes.OrderByDescending(theme => thisPopup.ByLiking.IsOn ? theme.Liked : theme.Fit);
        // For a figure, "ASC" therefore means best first. Equal figures stay in name order, as the
        // sort is stable, until Reverse turns them round too.
        Data = [.. sortOrder == "ASC" ? themes : themes.Reverse()];
        sortOrder = sortOrder == "ASC" ? "DESC" : "ASC";
    }

    /// <summary>A search lists from A on.</summary>
    public void RetrieveDataFilterVideoThemes()
    {
        sortOrder = "ASC";
        RetrieveDataVideoThemes();
    }

    private void onButtonClick(ThemesModel row)
    {
        Log.Info("Selected: " + row.theme);
        // Without an editor the pick is dropped, and the popup still closes.
        EditVideo.instance?.ThemeSelected(row);
        Shell.Leave(thisPopup);
    }
}

public sealed class ThemesModel(string theme, int fit, mvtrends? now)
{
    /// <summary>
    /// Whole-number mean of the four regions: 60, 71, 50 and 40 make 221 / 4 = 55. Without a trend
    /// it is 0.
    /// </summary>
    public int Liked { get; } = now is null ? 0 : (now.LocalPop + now.USAPop + now.UKPop + now.EUPop) / 4;
    public int Fit => fit;

    public string theme { get; } = theme;

    /// <summary>A theme that nobody has heard of yet is on neither way.</summary>
    public string trend => now is null ? "" : now.trend != 0 ? "Rising" : "Falling";

    public string mood => trend == "" ? "Liked" : "Liked, " + trend.ToLowerInvariant();
    public string rating => fit + "%";
    public string popularity => Liked + "%";
    public string RatingColor => UIMaster.PercentageColor(fit);
    public string PopularityColor => UIMaster.PercentageColor(Liked);
}
