/*
 * Loads the discs and unreleased songs of the player whose masters the chosen label owns, prices
 * them and lets the player buy the ticked ones back. RetrieveDataAndUpdate needs selectedLabel set
 * first and builds the rows. Toggle then swaps a row for a copy with its tick changed, and
 * ShowTotal brings TotalCost in line. ConfirmSelection only checks and asks; SeleectionConfirmed
 * pays, hands over the masters and reloads the rows.
 */
namespace KEL;

/// <summary>The player's masters that a former label holds, each with its price.</summary>
public sealed class CatalogueRightsAdapter : UiElement
{
    /// <summary>
    /// Song also serves as the format of the unreleased lot, and Buy tells the lot from a disc by
    /// it.
    /// </summary>
    private const string UnreleasedSongs = "Unreleased Songs", Song = "Song";

    public CatalogueRightsAdapter(SceneObject screen) : base(nameof(CatalogueRightsAdapter), screen)
    {
        TotalCostText = new UiText(nameof(TotalCostText), this);
        // IndexOf compares records by value, so a row whose tick has changed since it was handed
        // out gives -1 and the toggle does nothing.
        Toggle = new DelegateCommand<CatalogueRightsItemModel>(row => UpdateItemSelectedState(Data.IndexOf(row), !row.isSelected));
        ShowTotal();
    }

    /// <summary>
    /// Replaced as a whole on each change, since editing the list in place would bypass the setter
    /// and its call to Change.
    /// </summary>
    public List<CatalogueRightsItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The records among them, as they hang at the label.</summary>
    public IReadOnlyList<CatalogueRightsItemModel> Held { get; private set => Change(ref field, value); } = [];

    public string selectedLabel { get; set; } = "";
    /// <summary>
    /// A stored sum that the money checks and the payment rely on, so whatever replaces Data has to
    /// call ShowTotal afterwards.
    /// </summary>
    public long TotalCost { get; private set; }
    public UiText TotalCostText { get; }
    public DelegateCommand<CatalogueRightsItemModel> Toggle { get; }

    /// <summary>Records in the order in which they were made, then all that never came out in one lot.</summary>
    public void RetrieveDataAndUpdate()
    {
        if (LabelRows.InCatalogue(selectedLabel) is not { } label)
            return;
        // Read once, so that all rows of a load are priced by the same popularity.
        var popularity = CatalogueRights.Popularity;
        var rows = Db.Query<MasterOfDisc>($"""
            SELECT DiscID, Title, DiscFormat, Quality, Wks, tracks, {CatalogueRights.Sales} AS Sales FROM Discs
            WHERE Artist = ? AND Released = true AND RecordCompanyId = ? AND ownsMasters = false ORDER BY DiscID
            """, GameManager.bandName, label.Recid).ConvertAll(disc => new CatalogueRightsItemModel(disc.Title, label.Label, disc.DiscFormat, disc.DiscID,
                CatalogueRights.PriceOfDisc(popularity, disc.Sales, disc.Quality, disc.Wks, disc.tracks)));
        var songs = Db.Query<string>($"SELECT Song FROM Songs WHERE {CatalogueRights.Unreleased} ORDER BY SongID", label.Recid, GameManager.bandName);
        // However many songs there are, they make one row with DiscID 0, priced by their count;
        // with none there is no such row.
        if (songs.Count > 0)
            rows.Add(new(UnreleasedSongs, label.Label, Song, 0, CatalogueRights.PriceOfUnreleased(popularity, songs.Count)) { Detail = songs.Listed() });
        (Data, Held) = (rows, rows.FindAll(row => row.IsDisc));
        // Fresh rows start unticked, so a reload drops the player's choice and brings the total
        // back to 0.
        ShowTotal();
    }

    public void UpdateItemSelectedState(int index, bool isSelected)
    {
        if (index < 0 || index >= Data.Count)
            return;
        Data = [.. Data.Select((row, i) => i == index ? row with { isSelected = isSelected } : row)];
        ShowTotal();
    }

    /// <summary>
    /// Stores the sum as well as returning it. Ticked rows of 40,000 and 15,000 beside an unticked
    /// one of 9,000 give 55,000; no ticks give 0.
    /// </summary>
    public long CalculateTotalCost() => TotalCost = Data.Where(row => row.isSelected).Sum(row => row.cost);

    /// <summary>
    /// The label's mood is checked before the choice, and the choice before the money: an empty
    /// choice costs 0, so the price alone wouldn't stop it.
    /// </summary>
    public void ConfirmSelection()
    {
        var label = LabelRows.InCatalogue(selectedLabel);
        if (PettyLabel.IsInTheWay(PettyLabel.GoodTerms, label))
        {
            UIMaster.ShowPopup("Petty Label", $"{selectedLabel} refuses to sell you the catalogue rights to these songs.{PettyLabel.Outlook(label)}");
        }
        else if (!Data.Exists(row => row.isSelected))
        {
            UIMaster.ShowPopup("No Songs Selected", "Choose what you want to buy back.");
        }
        else if (!Attributes.CanPay(TotalCost))
        {
            RefuseForMoney();
        }
        else
        {
            Shell.Question("Contract Buyout",
                $"Are you sure you wish to buy the catalogue rights to these songs?  This will cost {UIMaster.Dollars(TotalCost)}. You can then put them on new records, and they earn like your own songs.",
                "Yes", "No", SeleectionConfirmed);
        }
    }

    /// <summary>From now on they are the player's own, also in what a week pays.</summary>
    public void SeleectionConfirmed()
    {
        if (LabelRows.InCatalogue(selectedLabel) is not { } label)
            return;
        // The answer comes after the question was put, so label and money are checked again here
        // instead of relying on ConfirmSelection.
        if (!Attributes.CanPay(TotalCost))
        {
            RefuseForMoney();
            return;
        }
        Db.InTransaction(() =>
        {
            foreach (var row in Data.Where(row => row.isSelected))
                Buy(row, label.Recid);
            // Takes the total of the same ticked rows that were just bought, so nothing may reload
            // Data before this.
            Attributes.AddToMoney(-TotalCost);
        });
        // Bought masters no longer match ownsMasters = false, so they drop out of the list.
        RetrieveDataAndUpdate();
        RecordLabelsUI.Refresh();
        if (Scene.First<CatalogueRightsUI>() is { } screen)
            Shell.Leave(screen);
        XamlManager.MainViewModel?.ShowSuccessToast("The songs are yours again.");
    }

    private static void Buy(CatalogueRightsItemModel row, int label)
    {
        // The lot has no row in Discs, so it is bought by the condition that listed it, with the
        // same parameters in the same order.
        if (row.format == Song)
        {
            Db.Execute($"UPDATE Songs SET ownsMasters = true WHERE {CatalogueRights.Unreleased}", label, GameManager.bandName);
            return;
        }
        Db.Execute("UPDATE Discs SET ownsMasters = true WHERE DiscID = ?", row.DiscID);
        // Discs and Songs each carry their own flag. The disc's flag decides whether it is listed
        // here, so both have to change together.
        Db.Execute($"UPDATE Songs SET ownsMasters = true WHERE Player = true AND {Releases.OnDisc}", row.DiscID);
        Royalties.PayAsOwn(row.DiscID);
    }

    private static void RefuseForMoney() =>
        UIMaster.ShowPopup("Insufficient Funds", "You do not have enough money to buy the catalogue rights to these songs.");

    private void ShowTotal() => TotalCostText.Text = UIMaster.Dollars(CalculateTotalCost());

    /// <summary>
    /// Its properties bear the names of the columns in the SELECT, Sales being an alias there;
    /// rename them together.
    /// </summary>
    private sealed class MasterOfDisc
    {
        public int DiscID { get; set; }
        public string Title { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public int Quality { get; set; }
        public int Wks { get; set; }
        public int tracks { get; set; }
        public long Sales { get; set; }
    }
}

/// <param name="DiscID">0 for all unreleased songs together.</param>
public sealed record CatalogueRightsItemModel(string song, string label, string format, int DiscID, long cost, bool isSelected = false)
{
    /// <summary>
    /// Keeps the unreleased lot, which has no disc behind it, out of Held.
    /// </summary>
    public bool IsDisc => DiscID != 0;

    /// <summary>Which songs a lot holds.</summary>
    public string Detail { get; init; } = format;
    public string Price => UIMaster.Dollars(cost);
    public string Act => GameManager.bandName;
}
