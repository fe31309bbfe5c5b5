/*
 * Lets the player rename the act in UIMaster.currentAI, which has to be set before the popup
 * opens: it fills the input and serves as the old name. Confirm checks the input and either
 * explains what is wrong, leaving the popup open, or calls Rename, which changes the stored names,
 * tells the open screens and closes.
 */
namespace KEL;

/// <summary>Gives another act a new name, wherever the career knows it.</summary>
[PopupTemplate("AINameChange", Layer = "Highest")]
public sealed class ChangeAIName : SceneComponent
{
    public UiInput NewName { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    protected override void Created()
    {
        NewName = new UiInput(nameof(NewName), Object) { Text = UIMaster.currentAI, MaxLength = 60 };
        Confirm = new UiButton(nameof(Confirm), Object) { Text = "Rename" };
        Confirm.Clicked.Add(ChangeNameConfirm);
        Cancel = new UiButton(nameof(Cancel), Object) { Text = "Cancel" };
        Cancel.Clicked.Add(Close);
    }

    private void ChangeNameConfirm()
    {
        var name = NewName.Text.AsName();
        if (name == "")
            UIMaster.ShowPopup("Name Blank", "The name field cannot be left blank.");
        else if (name == GameManager.bandName)
            UIMaster.ShowPopup("Your Band Name", "This is already your band name.");
        else if (IsTaken(name))
            UIMaster.ShowPopup("Duplicate Name", "There's already a band in the game with this name. Please choose another name.");
        else
            Rename(name);
    }

    /// <summary>
    /// The name counts as taken if a planned act, an existing band or a scouted band that is still
    /// available has it. ?1 stands twice in the query but is bound once.
    /// </summary>
    private static bool IsTaken(string name) => PlannedNpcLaunchProcessor.IsTaken(name) || Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM Bands WHERE name = ?1 UNION SELECT 1 FROM ScoutedBands WHERE BandName = ?1 AND IsAvailable = 1)
        """, name);

    private void Rename(string name)
    {
        // The stored names change first, then the screens that happen to be open; a closed one has
        // no instance and is passed over.
        ActNames.Change(UIMaster.currentAI, name);
        CollabPopup.instance?.Rename(UIMaster.currentAI, name);
        ZuvadaVazi.instance?.Rename(UIMaster.currentAI, name);
        EditVideo.instance?.Rename(UIMaster.currentAI, name);
        // Only now may the old name go, since each call above needs it to find what to rename.
        UIMaster.currentAI = name;
        Releases.ForgetRivalArtists();
        FeaturedArtistsModal.instance?.RetrieveData();
        UIMaster.ShowPopup("Name Changed", "The name was successfully changed.");
        Close();
    }

    private void Close() => Shell.Leave(this);
}
