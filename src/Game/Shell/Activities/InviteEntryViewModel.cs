namespace KEL;

/// <summary>An invitation that waits for the player's answer.</summary>
public sealed class InviteEntryViewModel(int rowId, string artist, invitationevents template)
{
    /// <summary>What answers the invitations of a category. Who adds a kind of invitation adds its line.</summary>
    private static readonly Dictionary<string, Action<InviteEntryViewModel>> answers = new()
    {
        ["Feature Request"] = invite => XamlManager.ShowArtistFeatureRequestDialog(invite.RowId),
    };

    public int RowId => rowId;
    public string ArtistName => artist;
    public string Title { get; } = (template.InviteTitle ?? "").Replace("[Award Show]", artist).Replace("[Artist]", artist);
    public string InviteCategory => template.InviteCategory ?? "";

    /// <summary>All that can be answered now, in the order they came.</summary>
    public static List<InviteEntryViewModel> Pending() =>
    [
        .. from invite in Db.Query<Invites>("SELECT rowid AS rowid, * FROM Invites WHERE PlayerResponse IS NULL")
           let template = Catalogue.QueryFirstRecord<invitationevents>("SELECT * FROM invitationevents WHERE InviteType = ? ORDER BY RANDOM() LIMIT 1", invite.InviteType)
           where template is not null && answers.ContainsKey(template.InviteCategory ?? "")
           select new InviteEntryViewModel(invite.rowid, invite.String1 ?? "", template),
    ];

    public void Open() => answers[InviteCategory](this);
}
