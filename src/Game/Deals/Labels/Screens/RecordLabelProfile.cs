/*
 * Shows one label's profile, with ways to reveal hidden traits or go and record a demo. Show
 * stores the directory's item and calls SetData, which combines that item with rows read afresh
 * from the catalogue and the career. Revealing traits writes to the career row, saves and runs
 * SetData again, so the new state comes from the database and not from the stored item.
 */
namespace KEL;

/// <summary>A region, and whether a label sells there.</summary>
public sealed record LabelRegion(string Name, bool IsSold);

/// <summary>One record label up close. What it is like behind its doors can be found out.</summary>
[PopupTemplate("RecordLabelProfile", Layer = "Foremost3")]
public sealed class RecordLabelProfile : SceneComponent
{
    /// <summary>
    /// Null until Show runs, so Show must come before SetData and the trait methods, which all read
    /// it. Its interest and its demo chance were worked out when the item was created; calling
    /// SetData again doesn't recalculate them.
    /// </summary>
    private RecordLabelsItemModel data = null!;

    public UiText RecordLabelName { get; private set; } = null!;
    public UiText RecordLabelSize { get; private set; } = null!;
    public UiText RecordLabelLocation { get; private set; } = null!;
    public UiText InterestText { get; private set; } = null!;
    public UiText InterestValue { get; private set; } = null!;
    public UiSlider RecordLabelInterest { get; private set; } = null!;

    /// <summary>What it takes to be considered, or the genres that the label cares for.</summary>
    public UiText MinInterestValue { get; private set; } = null!;

    public LabelTraits Traits { get; private set; } = null!;
    public IReadOnlyList<LabelPerk> Perks { get; private set; } = [];
    public IReadOnlyList<LabelRegion> Sold { get; private set; } = [];
    public UiButton TraitReveal { get; private set; } = null!;

    /// <summary>Leads to where demos are made.</summary>
    public UiButton Demo { get; private set; } = null!;

    public UiButton Help { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void Show(RecordLabelsItemModel label)
    {
        data = label;
        SetData();
    }

    public void SetData()
    {
        // Both rows must exist. If either is missing, nothing on the page changes and whatever it
        // showed before stays.
        if (LabelRows.InCatalogue(data.recordCompanyId) is not { } label || LabelRows.InCareer(data.recordCompanyId) is not { } inCareer)
            return;
        (RecordLabelName.Text, RecordLabelSize.Text, RecordLabelLocation.Text) = (data.recordCompanyName, data.size, $"{label.City}, {data.location}");
        (InterestText.Text, InterestValue.Text) = (inCareer.hasRelationship ? "Relationship" : "Interest", data.InterestValue);
        // Once there is a relationship, its value moves the slider; until then the rounded
        // interest does.
        RecordLabelInterest.Value = inCareer.hasRelationship ? inCareer.Relationship : data.interest;
        MinInterestValue.Active = !inCareer.hasRelationship;
        // A label open to any style shows the interest it asks for. Another lists its genres in
        // the order of their recid, joined like "Pop, Rock". The text is set even while the
        // element is inactive.
        MinInterestValue.Text = label.AnyStyle
            ? $"*Min Required Interest for Consideration: {data.interestThreshold.ToString()}%"
            : string.Join(", ", Catalogue.Query<string>(
                "SELECT genre FROM labelstogenres JOIN genres USING (genreid) WHERE labelid = ? ORDER BY labelstogenres.recid", label.Recid));
        Perks = data.Perks;
        // IsListening is false for a player who already had a label when the item was created, so
        // the button stays away then, whatever the other two conditions say.
        Demo.Active = data.IsListening && SongsFeature.HasSong("true") && GameManager.currentState == GameManager.State.Running;
        Sold =
        [
            new("USA", label.hasSalesUSA), new("Canada", label.hasSalesCA), new("Latin America", label.hasSalesLocal), new("Africa", label.hasSalesAF),
            new("Japan", label.hasSalesJP), new("South Korea", label.hasSalesSK),
            new("UK", label.hasSalesUK), new("Europe", label.hasSalesEU), new("Oceania", label.hasSalesOC)
        ];

        // A relationship opens the traits even if the stored flag still says hidden. Only with the
        // flag true and no relationship are they masked and the reveal button shown.
        var areHidden = inCareer is { areTraitsHidden: true, hasRelationship: false };
        TraitReveal.Active = areHidden;
        Traits.Show(inCareer, areHidden);
    }

    public void RevealTrait() => Shell.Question("Trait Reveal",
        $"Do you want to know what {data.recordCompanyName} is like? It's free: somebody's cousin used to water the plants there.",
        "Yes", "No", RevealTraitConfirmed);

    /// <summary>
    /// The flag is written before the save so that the save can include it, and SetData comes last
    /// to read the row back and replace the question marks.
    /// </summary>
    public void RevealTraitConfirmed()
    {
        Db.Execute("UPDATE recordlabels SET areTraitsHidden = false WHERE RecordCompanyId = ?", data.recordCompanyId);
        GameManager.SaveGame();
        SetData();
    }

    public void ShowInterestHelp() => UIMaster.ShowInterestHelp();

    /// <summary>
    /// Leaves this page and then the directory, if one is found, before navigating, so that neither
    /// popup stays open over the demo activity.
    /// </summary>
    private void RecordDemo()
    {
        Shell.Leave(this);
        if (Scene.First<RecordLabelsUI>() is { } directory)
            Shell.Leave(directory);
        XamlManager.NavigateToActivity("Record & Release", "Demo");
    }

    protected override void Created()
    {
        RecordLabelName = new UiText(nameof(RecordLabelName), Object);
        RecordLabelSize = new UiText(nameof(RecordLabelSize), Object);
        RecordLabelLocation = new UiText(nameof(RecordLabelLocation), Object);
        InterestText = new UiText(nameof(InterestText), Object);
        InterestValue = new UiText(nameof(InterestValue), Object);
        RecordLabelInterest = new UiSlider(nameof(RecordLabelInterest), Object) { Max = 100 };
        MinInterestValue = new UiText(nameof(MinInterestValue), Object);
        Traits = new LabelTraits(Object);
        TraitReveal = Object.AddButton(nameof(TraitReveal), "Find out", RevealTrait);
        Demo = Object.AddButton(nameof(Demo), "Record a demo", RecordDemo);
        Help = Object.AddButton(nameof(Help), "", ShowInterestHelp);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}
