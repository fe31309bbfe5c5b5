namespace KEL;

public interface IInterestCalculator<in TLabel, in TAct>
{
    float CalculateInterest(TLabel label, TAct act);
}

/// <summary>One thing that draws a label to an act: between 0 and its weight.</summary>
public abstract class BaseInterestCalculator(float calcWeight) : IInterestCalculator<RecordLabels, Act>
{
    protected float calcWeight { get; } = calcWeight;

    public abstract float CalculateInterest(RecordLabels label, Act act);
}

/// <summary>A big label looks at the whole world; a regional one loses an act that outgrows it.</summary>
public sealed class PopularityInterestCalculator(float calcWeight) : BaseInterestCalculator(calcWeight)
{
    public override float CalculateInterest(RecordLabels label, Act act)
    {
        var popularity = act.Popularity = label.Size is "International" or "Global"
            ? InterestManager.getWorldBasedPopularityForArtist(label)
            : InterestManager.getLocationBasedPopularityForArtist(label);
        return InterestAt(popularity, label);
    }

    internal float InterestAt(float popularity, RecordLabels label) => calcWeight * label.Size switch
    {
        "International" or "Global" => popularity < 45 ? 0.05f : (popularity - 45) / 55 * 0.95f + 0.05f,
        "National" => popularity < 40 ? 0.1f : (popularity - 40) / 60 * 0.9f + 0.1f,
        "Regional" when popularity > 45 => ((popularity - 45) / -75 + 0.9f) * 0.9f,
        "Regional" => popularity < 20 ? 0.1f : (popularity - 20) / 80 * 0.9f + 0.1f,
        _ => 0
    };
}

/// <summary>Gold, platinum and diamond records among the latest certifications.</summary>
public sealed class CertificationsInterestCalculator(float calcWeight) : BaseInterestCalculator(calcWeight)
{
    public override float CalculateInterest(RecordLabels label, Act act) => calcWeight * Db.ExecuteScalar<float>($"""
        SELECT AVG(CASE Cert WHEN '{Certificates.Gold}' THEN 1.0 WHEN '{Certificates.Platinum}' THEN 2.0 WHEN '{Certificates.Diamond}' THEN 3.0 ELSE 0.0 END) / 3
        FROM (SELECT Cert FROM Certs ORDER BY rowid DESC LIMIT 200)
        """);
}

/// <summary>Tours say nothing to a label yet.</summary>
public sealed class TourInterestCalculator(float calcWeight) : BaseInterestCalculator(calcWeight)
{
    public override float CalculateInterest(RecordLabels label, Act act) => 0;
}

/// <summary>How good the act's songs with guests from the label's roster are.</summary>
public sealed class CollaborationInterestCalculator(float calcWeight) : BaseInterestCalculator(calcWeight)
{
    public override float CalculateInterest(RecordLabels label, Act act) =>
        (act.Guests ??= Read(act.Name)).TryGetValue(label.Label ?? "", out var quality) ? calcWeight * quality : 0;

    /// <summary>By their guests' label, all at once: many labels look at the same songs.</summary>
    private static Dictionary<string, float> Read(string act) => Db.Query<GuestSongs>("""
        SELECT company AS Label, AVG(CASE WHEN RecordedQuality >= 85 THEN 3.0 WHEN RecordedQuality >= 70 THEN 2.0 WHEN RecordedQuality >= 50 THEN 1.0 ELSE 0.0 END) / 3 AS Quality
        FROM (SELECT DISTINCT s.SongID, s.RecordedQuality, b.company FROM (SELECT SongID, Feature1, Feature2, Feature3, RecordedQuality FROM Songs WHERE Band = ? ORDER BY SongID DESC LIMIT 200) s
            JOIN bands b ON b.name IN (s.Feature1, s.Feature2, s.Feature3) AND b.name <> '' WHERE b.company <> '')
        GROUP BY company
        """, act).ToDictionary(songs => songs.Label, songs => songs.Quality);

    private sealed class GuestSongs
    {
        public string Label { get; set; } = "";
        public float Quality { get; set; }
    }
}
