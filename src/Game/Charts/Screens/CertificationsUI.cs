namespace KEL;

/// <summary>What the player's records have been awarded, a region at a time.</summary>
[PopupTemplate("Certifications", Layer = "Foremost")]
public sealed class CertificationsUI : SceneComponent
{
    public CertAdapter Certs { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Certs = new CertAdapter(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}

public sealed class CertAdapter : UiElement
{
    public CertAdapter(SceneObject screen) : base(nameof(CertAdapter), screen)
    {
        string[] regions = ["USA", "Latin America", "UK", "Europe", "Canada", "Japan", "Oceania"];
        var latest = Array.IndexOf(regions, Db.ExecuteScalar<string>("SELECT Location FROM Certs ORDER BY rowid DESC LIMIT 1"));
        CategorySlider = new UiDropDown(nameof(CategorySlider), this) { Options = regions, Selected = Math.Max(latest, 0) };
        CategorySlider.Changed.Add(_ => certUpdate());
        certUpdate();
    }

    /// <summary>The regions that award records; the latest award's comes first into sight.</summary>
    public UiDropDown CategorySlider { get; }

    /// <summary>What awards take in the region.</summary>
    public string Takes => Certificates.Explain(Regions.Code(CategorySlider.Caption)!);

    /// <summary>Each record with its latest award, the newest first. A track that became a single is one song.</summary>
    public IReadOnlyList<CertItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The highest of them, which stands before the others.</summary>
    public CertItemModel? Greatest { get; private set => Change(ref field, value); }

    /// <summary>What of the wall is seen: its place for the highest award only while there is one.</summary>
    public string Wall => Greatest is null ? "" : "award";

    public int CountSilver { get; private set => Change(ref field, value); }
    public int CountGold { get; private set => Change(ref field, value); }
    public int CountPlatinum { get; private set => Change(ref field, value); }
    public int CountDiamond { get; private set => Change(ref field, value); }

    public void certUpdate()
    {
        Data = [.. Db.Query<Certs>("SELECT * FROM Certs WHERE Location = ? ORDER BY rowid DESC", CategorySlider.Caption)
            .DistinctBy(award => (award.DiscTitle, award.DiscFormat.Replace("Track", "Single"))).Select(award => new CertItemModel(award))];
        Greatest = Data.MaxBy(award => Certificates.HeightOf(award.cert));
        Notify(nameof(Wall));
        Notify(nameof(Takes));
        (CountSilver, CountGold, CountPlatinum, CountDiamond) =
            (Count(Certificates.Silver), Count(Certificates.Gold), Count(Certificates.Platinum), Count(Certificates.Diamond));

        int Count(string level) => Data.Count(award => Certificates.LevelOf(award.cert) == level);
    }
}

public sealed class CertItemModel(Certs award)
{
    public string title => award.DiscTitle ?? "";
    public string format => award.DiscFormat;
    public string cert => award.Cert ?? "";
    public string Detail => $"{format} • Week {award.Week}, {GameCalendar.RealYear(award.Year)}";
    public string Act => GameManager.bandName;
}
