/*
 * Carries a career's values between the static fields that the running game works with and a Save
 * object that can be stored. While a career is active, StoreState calls createSaveState whenever
 * the database handle is saving, seals the result and writes it as a row; ApplyState goes the
 * other way and overwrites the fields from a Save. The two have to agree member by member, or a
 * value doesn't survive saving and loading. Compound objects travel as JSON text with the same
 * Json.Plain options both ways, and Parse turns an empty text into a fresh object.
 */
using System.Globalization;
using System.Text.Json;

namespace KEL;

/// <summary>What of a career lives in memory: gathered into a <see cref="Save"/>, and put back from one.</summary>
public partial class GameManager
{
    /// <summary>
    /// Filled from the save by ApplyState. createSaveState doesn't pass this field on: it works out
    /// the value anew from the current item.
    /// </summary>
    private static float sessionCost;

    /// <summary>
    /// Builds a new Save on each call and changes no field of the game; a member that isn't listed
    /// keeps its default from Save. Three values are worked out. The age is the number in GetAge's
    /// text, so "23" gives 23, while a text that is no whole number falls back to Attributes.age.
    /// The song traits are stored negated: enabled becomes advancedSettingsDisableSongTraits =
    /// false. The session cost is the item's ItemCost only while isGameLoading is set and the
    /// item's tag is "Recording"; in all other cases it is 0.
    /// </summary>
    public static Save createSaveState() => new()
    {
        bReal1 = bReal1,
        gameID = Attributes.gameID,
        uniqueBK = Attributes.uniqueBK,
        playerStats = JsonSerializer.Serialize(AchievementManager.playerStats, Json.Plain),
        playerContract = JsonSerializer.Serialize(ContractManager.playerContract, Json.Plain),
        opinionData = JsonSerializer.Serialize(PublicOpinionsManager.opinionData, Json.Plain),
        publicOpinions = PublicOpinionsManager.ToJson(),
        oData = oData,
        webstoreColor = HexColor.WriteWithAlpha(UIMaster.webColor),
        webstoreHasColor = UIMaster.webHasColor,
        VedizaDisplayName = Attributes.vedizaDisplayName,
        VedizaUsername = Attributes.vedizaUsername,
        VedizaBio = Attributes.vedizaBio,
        VedizaLocation = Attributes.vedizaLocation,
        VedizaWebsite = Attributes.vedizaWebsite,
        VedizaVerified = UIMaster.VedizaVerified,
        currentWebstoreLevel = currentWebstoreLevel,
        webstoreLevelsUnlocked = webstoreLevelsUnlocked,
        headerImageSpotify = headerImageSpotify,
        aboutImageSpotify = aboutImageSpotify,
        subscribers = Attributes.subscribers,
        PlayerName = playerName,
        firstName = firstName,
        lastName = lastName,
        genre = Attributes.genre,
        job = Attributes.job,
        gender = Attributes.gender,
        location = Attributes.location,
        Backstory = Attributes.backstory,
        memberCount = Attributes.memberCount,
        age = int.TryParse(Attributes.GetAge(), CultureInfo.InvariantCulture, out var age) ? age : Attributes.age,
        pFlagCount = Attributes.pFlagCount,
        LoopCount = loopCount,
        DaysToIncrease = daysToIncrease,
        isGameLoading = isGameLoading,
        Day = day,
        Week = week,
        Year = year,
        WeekTotal = weekTotal,
        BandName = bandName,
        promoTrigger = promoTrigger,
        promoid = promoid,
        TourTrigger = tourTrigger,
        PromoActive = promoActive,
        TourActive = tourActive,
        TourLoss = tourLoss,
        MaxHealth = Attributes.maxHealth,
        MaxCreativity = Attributes.maxCreativity,
        MaxHappiness = Attributes.maxHappiness,
        Health = Attributes.health,
        Creativity = Attributes.creativity,
        Happiness = Attributes.happiness,
        Talent = Attributes.talent,
        MaxTalent = Attributes.maxTalent,
        Money = Attributes.money,
        RecordLabel = Attributes.recordLabel,
        Royalties = Attributes.royalties,
        Advance = Attributes.advance,
        AlbumsLeft = Attributes.albumsLeft,
        LabelReputation = Attributes.labelReputation,
        KType = Attributes.kType,
        RecoupedAdvances = Attributes.recoupedAdvances,
        RecoupedAdvancesLeft = Attributes.recoupedAdvancesLeft,
        RecordLabelID = Attributes.recordLabelID,
        skillPoints = PointsPanel.pointsLeft,
        albumIncome = Finances.albumIncome,
        albumIncomeLY = Finances.albumIncomeLY,
        singleIncome = Finances.singleIncome,
        singleIncomeLY = Finances.singleIncomeLY,
        streamingIncome = Finances.streamingIncome,
        streamingIncomeLY = Finances.streamingIncomeLY,
        tourIncome = Finances.tourIncome,
        tourIncomeLY = Finances.tourIncomeLY,
        miscIncome = Finances.miscIncome,
        miscIncomeLY = Finances.miscIncomeLY,
        totalIncome = Finances.totalIncome,
        totalIncomeLY = Finances.totalIncomeLY,
        advanceIncome = Finances.advanceIncome,
        advanceIncomeLY = Finances.advanceIncomeLY,
        merchIncome = Finances.merchIncome,
        merchIncomeLY = Finances.merchIncomeLY,
        albumExpenses = Finances.albumExpenses,
        albumExpensesLY = Finances.albumExpensesLY,
        singleExpenses = Finances.singleExpenses,
        singleExpensesLY = Finances.singleExpensesLY,
        musicvideoExpenses = Finances.musicvideoExpenses,
        musicvideoExpensesLY = Finances.musicvideoExpensesLY,
        homeExpenses = Finances.homeExpenses,
        homeExpensesLY = Finances.homeExpensesLY,
        clothingExpenses = Finances.clothingExpenses,
        clothingExpensesLY = Finances.clothingExpensesLY,
        miscExpenses = Finances.miscExpenses,
        miscExpensesLY = Finances.miscExpensesLY,
        merchExpenses = Finances.merchExpenses,
        merchExpensesLY = Finances.merchExpensesLY,
        tourExpenses = Finances.tourExpenses,
        tourExpensesLY = Finances.tourExpensesLY,
        totalExpenses = Finances.totalExpenses,
        totalExpensesLY = Finances.totalExpensesLY,
        advancedSettingsClassicMode = GameManagerAdvancedSettings.ClassicModeEnabled,
        advancedSettingsCareerTrends = GameManagerAdvancedSettings.CareerTrendsEnabled,
        advancedSettingsPublicOpinions = GameManagerAdvancedSettings.PublicOpinionsEnabled,
        advancedSettingsPrestigeHype = GameManagerAdvancedSettings.PrestigeHypeEnabled,
        advancedSettingsChartUpdateFrequency = GameManagerAdvancedSettings.ChartUpdateFrequencyWeeks,
        advancedSettingsDisableSongTraits = !GameManagerAdvancedSettings.SongTraitsEnabled,
        advancedSettingsSongTraitsChangedWeek = GameManagerAdvancedSettings.SongTraitsChangedWeek,
        characterDisplayMode = CharacterDisplayMode,
        musicvideoIncome = Finances.musicvideoIncome,
        musicvideoIncomeLY = Finances.musicvideoIncomeLY,
        managerCutPercentage = Finances.managerCutPercentage,
        managerCutPercentageLY = Finances.managerCutPercentageLY,
        managerSalary = Finances.managerSalary,
        managerSalaryLY = Finances.managerSalaryLY,
        sessionCost = isGameLoading && _Item is { ItemTag: "Recording" } session ? session.ItemCost : 0,
    };

    /// <summary>
    /// Overwrites what is in memory without asking whether a career is running. It leaves
    /// isGameActive alone, and StoreState stores nothing until that is set, so a half-applied state
    /// isn't written as long as the flag is off.
    /// </summary>
    private static void ApplyState(Save save)
    {
        // The JSON texts are read before the plain fields are touched: a malformed one throws
        // here, while the day, the money and the names are still the old ones. The managers that
        // were assigned before the throw keep their new objects.
        AchievementManager.playerStats = Parse<PlayerStats>(save.playerStats);
        ContractManager.playerContract = Parse<PlayerContract>(save.playerContract);
        PublicOpinionsManager.opinionData = Parse<OpinionData>(save.opinionData);
        // The opinions go through their manager's own FromJson, the counterpart of the ToJson in
        // createSaveState, and not through Parse.
        PublicOpinionsManager.FromJson(save.publicOpinions);

        // From here on most lines mirror one in createSaveState. The fields of GameManager are
        // static, so they still hold whatever was there before; a line left out would let that
        // value stand in the loaded career.
        bReal1 = save.bReal1;
        Attributes.gameID = save.gameID;
        Attributes.uniqueBK = save.uniqueBK;
        oData = save.oData;
        Attributes.vedizaDisplayName = save.VedizaDisplayName;
        Attributes.vedizaUsername = save.VedizaUsername;
        Attributes.vedizaBio = save.VedizaBio;
        Attributes.vedizaLocation = save.VedizaLocation;
        Attributes.vedizaWebsite = save.VedizaWebsite;
        currentWebstoreLevel = save.currentWebstoreLevel;
        webstoreLevelsUnlocked = save.webstoreLevelsUnlocked;
        headerImageSpotify = save.headerImageSpotify;
        aboutImageSpotify = save.aboutImageSpotify;
        Attributes.subscribers = save.subscribers;
        playerName = save.PlayerName;
        firstName = save.firstName;
        lastName = save.lastName;
        Attributes.genre = save.genre;
        Attributes.job = save.job;
        Attributes.gender = save.gender;
        Attributes.location = save.location;
        Attributes.backstory = save.Backstory;
        Attributes.memberCount = save.memberCount;
        Attributes.pFlagCount = save.pFlagCount;
        loopCount = save.LoopCount;
        daysToIncrease = save.DaysToIncrease;
        // Part of the saved career and not merely a flag of the moment: createSaveState stores it,
        // and also looks at it to decide whether a recording session has a cost to store.
        isGameLoading = save.isGameLoading;
        day = save.Day;
        week = save.Week;
        year = save.Year;
        weekTotal = save.WeekTotal;
        bandName = save.BandName;
        promoTrigger = save.promoTrigger;
        promoid = save.promoid;
        tourTrigger = save.TourTrigger;
        promoActive = save.PromoActive;
        tourLoss = save.TourLoss;
        // Current values are taken as they were saved. Nothing here compares them with their
        // maxima, which are set only after the finances.
        Attributes.health = save.Health;
        Attributes.creativity = save.Creativity;
        Attributes.happiness = save.Happiness;
        Attributes.talent = save.Talent;
        // Unlike the other three maxima this one has no fallback: a saved 0 stays 0.
        Attributes.maxTalent = save.MaxTalent;
        Attributes.money = save.Money;
        Attributes.recordLabel = save.RecordLabel;
        Attributes.royalties = save.Royalties;
        Attributes.advance = save.Advance;
        Attributes.albumsLeft = save.AlbumsLeft;
        Attributes.labelReputation = save.LabelReputation;
        Attributes.kType = save.KType;
        Attributes.recoupedAdvances = save.RecoupedAdvances;
        Attributes.recoupedAdvancesLeft = save.RecoupedAdvancesLeft;
        Attributes.recordLabelID = save.RecordLabelID;
        Finances.albumIncome = save.albumIncome;
        Finances.albumIncomeLY = save.albumIncomeLY;
        Finances.singleIncome = save.singleIncome;
        Finances.singleIncomeLY = save.singleIncomeLY;
        Finances.streamingIncome = save.streamingIncome;
        Finances.streamingIncomeLY = save.streamingIncomeLY;
        Finances.tourIncome = save.tourIncome;
        Finances.tourIncomeLY = save.tourIncomeLY;
        Finances.miscIncome = save.miscIncome;
        Finances.miscIncomeLY = save.miscIncomeLY;
        // The totals are restored as they were stored and not added up from the rows, so a row
        // that is added to the finances doesn't change the total of a loaded career by itself.
        Finances.totalIncome = save.totalIncome;
        Finances.totalIncomeLY = save.totalIncomeLY;
        Finances.advanceIncome = save.advanceIncome;
        Finances.advanceIncomeLY = save.advanceIncomeLY;
        Finances.merchIncome = save.merchIncome;
        Finances.merchIncomeLY = save.merchIncomeLY;
        Finances.albumExpenses = save.albumExpenses;
        Finances.albumExpensesLY = save.albumExpensesLY;
        Finances.singleExpenses = save.singleExpenses;
        Finances.singleExpensesLY = save.singleExpensesLY;
        Finances.musicvideoExpenses = save.musicvideoExpenses;
        Finances.musicvideoExpensesLY = save.musicvideoExpensesLY;
        Finances.homeExpenses = save.homeExpenses;
        Finances.homeExpensesLY = save.homeExpensesLY;
        Finances.clothingExpenses = save.clothingExpenses;
        Finances.clothingExpensesLY = save.clothingExpensesLY;
        Finances.miscExpenses = save.miscExpenses;
        Finances.miscExpensesLY = save.miscExpensesLY;
        Finances.merchExpenses = save.merchExpenses;
        Finances.merchExpensesLY = save.merchExpensesLY;
        Finances.tourExpenses = save.tourExpenses;
        Finances.tourExpensesLY = save.tourExpensesLY;
        Finances.totalExpenses = save.totalExpenses;
        Finances.totalExpensesLY = save.totalExpensesLY;
        Finances.musicvideoIncome = save.musicvideoIncome;
        Finances.musicvideoIncomeLY = save.musicvideoIncomeLY;
        Finances.managerCutPercentage = save.managerCutPercentage;
        Finances.managerCutPercentageLY = save.managerCutPercentageLY;
        Finances.managerSalary = save.managerSalary;
        Finances.managerSalaryLY = save.managerSalaryLY;
        // The saved age is the number that GetAge showed, if it showed one. The maxima after it
        // are decided together by MaxHealth alone: 0, which is also Save's default, means that
        // none were stored, and all three become 100. So 0, 120, 120 gives 100, 100, 100, while
        // 80, 0, 90 is taken as it stands.
        Attributes.age = save.age;
        (Attributes.maxHealth, Attributes.maxCreativity, Attributes.maxHappiness) =
            save.MaxHealth == 0 ? (100, 100, 100) : (save.MaxHealth, save.MaxCreativity, save.MaxHappiness);

        sessionCost = save.sessionCost;
        lastKnownUserSave = save.LastKnownUserSave;
        // The saved TourActive is deliberately not read back here: even if it was true when the
        // career was stored, the flag is off after loading. The trigger and the loss of the tour
        // do come back, further up.
        tourActive = false;
        PointsPanel.pointsLeft = save.skillPoints;
        // A text that HexColor can't read as a colour gives null, and the shop then gets white,
        // with all three channels at 1. Whether a colour was chosen at all is kept apart, in
        // webHasColor.
        UIMaster.webColor = HexColor.Read(save.webstoreColor) ?? new Rgba(1, 1, 1);
        UIMaster.webHasColor = save.webstoreHasColor;
        UIMaster.VedizaVerified = save.VedizaVerified;
        // The advanced settings get the whole save, since their members aren't assigned one by one
        // here. Whoever adds such a setting has to store it in createSaveState and read it in
        // LoadSettingsFromSaveFile.
        GameManagerAdvancedSettings.LoadSettingsFromSaveFile(save);
        CharacterDisplayMode = save.characterDisplayMode;
        // Logged after the assignment, so it shows the mode that is now in force. The second value
        // is fixed text and says nothing about the save.
        Log.Info($"[GameManager] Loaded per-save character settings: displayMode={CharacterDisplayMode}, useDaririv=False");
        Log.Info("Band:" + bandName);
    }

    /// <summary>
    /// Returns an object for an empty text and for the JSON text "null", where Deserialize gives
    /// null: both end in new T(), which is why T needs a constructor without parameters. "{}" also
    /// gives an object with its defaults. Any other text has to be valid JSON for T; otherwise the
    /// JsonException goes on to the caller of ApplyState, since nothing here catches it.
    /// </summary>
    private static T Parse<T>(string json) where T : new() =>
        json == "" ? new T() : JsonSerializer.Deserialize<T>(json, Json.Plain) ?? new T();
}
