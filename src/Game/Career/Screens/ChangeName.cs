/*
 * Renames the member that BandScreen.currentMember points to. Created fills the fields from the
 * table, ChangeNameConfirm checks the input, and Rename writes it and refreshes the open screens.
 * The name serves as the key in the queries, so the order of the steps in Rename matters.
 */
namespace KEL;

/// <summary>Gives a band member another name.</summary>
[PopupTemplate("NameChange")]
public sealed class ChangeName : SceneComponent
{
    public UiInput FirstName { get; private set; } = null!;
    public UiInput LastName { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    /// <summary>What the player's new name doesn't change; empty for anybody else's.</summary>
    public string Stays { get; private set; } = "";

    public void ChangeNameConfirm()
    {
        var (first, last) = (FirstName.Text.AsName(), LastName.Text.AsName());
        var name = first + " " + last;
        // The first test that fails shows its message and leaves the popup open. The query leaves
        // out the member's present name, so confirming without a change isn't taken for a
        // duplicate.
        if (first == "")
            UIMaster.ShowPopup("Name Blank", "The first name field cannot be left blank.");
        else if (last == "")
            UIMaster.ShowPopup("Name Blank", "The last name field cannot be left blank.");
        else if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM bandmembers WHERE name = ? AND name <> ?)", name, BandScreen.currentMember) == 1)
            UIMaster.ShowPopup("Duplicate Name", "You already have a band member with the same name.");
        else
            Rename(first, last, name);
    }

    protected override void Created()
    {
        // If nobody is found, both fields start empty.
        var member = Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers WHERE name = ?", BandScreen.currentMember);
        Stays = member is { player: true } ? "This changes your own name, not the name of your act." : "";
        FirstName = new UiInput(nameof(FirstName), Object) { Text = member?.firstname ?? "", MaxLength = 30 };
        LastName = new UiInput(nameof(LastName), Object) { Text = member?.lastname ?? "", MaxLength = 30 };
        Confirm = new UiButton(nameof(Confirm), Object) { Text = "Rename" };
        Confirm.Clicked.Add(ChangeNameConfirm);
        Cancel = new UiButton(nameof(Cancel), Object) { Text = "Cancel" };
        Cancel.Clicked.Add(Close);
    }

    private void Rename(string first, string last, string name)
    {
        // Asked before the update, while the row can still be found by the old name.
        var isPlayer = Db.ExecuteScalar<bool>("SELECT player FROM bandmembers WHERE name = ?", BandScreen.currentMember);
        // Goes first for the same reason: its subquery looks for the old name, which the next
        // statement replaces.
        Db.Execute("UPDATE charmodels SET CharName = ? WHERE CharID = (SELECT CharID FROM bandmembers WHERE name = ?)", name, BandScreen.currentMember);
        // COALESCE keeps the earliest name: after A becomes B and then C, originalname is still A.
        Db.Execute("UPDATE bandmembers SET originalname = COALESCE(originalname, name), name = ?, firstname = ?, lastname = ? WHERE name = ?",
            name, first, last, BandScreen.currentMember);
        // Must follow the statements above, which search by the old name. From here on the new
        // name is the key.
        BandScreen.currentMember = name;
        // The player's name is also held in GameManager, which has to match the table before the
        // header is redrawn and the game saved.
        if (isPlayer)
            (GameManager.firstName, GameManager.lastName, GameManager.playerName) = (first, last, name);
        HomeScreen.instance?.Header.ShowNames();
        BandScreen.instance?.showMemberProfile(name);
        GameManager.SaveGame();
        Close();
    }

    private void Close() => Shell.Leave(this);
}
