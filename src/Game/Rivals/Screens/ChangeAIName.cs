namespace KEL;

/// <summary>Gives another act a new name, wherever the career knows it.</summary>
[PopupTemplate("AINameChange", Layer = "Highest")]
public sealed class ChangeAIName : SceneComponent
{
    private static readonly List<(string Table, string[] Columns)> places = [];
    private static readonly List<(string Table, string Column)> lists = [];

    public UiInput NewName { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    /// <summary>Columns of the career's database that hold an act's name; from <see cref="Feature.Join"/>.</summary>
    public static void AddPlaces(string table, params string[] columns) => places.Add((table, columns));

    /// <summary>A column that holds several names, each between commas.</summary>
    public static void AddList(string table, string column) => lists.Add((table, column));

    /// <summary>All that bears an act's name takes the new one.</summary>
    internal static void Rename(string from, string to) => Db.InTransaction(() =>
    {
        // By the first name others still know its face.
        Db.Execute("UPDATE bands SET originalname = name WHERE name = ? AND COALESCE(originalname, '') = ''", from);
        foreach (var (table, columns) in places)
        {
            foreach (var column in columns)
                Db.Execute($"UPDATE {table} SET {column} = ? WHERE {column} = ?", to, from);
        }

        foreach (var (table, column) in lists)
            Db.Execute($"UPDATE {table} SET {column} = REPLACE({column}, ?1, ?2) WHERE instr({column}, ?1) > 0", $",{from},", $",{to},");
    });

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
        else if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM Bands WHERE name = ?1 UNION SELECT 1 FROM ScoutedBands WHERE BandName = ?1)", name) == 1 || PlannedNpcLaunchProcessor.IsTaken(name))
            UIMaster.ShowPopup("Duplicate Name", "There's already a band in the game with this name. Please choose another name.");
        else
            Rename(name);
    }

    private void Rename(string name)
    {
        Rename(UIMaster.currentAI, name);
        CollabPopup.instance?.Forget(UIMaster.currentAI);
        UIMaster.currentAI = name;
        Releases.ForgetRivalArtists();
        FeaturedArtistsModal.instance?.RetrieveData();
        UIMaster.ShowPopup("Name Changed", "The name was successfully changed.");
        Close();
    }

    private void Close() => Shell.Leave(this);
}
