/*
 * Builds the directory's rows and the commands behind their buttons. RetrieveDataAndUpdate first
 * gathers career rows, open offers, holders of masters and demo listeners into lookups and sets,
 * then matches them to each catalogue label, so these facts need no query per label. The commands
 * receive the clicked row and open the page that belongs to it; only an offer is looked up again
 * first.
 */
namespace KEL;

/// <summary>All labels of the world, those first that want the player most.</summary>
public sealed class RecordLabelsAdapter : UiElement
{
    public RecordLabelsAdapter(SceneObject screen) : base(nameof(RecordLabelsAdapter), screen)
    {
        OpenProfile = new DelegateCommand<RecordLabelsItemModel>(label => Shell.Open<RecordLabelProfile>(setUp: profile => profile.Show(label)));
        OnSignedButtonClick = new DelegateCommand<RecordLabelsItemModel>(_ => UIMaster.ShowLabelHub());
        OnOfferButtonClick = new DelegateCommand<RecordLabelsItemModel>(OpenOffer);
        onMastersButtonClick = new DelegateCommand<RecordLabelsItemModel>(label => UIMaster.ShowCatalogueRights(label.recordCompanyName));
    }

    public IReadOnlyList<RecordLabelsItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Which label is most interested.</summary>
    public string? Keenest { get; private set => Change(ref field, value); }

    public DelegateCommand<RecordLabelsItemModel> OpenProfile { get; }
    public DelegateCommand<RecordLabelsItemModel> OnSignedButtonClick { get; }
    public DelegateCommand<RecordLabelsItemModel> OnOfferButtonClick { get; }
    public DelegateCommand<RecordLabelsItemModel> onMastersButtonClick { get; }

    public void RetrieveDataAndUpdate()
    {
        // A lookup gives an empty sequence for an unknown id and accepts an id that occurs twice,
        // in which case the first row counts. Catalogue labels without a career row drop out
        // below.
        var career = Db.Query<RecordLabels>("SELECT * FROM recordlabels WHERE RecordCompanyId <> 0").ToLookup(label => label.RecordCompanyId);
        var offers = ContractOffersItemModel.Open().Select(offer => offer.companyID).ToHashSet();
        var holders = Db.Query<int>("""
            SELECT RecordCompanyId FROM Discs WHERE Player = 1 AND ownsMasters = 0 AND RecordCompanyId <> 0
            UNION SELECT RecordCompanyId FROM Songs WHERE Player = 1 AND Recorded = 1 AND ownsMasters = 0 AND RecordCompanyId <> 0
            """).ToHashSet();
        // These are matched by the label's name, not by its id as the offers and holders are.
        var listeners = DemoManager.Listeners.ToHashSet();
        var player = InterestManager.Player;

        // The current label is known by its id, but isSigned also accepts an equal, non-empty
        // name. Holding masters is flagged only for labels other than the current one.
        var rows =
            from label in LabelRows.All()
            let inCareer = career[label.Recid].FirstOrDefault()
            where inCareer is not null
            let isCurrent = label.Recid == Attributes.recordLabelID
            select new RecordLabelsItemModel(label, inCareer, InterestManager.CalculateTotalInterest(label, player),
                isCurrent || (Attributes.recordLabel != "" && Attributes.recordLabel == inCareer.Name),
                offers.Contains(label.Recid), !isCurrent && holders.Contains(label.Recid), listeners.Contains(label.Label));
        // The sort uses rounded interest and is stable: 54.6 and 55.4 both count as 55 and keep
        // the order of LabelRows.All. If they lead, the earlier one becomes Keenest.
        Data = [.. rows.OrderByDescending(label => label.interest)];
        Keenest = Data.FirstOrDefault()?.recordCompanyName;
    }

    /// <summary>Opens a label's offer, which may have lapsed since the list was read.</summary>
    private static void OpenOffer(RecordLabelsItemModel label)
    {
        // The offers are read again at the click; if this label's is gone, nothing opens.
        if (ContractOffersItemModel.Open().FirstOrDefault(offer => offer.companyID == label.recordCompanyId) is { } offer)
            UIMaster.ShowContract(offer);
    }
}
