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
        Today = Item.DayInSight;
        var (week, year, day) = GameCalendar.DayOf(Today);
        WeekText.Text = $"Week: <color=#FFA500>{week}</color> {UIMaster.ConvertToDate(week, year, day)}";
        DayText.Text = UIMaster.DayOfWeek(day);
        ShowMeters();
        HomeScreen.instance?.GameView?.Follow(Today);
    }

    private void ShowHypeAndPrestige()
    {
        ArtistHype.Text = Trade is { } trade
            ? $"{trade} popularity: <color={Hype}>{LevelsManager.Percent(Regions.Codes.Max(code => Attributes.CareerPopularity(trade, code)), LevelsManager.NeededOfCareer)}</color>"
            : $"Artist Hype: <color={Hype}>{Attributes.GetArtistHype()}</color>";
        PublicPrestige.Text = $"<color={Prestige}>{Attributes.GetPublicPrestige()}</color>";
        IndustryPrestige.Text = $"<color={Industry}>{Attributes.GetIndustryPrestige()}</color>";
        PublicPrestige.Active = IndustryPrestige.Active = GameManagerAdvancedSettings.IsPrestigeHypeEnabled;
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
        var isSigned = Attributes.recordLabel != "";
        BandLabelHome.Text = $"{(isSigned ? Attributes.recordLabel : "Independent")} • {Attributes.genre}";
        LabelInfo.Active = isSigned;
        if (!isSigned)
            return;
        if (RecordDeal.Current().IsOwnLabel)
        {
            Show("Ownership:", "Self-Signed");
            return;
        }
        var contract = ContractManager.playerContract;
        switch (contract.ContractLength)
        {
            case DealLength.FixedTerm: Show("Weeks left on contract:", Weeks(contract.FixedTermLeft)); break;
            case DealLength.AlbumCycles when contract.CycleTimeLeft < 0: Show("Your album is late by:", Weeks(-contract.CycleTimeLeft)); break;
            case DealLength.AlbumCycles: Show("Next album cycle deadline:", Weeks(contract.CycleTimeLeft)); break;
            case DealLength.OptionPeriods when contract.AlbumsLeft < 1 && contract.EPs > 0: Show("EPs left on contract:", $"{Math.Max(contract.EPsLeft, 0)}"); break;
            case DealLength.OptionPeriods when contract.AlbumsLeft < 1 && contract.DeluxeAlbums > 0:
                Show("Deluxe Albums left on contract:", $"{Math.Max(contract.DeluxeAlbumsLeft, 0)}");
                break;
            case DealLength.OptionPeriods: Show("Albums left on contract:", $"{contract.AlbumsLeft}"); break;
        }

        static string Weeks(int count) => count == 1 ? "1 Week" : $"{count} Weeks";
    }

    private void Show(string info, string left) => (ContractInfo.Text, AlbumsLeft.Text) = (info, left);

    private void ShowCareer()
    {
        CareerStageText.Text = LevelsManager.StageOfCareer() + " <sprite=0 >";
        CareerTrendText.Text = CareerTrendManager.currentTrendName + " <sprite=0 color=#767E87>";
        CareerTrendText.Active = GameManagerAdvancedSettings.AreCareerTrendsEnabled;
        foreach (var card in opinionCanvas.Children)
            card.DestroyNow();
        foreach (var opinion in PublicOpinionsManager.opinions.Where(opinion => opinion.IsActive))
            _ = new OpinionCard(opinion, opinionCanvas);
        opinionCanvas.Active = opinionCanvas.Children.Count > 0 && GameManagerAdvancedSettings.ArePublicOpinionsEnabled;
    }
}
