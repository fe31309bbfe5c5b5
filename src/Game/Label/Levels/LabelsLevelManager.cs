namespace KEL;

/// <summary>The own label's ladder: what it takes to climb, checked once a week. Its state lives in the career's counters, so that it is saved with them.</summary>
public sealed partial class LabelsLevelManager
{
    private LabelsLevelManager() { }

    public static LabelsLevelManager instance { get; } = new();

    private static LabelsLevelManagerData Data => AchievementManager.playerStats.LabelsLevelManagerData;

    public LabelLevel CurrentLevel { get => Data.currentLevel; set => Data.currentLevel = value; }
    public int LevelValue { get => Data.levelValue; set => Data.levelValue = value; }
    public int Reputation { get => Data.reputation; set => Data.reputation = value; }

    /// <summary>Weeks since the last change in which the label had its level's reputation; not necessarily in a row.</summary>
    public int Weeks { get => Data.weeks; set => Data.weeks = value; }

    private static LabelData? Label => LabelManagerHelper.CurrentLabelFromDatabase;

    /// <summary>The label's row names the level, whatever the counters of an older save say.</summary>
    public void LoadLevelFromDatabase()
    {
        if (Label is not { } label)
            return;
        if (label.Level >= 1)
            CurrentLevel = (LabelLevel)label.Level;
        LevelCheck();
    }

    public void LevelCheck() => LevelValue = (int)CurrentLevel;

    /// <summary>How well the label is known where it sells: at home, or in the whole world once it has outgrown its country. From 0 to 100.</summary>
    public double ReturnReputation()
    {
        var manager = PlayerLabelManager.Instance;
        manager.CheckLabelPopValues();
        if (RecordLabel_Player.Own is not { } label)
            return 0;
        var isAtHome = manager.GetCurrentLabelSize() switch
        {
            LabelSize.Regional => true,
            LabelSize.National => CurrentLevel < LabelLevel.Trendsetter,
            _ => false
        };
        return isAtHome ? GetRegionalPopulation(label, label.Location) : Regions.Codes.Average(code => GetRegionalPopulation(label, code));
    }

    public static double GetRegionalPopulation(RecordLabel_Player labelData, string region) => region switch
    {
        "USA" or "North America" => labelData.PopUSA,
        "UK" or "United Kingdom" => labelData.PopUK,
        "EU" or "Europe" => labelData.PopEU,
        "CA" or "Canada" => labelData.PopCA,
        "AF" or "Africa" => labelData.PopAF,
        "JP" or "Japan" => labelData.PopJP,
        "SK" or "South Korea" => labelData.PopSK,
        "OC" or "Oceania" => labelData.PopOC,
        _ => labelData.PopLocal
    };

    /// <summary>Counts the week when the label had its level's reputation in it.</summary>
    public void ReputationCheck()
    {
        Reputation = (int)ReturnReputation();
        if (Rung.Of(CurrentLevel) is { Reputation: > 0 } rung && Reputation >= rung.Reputation)
            Weeks++;
        Db.Execute("UPDATE recordlabels SET LabelReputation = ? WHERE isPlayerOwned = 1", Reputation);
    }

    /// <summary>One level up, when everything for it is there.</summary>
    public bool UpdateLevel(out int previousLevelNumber, out int currentLevelNumber, out string currentLevelName)
    {
        previousLevelNumber = currentLevelNumber = LevelValue;
        currentLevelName = GetLevelString() ?? "";
        Reputation = (int)ReturnReputation();
        var isPromoted = Label is { } label && Rung.Of(CurrentLevel) is { Reputation: > 0 } rung
            && label.XP >= rung.XP && Reputation >= rung.Reputation && Weeks >= rung.Weeks && rung.Goals.All(goal => goal.IsMet?.Invoke() != false);
        if (isPromoted)
            CurrentLevel++;
        LevelCheck();
        if (isPromoted)
        {
            Weeks = 0;
            (currentLevelNumber, currentLevelName) = (LevelValue, GetLevelString()!);
            Db.Execute("UPDATE recordlabels SET LabelLevel = ? WHERE isPlayerOwned = 1", LevelValue);
            var gain = GainOf(LevelValue);
            InboxManager.Instance.AddLabelMilestoneMessage(currentLevelName, $"{Description} {gain}");
            TurnNews.TellLine("building",
                $"{Label?.Name} has reached a new level: {currentLevelName}. {(OpenedAt(LevelValue) == "" ? Description + " " : "")}{gain}", NewsWeight.Great);
        }
        // Reputation alone may have made the label larger.
        var manager = PlayerLabelManager.Instance;
        manager.WriteSize();
        if (isPromoted)
            Db.WhenKept(() => manager.RefreshLabelData(notify: true));
        return isPromoted;
    }

    public bool SignFirstArtist() => SignMultipleArtists(1);

    public bool SignMultipleArtists(int requiredCount) =>
        Label is { } label && Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bands WHERE company = ?", label.Name) >= requiredCount;

    public bool ReleaseFirstSingle() => Data.hasReleasedFirstSingle;
    public bool ReleaseFirstAlbum() => Data.hasReleasedFirstAlbum
        || Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM AllDiscs WHERE Player = 1 AND DiscFormat = 'Album' AND Released = 1 AND RecordCompanyId = ?)",
            LabelManagerHelper.CurrentLabelId) == 1;
}
