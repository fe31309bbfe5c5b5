/*
 * Writes the career's static state into the header's texts and decides which label buttons can be
 * used. Refresh goes through the parts in named phases; names are left to ShowNames, which the
 * home screen calls beside it, and ShowDate can also run alone. The order matters in one place:
 * UpdateKButton may overwrite the contract texts that ShowContract has just set. The text of
 * OfferButton also serves as state, from which its enabling and its target screen are derived.
 */
namespace KEL;

/// <summary>Fills the header from the career as it stands.</summary>
public sealed partial class HeaderBar
{
    /// <summary>
    /// Both the button's text and the value it is compared with, so the two can't drift apart.
    /// </summary>
    private const string NoOffers = "No Offers";

    public void Refresh()
    {
        using (UiRefreshLog.Phase("prestigeAndLayout")) ShowHypeAndPrestige();
        using (UiRefreshLog.Phase("resourceAndDateText")) ShowMetersAndDate();
        using (UiRefreshLog.Phase("labelContract")) ShowContract();
        using (UiRefreshLog.Phase("careerAndOpinions")) ShowCareer();
        using (UiRefreshLog.Phase("labelButtonsAndVisibility"))
        {
            // Has to follow ShowContract: for a label the player owns, it replaces the contract
            // lines with "Ownership: Self-Signed".
            UpdateKButton();
            CheckIfPlayerHasLabel();
        }
    }

    public void ShowNames()
    {
        BandNameHome.Text = GameManager.bandName;
        FullNameText.Text = GameManager.firstName + " " + GameManager.lastName;
    }

    public void ShowDate()
    {
        WeekText.Text = $"Week: <color=#FFA500>{GameManager.week}</color> {UIMaster.ConvertToDate(GameManager.week, GameManager.year, GameManager.day)}";
        DayText.Text = UIMaster.DayOfWeek(GameManager.day);
        // Made from the same week, year and day as the texts above, so all three agree.
        Today = UIMaster.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day);
    }

    private void ShowHypeAndPrestige()
    {
        ArtistHype.Text = $"Artist Hype: <color=#FF6A00>{Attributes.GetArtistHype()}</color>";
        PublicPrestige.Text = $"<color=#FF4DD2>{Attributes.GetPublicPrestige()}</color>";
        IndustryPrestige.Text = $"<color=#4169E1>{Attributes.GetIndustryPrestige()}</color>";
        // Switches only the panel; the texts above are filled even while it is hidden.
        NewStatPanel.Active = GameManagerAdvancedSettings.IsPrestigeHypeEnabled;
    }

    private void ShowMetersAndDate()
    {
        MoneyText.Text = UIMaster.Dollars(Attributes.money);
        HealthText.Show(Attributes.health, Attributes.maxHealth);
        CreativityText.Show(Attributes.creativity, Attributes.maxCreativity);
        HappinessText.Show(Attributes.happiness, Attributes.maxHappiness);
        AgeYearsOldText.Text = Attributes.GetAge() + " Years Old";
        ShowDate();
    }

    private void ShowContract()
    {
        // An empty name, not null, means that the player has no label.
        var isSigned = Attributes.recordLabel != "";
        BandLabelHome.Text = $"{(isSigned ? Attributes.recordLabel : "Independent")} • {Attributes.genre}";
        LabelInfo.Active = isSigned;
        if (!isSigned) return;
        var contract = ContractManager.playerContract;
        // A contract length that isn't listed leaves both texts as they were.
        switch (contract.ContractLength)
        {
            case "Fixed Term": Show("Weeks left on contract:", Weeks(contract.FixedTermLeft)); break;
            case "Album Cycles": Show("Next album cycle deadline:", Weeks(contract.CycleTimeLeft)); break;
            // The order of these cases counts: albums come first, then EPs, then deluxe albums.
            // With AlbumsLeft 0, EPs 2 and EPsLeft 1 it shows one EP left; with no EPs or deluxe
            // albums either, the last case shows 0 albums.
            case "Option Periods" when contract.AlbumsLeft < 1 && contract.EPs > 0: Show("EPs left on contract:", $"{contract.EPsLeft}"); break;
            case "Option Periods" when contract.AlbumsLeft < 1 && contract.DeluxeAlbums > 0: Show("Deluxe Albums left on contract:", $"{contract.DeluxeAlbumsLeft}"); break;
            case "Option Periods": Show("Albums left on contract:", $"{contract.AlbumsLeft}"); break;
        }

        static string Weeks(int count) => count == 1 ? "1 Week" : $"{count} Weeks";
    }

    private void Show(string info, string left) => (ContractInfo.Text, AlbumsLeft.Text) = (info, left);

    private void ShowCareer()
    {
        CareerStageText.Text = LevelsManager.GetLevelString() + " <sprite=0 >";
        CareerTrendText.Text = CareerTrendManager.currentTrendName + " <sprite=0 color=#767E87>";
        CareerTrendText.Active = GameManagerAdvancedSettings.AreCareerTrendsEnabled;
        // The cards are made anew each time, so the old ones have to go first or they would show
        // twice.
        foreach (var card in opinionCanvas.Children) card.DestroyNow();
        foreach (var opinion in PublicOpinionsManager.opinions.Where(opinion => opinion.IsActive)) _ = new OpinionCard(opinion, opinionCanvas);
        // Counted after the loop, so the canvas disappears when no opinion is active, whatever the
        // setting says.
        opinionCanvas.Active = opinionCanvas.Children.Count > 0 && GameManagerAdvancedSettings.ArePublicOpinionsEnabled;
    }

    /// <summary>Offers of record companies, or the hub of the one that the player is signed to.</summary>
    private void UpdateKButton()
    {
        Log.Info("UpdateKButton");
        var isOwn = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels WHERE isPlayerOwned = true AND Name = ?", Attributes.recordLabel) > 0;
        if (isOwn) Show("Ownership:", "Self-Signed");
        // Unsigned with active offers gives "View Offers"; unsigned without any, or signed to an
        // own label, gives "No Offers"; any other label gives "Label Hub".
        if (Attributes.recordLabel == "" && Db.ExecuteScalar<int>("SELECT Count(*) as tCount FROM contractoffers WHERE isActive = true") > 0)
            OfferButton.Text = "View Offers";
        else OfferButton.Text = Attributes.recordLabel == "" || isOwn ? NoOffers : "Label Hub";
        OfferDetail.Text = Attributes.recordLabel == "" ? "Record companies want you" : "What your company expects of you";
        // Needs the final text, because OfferScreen chooses its screen by it.
        OfferButton.Enabled = OfferButton.Text != NoOffers && !LaterAttribute.Marks(OfferScreen);
    }

    /// <summary>
    /// Worked out at each use, so a click follows the text the button shows then.
    /// </summary>
    private Action OfferScreen => OfferButton.Text == "Label Hub" ? UIMaster.ShowLabelHub : UIMaster.ShowContractOffers;

    private void OnKButtonClick()
    {
        // The days stop before the screen opens, as with the entries of HomeEntry.
        UIMaster.PauseGame();
        OfferScreen();
    }

    private void CheckIfPlayerHasLabel()
    {
        var isIdle = GameManager.currentState != GameManager.State.Loading;
        var hasLabel = Attributes.PlayerOwnsRecordLabel();
        // At most one of the two buttons is shown, and neither while a turn runs.
        CreateLabelButton.Active = isIdle && !hasLabel && !LaterAttribute.Marks(XamlManager.NavigateToCreateLabel);
        ManageLabelButton.Active = isIdle && hasLabel && !LaterAttribute.Marks(XamlManager.NavigateToLabelHub);
    }
}
