namespace KEL;

/// <summary>A label that wants to sign the player. An offer that nobody made yet, as from the list of labels, has no <see cref="offerID"/>.</summary>
public sealed record ContractOffersItemModel(int companyID, string recordCompanyName, string adjective, int offerID = 0, int weeks = 0)
{
    /// <summary>How far the label reaches, and from where.</summary>
    public string Place { get; init; } = "";
    public string Detail => weeks < 1 ? "Expires at the end of this week" : $"{weeks + 1} weeks at home to decide";
    public string LastWeek => weeks < 1 ? "Last week" : "";

    public static ContractOffersItemModel Of(RecordLabels label, ContractOffers? offer = null) =>
        new(label.Recid, label.Label, label.Adjective ?? "", offer?.recid ?? 0, offer?.weeks ?? 0) { Place = $"{label.Size} • {label.Location}" };

    /// <summary>The open offers, none while the player is signed.</summary>
    public static List<ContractOffersItemModel> Open() => Attributes.recordLabel != "" ? [] :
    [
        .. from offer in Db.Query<ContractOffers>("SELECT * FROM contractoffers WHERE isActive = true ORDER BY recid")
           let label = LabelRows.InCatalogue(offer.companyid)
           where label is not null
           select Of(label, offer)
    ];
}
