/*
 * Writes the career's current values into the header's elements. Refresh runs all the steps, each
 * through UiRefreshLog.Phase under its own name, while ShowMoney, ShowMeters and ShowDate can also
 * be called alone when only those figures have moved. The contract lines come from ReadDeal, which
 * the header's Deal property uses too, so both show the same wording.
 */
namespace KEL;

/// <summary>Fills the header from the career as it stands.</summary>
public sealed partial class HeaderBar
{
    private const string Hype = "#FF6A00", Prestige = "#FF4DD2", Industry = "#4169E1";

    public void Refresh()
    {
        UiRefreshLog.Phase("prestigeAndLayout", ShowHypeAndPrestige);
        UiRefreshLog.Phase("resourceAndDateText", ShowMetersAndDate);
        UiRefreshLog.Phase("labelContract", ShowContract);
        UiRefreshLog.Phase("careerAndOpinions", ShowCareer);
        UiRefreshLog.Phase("buttons", () =>
        {
            // The row is active only if HomeEntry.Refresh returns true for it.
            Buttons.Active = HomeEntry.Refresh(Buttons);
            WatchAdForRewardButton.Refresh();
        });
    }

    public void ShowNames()
    {
        BandNameHome.Text = GameManager.bandName;
        FullNameText.Text = GameManager.firstName + " " + GameManager.lastName;
    }

    public void ShowDate()
    {
        // Week, weekday and the light in GameView all derive from this one day, so they can't
        // disagree.
        Today = Item.DayInSight;
        var (week, year, day) = GameCalendar.DayOf(Today);
        WeekText.Text = $"Week: <color=#FFA500>{week}</color> {UIMaster.ConvertToDate(week, year, day)}";
        DayText.Text = UIMaster.DayOfWeek(day);
        ShowMeters();
        HomeScreen.instance?.GameView?.Follow(Today);
    }

    private void ShowHypeAndPrestige()
    {
        // Off stage, the figure is the popularity in that trade, taken from the region where it is
        // highest.
        ArtistHype.Text = Trade is { } trade
            ? $"{trade} popularity: <color={Hype}>{LevelsManager.Percent(Regions.Codes.Max(code => Attributes.CareerPopularity(trade, code)), LevelsManager.NeededOfCareer)}</color>"
            : $"Artist Hype: <color={Hype}>{Attributes.GetArtistHype()}</color>";
        PublicPrestige.Text = $"<color={Prestige}>{Attributes.GetPublicPrestige()}</color>";
        IndustryPrestige.Text = $"<color={Industry}>{Attributes.GetIndustryPrestige()}</color>";
        PublicPrestige.Active = IndustryPrestige.Active = GameManagerAdvancedSettings.IsPrestigeHypeEnabled;
        // The panel also holds the trade's popularity, so it stays for those off stage even when
        // the setting hides both prestige figures.
        NewStatPanel.Active = GameManagerAdvancedSettings.IsPrestigeHypeEnabled || Trade is not null;
    }

    internal void ShowMoney() => MoneyText.Text = UIMaster.Dollars(Attributes.money);

    /// <summary>Also while days pass: who writes sees the ideas go.</summary>
    internal void ShowMeters()
    {
        HealthText.Show(Attributes.health, Attributes.maxHealth);
        CreativityText.Show(Attributes.creativity, Attributes.maxCreativity);
        HappinessText.Show(Attributes.happiness, Attributes.maxHappiness);
    }

    private void ShowMetersAndDate()
    {
        ShowMoney();
        ShowMeters();
        AgeYearsOldText.Text = Attributes.GetAge() + " Years Old";
        ShowDate();
    }

    private void ShowContract()
    {
        BandLabelHome.Text = $"{(Attributes.recordLabel != "" ? Attributes.recordLabel : "Independent")} • {Attributes.genre}";
        LabelInfo.Active = Attributes.recordLabel != "";
        (ContractInfo.Text, AlbumsLeft.Text) = ReadDeal();
    }

    /// <summary>
    /// An empty Info means that there is nothing to show, and Deal then becomes empty as well. The
    /// label is checked before the contract is read, since without a label or with one's own its
    /// terms don't matter here.
    /// </summary>
    private static (string Info, string Left) ReadDeal()
    {
        if (Attributes.recordLabel == "")
            return ("", "");
        if (RecordDeal.Current().IsOwnLabel)
            return ("Ownership:", "Self-Signed");
        var contract = ContractManager.playerContract;
        // The order of the arms matters. A CycleTimeLeft of -3 must meet the late arm first and
        // shows "3 Weeks", while 0 is still a deadline. With option periods, albums are shown
        // until none are left, then EPs if the deal has them, then deluxe albums.
        return contract.ContractLength switch
        {
            DealLength.FixedTerm => ("Weeks left on contract:", Weeks(contract.FixedTermLeft)),
            DealLength.AlbumCycles when contract.CycleTimeLeft < 0 => ("Your album is late by:", Weeks(-contract.CycleTimeLeft)),
            DealLength.AlbumCycles => ("Next album cycle deadline:", Weeks(contract.CycleTimeLeft)),
            DealLength.OptionPeriods when contract.AlbumsLeft < 1 && contract.EPs > 0 => ("EPs left on contract:", $"{Math.Max(contract.EPsLeft, 0)}"),
            DealLength.OptionPeriods when contract.AlbumsLeft < 1 && contract.DeluxeAlbums > 0 =>
                ("Deluxe Albums left on contract:", $"{Math.Max(contract.DeluxeAlbumsLeft, 0)}"),
            DealLength.OptionPeriods => ("Albums left on contract:", $"{contract.AlbumsLeft}"),
            _ => ("", "")
        };

        static string Weeks(int count) => count == 1 ? "1 Week" : $"{count} Weeks";
    }

    private void ShowCareer()
    {
        CareerStageText.Text = LevelsManager.StageOfCareer() + " <sprite=0 >";
        CareerTrendText.Text = CareerTrendManager.currentTrendName + " <sprite=0 color=#767E87>";
        CareerTrendText.Active = GameManagerAdvancedSettings.AreCareerTrendsEnabled;
        // The old cards go first, or each refresh would add another set beside them.
        foreach (var card in opinionCanvas.Children)
            card.DestroyNow();
        // Passing the canvas as parent is what attaches the card, so the new object needs no
        // variable.
        foreach (var opinion in PublicOpinionsManager.opinions.Where(opinion => opinion.IsActive))
            _ = new OpinionCard(opinion, opinionCanvas);
        // Has to follow the loop, because it counts the cards just made.
        opinionCanvas.Active = opinionCanvas.Children.Count > 0 && GameManagerAdvancedSettings.ArePublicOpinionsEnabled;
    }
}
