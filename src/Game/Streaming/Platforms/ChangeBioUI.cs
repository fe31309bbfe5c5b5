/*
 * Edits the bio text kept for a platform in PlayerBios. SetPlatform, called after creation, loads
 * the stored text and remembers it in kept; saving writes the input to this platform or to all of
 * them, redraws an open platform page and leaves.
 */
namespace KEL;

/// <summary>What the player writes about the act, for one platform or for all.</summary>
[PopupTemplate("ChangeBio", Layer = "CreatePlaylist")]
public sealed class ChangeBioUI : SceneComponent
{
    /// <summary>
    /// The text as loaded, against which Close detects unsaved writing.
    /// </summary>
    private string platform = "", kept = "";

    public UiText BioLabel { get; private set; } = null!;
    public UiInput BioInputField { get; private set; } = null!;
    public UiToggle ApplyAllToggle { get; private set; } = null!;
    public UiButton SaveButton { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <param name="tag">As <see cref="MarketPlatform.Tag"/>.</param>
    public void SetPlatform(string tag)
    {
        platform = tag;
        BioLabel.Text = "Bio for " + tag;
        // Input and kept get the same value, so an untouched default of "My bio" does not count as
        // a change.
        BioInputField.Text = kept = Db.ExecuteScalar<string>("SELECT BioText FROM PlayerBios WHERE Platform = ?", tag) ?? "My bio";
    }

    protected override void Created()
    {
        BioLabel = new UiText(nameof(BioLabel), Object);
        BioInputField = new UiInput(nameof(BioInputField), Object) { IsFocused = true };
        ApplyAllToggle = new UiToggle(nameof(ApplyAllToggle), Object) { Text = "Use it on all platforms" };
        SaveButton = Object.AddButton(nameof(SaveButton), "Save", OnSaveButtonClicked);
        Close = Object.AddButton(nameof(Close), "Cancel", () => Shell.LeaveWriting(BioInputField.Text != kept, () => Shell.Leave(this)));
    }

    private void OnSaveButtonClicked()
    {
        // The toggle is read at saving time, and the same text then replaces the bio of every
        // market platform.
        foreach (var tag in ApplyAllToggle.IsOn ? Market.Platforms.Select(known => known.Tag) : [platform])
            SaveBio(tag);
        Scene.First<PlatformPage>()?.OnOpenProfile();
        Shell.Leave(this);
    }

    private void SaveBio(string tag)
    {
        // Counts rows and does not look at the text, so a row with an empty bio is updated and not
        // inserted a second time.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerBios WHERE Platform = ?", tag) < 1)
            Db.Execute("INSERT INTO PlayerBios (Platform, BioText) VALUES (?, ?)", tag, BioInputField.Text);
        else
            Db.Execute("UPDATE PlayerBios SET BioText = ? WHERE Platform = ?", BioInputField.Text, tag);
    }
}
