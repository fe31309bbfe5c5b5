/*
 * Shows the singles that one radio list plays, each as a row that can be opened. The singles
 * arrive with the RadioHomeModel, already read and in order, so RetrieveRadioCharts only queries
 * the label names before it builds the rows. A row wraps its Discs object and formats the figures
 * whenever they are asked for.
 */
namespace KEL;

/// <summary>What a list plays, the most heard single first.</summary>
public sealed class DIvavEdazuCharts(SceneObject screen) : UiElement(nameof(DIvavEdazuCharts), screen)
{
    /// <summary>
    /// RadioHomeModel uses this limit too, to tell a chart place from mere airplay in its detail
    /// text.
    /// </summary>
    internal const int Top = 40;

    public string chartName { get; private set => Change(ref field, value); } = "";

    /// <summary>The list itself.</summary>
    public RadioHomeModel? List { get; private set => Change(ref field, value); }

    public IReadOnlyList<RadioChartsModel> Data { get; private set => Change(ref field, value); } = [];

    public void RetrieveRadioCharts(RadioHomeModel list)
    {
        // A lookup gives an empty sequence for an unknown ID instead of throwing, so a single
        // whose company isn't found, or has an ID of 0 or less, ends up as "Independent".
        var labels = Db.Query<RecordLabels>("SELECT RecordCompanyId, Name FROM recordlabels WHERE RecordCompanyId > 0")
            .ToLookup(label => label.RecordCompanyId, label => label.Name);
        (chartName, List) = (list.title, list);
        // Relies on the singles being in chart order: with places 39, 40, 42 and 45, the one at 42
        // is marked. Lists of a style have no such divide, so next stays null and no row matches
        // it.
        var next = list.IsTop40 ? list.Singles.Find(single => single.tPos > Top) : null;
        Data = list.Singles.ConvertAll(single => new RadioChartsModel(single, labels[single.RecordCompanyId].FirstOrDefault() ?? "Independent")
        {
            IsFirstBelow = single == next
        });
    }
}

/// <summary>A row; a press shows the rest of what is known.</summary>
public sealed class RadioChartsModel : Observable
{
    public RadioChartsModel(Discs single, string label)
    {
        (Single, this.label) = (single, label);
        Toggle = new DelegateCommand(() => IsOpen = !IsOpen);
    }

    public Discs Single { get; }
    public string label { get; }
    public DelegateCommand Toggle { get; }
    public bool IsOpen { get; private set => Change(ref field, value); }

    /// <summary>With it begin those that are played, too, but aren't in the list's top 40.</summary>
    public bool IsFirstBelow { get; init; }

    public int chartPos => Single.tPos;
    public string song => Single.Title;
    public string artist => Single.Artist;
    public string Genre => Single.Genre;
    public string Audience => $"{Single.AudienceImpressions:n1}M";
    public string spins => $"{Single.AudienceImpressions:n1}M Audience Impressions";
    public string rotation => UIMaster.GetRotationLevel(Single.RotationLevel);
    public string wks => Single.ChartWk == 1 ? "1 Week on Chart" : $"{Single.ChartWk} Weeks on Chart";
    public string peak => "Peaked at #" + Single.ChartPeak;
    public RankMove Move => new(chartPos, Single.ChartLW);
    public bool IsOwn => artist == GameManager.bandName;
}
