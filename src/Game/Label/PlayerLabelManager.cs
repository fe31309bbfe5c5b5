namespace KEL;

/// <summary>
/// The player's own label: the row of <c>recordlabels</c> that is theirs, kept in memory between changes. Steps pass their
/// failures on; what a button calls runs them in <see cref="DoWhole"/>.
/// </summary>
public sealed partial class PlayerLabelManager
{
    private const string DefaultLogo = "default_logo";

    private LabelData? _currentLabel;

    private PlayerLabelManager() { }

    public static PlayerLabelManager Instance { get; } = new();

    static PlayerLabelManager() => GameManager.OnLeaveCareer(Instance.ResetLabelData);

    public bool enableDebugLogs { get; set; } = true;

    public static event Action<LabelData>? OnLabelDataChanged;

    /// <summary>The label of the career that has just been opened.</summary>
    public void Initialize()
    {
        _currentLabel = GetCurrentLabelFromDatabase();
        if (_currentLabel is not null)
            DebugLog("Loaded existing label: " + _currentLabel.Name);
    }

    public LabelData? GetCurrentLabel() => _currentLabel ??= GetCurrentLabelFromDatabase();

    /// <summary>Reads the label again. What was known stays when the career has none.</summary>
    public void RefreshLabelData(bool notify)
    {
        if (GetCurrentLabelFromDatabase() is not { } label)
            return;
        _currentLabel = label;
        if (notify)
            OnLabelDataChanged?.Invoke(label);
    }

    public LabelData? GetFreshCurrentLabel(bool notify)
    {
        RefreshLabelData(notify);
        return _currentLabel;
    }

    public LabelData? GetCurrentLabelFromDatabase()
    {
        var row = Db.QueryFirstRecord<RecordLabel_Player>("""
            SELECT Recid, Name, PlayerGenres, Location, Finances, LabelXP, LabelLevel, LabelReputation FROM recordlabels WHERE isPlayerOwned = 1 LIMIT 1
            """);
        return row is null ? null : new LabelData
        {
            Id = row.Recid.ToString(),
            Name = row.Name,
            Genres = ParseGenresFromString(row.PlayerGenres),
            HeadquartersLocation = Regions.Code(row.Location) is null ? "Local" : row.Location,
            LogoId = DatabaseSetting.Read("LabelLogo") ?? DefaultLogo,
            Level = row.LabelLevel,
            XP = row.LabelXP,
            Balance = row.Finances,
            Reputation = row.LabelReputation,
            FoundedDate = DateTime.Now,
            MaxArtistSlots = CalculateMaxArtistSlots(row.LabelLevel),
            UnlockedFeatures = GetUnlockedFeaturesForLevel(row.LabelLevel)
        };
    }

    /// <returns>0 when the player has no label.</returns>
    public int GetCurrentLabelId() => Db.ExecuteScalar<int>("SELECT Recid FROM recordlabels WHERE isPlayerOwned = 1 LIMIT 1");

    /// <summary>Forgets what is kept in memory; the career's rows stay.</summary>
    public void ResetLabelData()
    {
        _currentLabel = null;
        _signedArtists = [];
        _transactionHistory.Clear();
    }

    public List<string> ParseGenresFromString(string? genres) => string.IsNullOrEmpty(genres)
        ? ["Pop", "Rock"]
        : [.. genres.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)];

    public void DebugLog(string message)
    {
        if (enableDebugLogs)
            Log.Info("[PlayerLabelManager] " + message);
    }

    /// <summary>All of it or nothing, for what a button calls: a failure undoes what was written, and is logged.</summary>
    /// <returns>Whether it was done.</returns>
    public bool DoWhole(string what, Action work)
    {
        try
        {
            Db.InTransaction(work);
            return true;
        }
        catch (Exception failure) when (!Db.IsInTransaction)
        {
            Log.Fault($"[PlayerLabelManager] {what} failed", failure);
            return false;
        }
    }
}
