/*
 * Drives the store popup, which shows one of three panels: sign-up, home with the shelf, or a
 * single release. Created builds them and picks sign-up or home by GameManager.hasVorirOvavo.
 * Joining writes a setting to the database and moves on to home, where StoreShelf queries the
 * released discs and wraps each in a StoreRelease for display. ShowOnly does the switching, and
 * CloseScreen looks at the active panel to decide between a step back and hiding the popup.
 */
namespace KEL;

/// <summary>The digital store. Records are sold once the player has joined it; before that they only stream.</summary>
[PopupTemplate("VorirOvavo")]
public sealed partial class VorirOvavoUI : SceneComponent
{
    /// <summary>
    /// The first store keeps the place for as long as the getter still returns it.
    /// </summary>
    public static VorirOvavoUI? instance { get => field.OrNone(); private set; }

    /// <summary>Of the three panels one is active.</summary>
    public UiElement SignupPanel { get; private set; } = null!;

    public UiElement HomePanel { get; private set; } = null!;
    public UiElement ExpandedViewReleases { get; private set; } = null!;
    public UiButton JoinNow { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public UiText ProfileName { get; private set; } = null!;

    /// <summary>The player's records that are out.</summary>
    public StoreShelf Releases { get; private set; } = null!;

    public DelegateCommand<StoreRelease> OpenRelease => new(release => ShowRelease(release.Disc.DiscID));

    /// <summary>Opens the page of a release if the player has joined.</summary>
    public void OpenAt(int discId)
    {
        // With 0, or before joining, the panel that is already in front stays there.
        if (discId > 0 && GameManager.hasVorirOvavo()) ShowRelease(discId);
    }

    public void OnJoinNow()
    {
        if (GameManager.hasVorirOvavo())
        {
            UIMaster.ShowPopupNoPause("Already Joined", "You have already joined Ridar Tunes.");
            return;
        }
        // Adds the row only where it is missing, since the UPDATE below changes nothing without
        // one; together they leave the value at 1 whether or not the row was there.
        Career.Execute("INSERT INTO DatabaseSettings (SettingName, SettingValue) SELECT 'hasDigitalSalesUnlocked', 0 WHERE NOT EXISTS (SELECT 1 FROM DatabaseSettings WHERE SettingName = 'hasDigitalSalesUnlocked')");
        Career.Execute("UPDATE DatabaseSettings SET SettingValue = ? WHERE SettingName = ?", 1, "hasDigitalSalesUnlocked");
        ShowHomePanel();
    }

    public void ShowSignupPanel() => ShowOnly(SignupPanel);

    public void ShowHomePanel()
    {
        // Read on each visit, so the shelf shows what has changed in the save since the last one.
        Releases.Load();
        ShowOnly(HomePanel);
    }

    /// <summary>From a release back to the shelf, from there out of the store.</summary>
    public void CloseScreen()
    {
        if (ExpandedViewReleases.Active) ShowHomePanel();
        else Object.Get<UiPopup>()?.Hide();
    }

    protected override void Created()
    {
        instance ??= this;
        SignupPanel = new UiElement(nameof(SignupPanel), Object);
        HomePanel = new UiElement(nameof(HomePanel), Object);
        ExpandedViewReleases = new UiElement(nameof(ExpandedViewReleases), Object);
        ProfileName = new UiText(nameof(ProfileName), HomePanel) { Text = GameManager.bandName };
        Releases = new StoreShelf(HomePanel);
        JoinNow = AddButton(nameof(JoinNow), "Join now", SignupPanel, OnJoinNow);
        Close = AddButton(nameof(Close), "", Object, CloseScreen);
        AddReleasePage();
        AddPriceDialog();
        // Comes last, because ShowOnly touches all three panels and ShowHomePanel loads the shelf.
        if (GameManager.hasVorirOvavo()) ShowHomePanel();
        else ShowSignupPanel();
    }

    private void ShowOnly(UiElement shown)
    {
        foreach (var panel in (UiElement[])[SignupPanel, HomePanel, ExpandedViewReleases]) panel.Active = panel == shown;
    }

    private static UiButton AddButton(string name, string text, SceneObject parent, Action click)
    {
        var button = new UiButton(name, parent) { Text = text };
        button.Clicked.Add(click);
        return button;
    }
}

public sealed class StoreShelf(SceneObject home) : UiElement("Releases", home)
{
    public IReadOnlyList<StoreRelease> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>
    /// Highest WkRelease first; among equal ones the higher DiscID leads. No match gives an empty
    /// list.
    /// </summary>
    public void Load() => Data = [.. GameManager.PlayerDataService.Query<Discs>("""
        SELECT DiscID, Title, Artist, Genre, DiscFormat, yearRelease, DigitalPrice FROM Discs WHERE Player = true AND Released = true AND Artist = ? ORDER BY WkRelease DESC, DiscID DESC
        """, GameManager.bandName).Select(disc => new StoreRelease(disc))];
}

public sealed record StoreRelease(Discs Disc)
{
    /// <summary>
    /// Worked out on each read, while Year is fixed when the record is made.
    /// </summary>
    public string Price => VorirOvavoUI.PriceText(VorirOvavoUI.PriceOf(Disc));
    public int Year { get; } = UIMaster.ConvertGameYearToRealYear(Disc.yearRelease);
    public string Detail => $"{Disc.DiscFormat} • {Year}";
}
