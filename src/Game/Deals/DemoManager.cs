namespace KEL;

/// <summary>A demo is how a newcomer gets a deal: up to four songs, sent to any number of labels. Each of them answers.</summary>
public static class DemoManager
{
    public const int MostSongs = 4;

    /// <summary>How much of a recording is the band's there; the rest is the studio's.</summary>
    internal const float BandShare = 0.5f;

    /// <summary>Songs that a demo takes, as a condition: written, on no record and on no demo yet.</summary>
    internal const string Takes =
        "COALESCE(Album, 0) = 0 AND COALESCE(EP, 0) = 0 AND COALESCE(Single, 0) = 0 AND COALESCE(Released, 0) = 0 AND COALESCE(Recorded, 0) = 0 AND COALESCE(isRecordedDemo, 0) = 0";

    /// <summary>A label hasn't heard one to its end yet.</summary>
    internal static bool AwaitsAnswer => Listeners.Count > 0;

    /// <summary>The labels that are hearing a demo now.</summary>
    internal static List<string> Listeners => Db.Query<string>("""
        SELECT Name FROM recordlabels
        WHERE RecordCompanyId IN (SELECT LabelID FROM demosubmissions WHERE SubmissionStatus = 'Pending' AND DecisionTime > 0) ORDER BY Name COLLATE Alphabet
        """);

    internal static string WhoListens()
    {
        var labels = Listeners;
        return $"{Names(labels)} [is|are] listening".WithVerbs(labels.Count > 1);
    }

    /// <summary>Stores a demo; one that never got into the studio makes room for it.</summary>
    public static int Create(string title, IReadOnlyList<SongListViewItem> songs) => Db.InTransaction(() =>
    {
        ForgetAbandoned();
        // The commonest genre; among equals the one that comes first.
        var genre = songs.GroupBy(song => song.Genre).MaxBy(group => group.Count())!.Key;
        Db.Execute("INSERT INTO demo (DemoTitle, Genre, NumberOfSongs) VALUES (?, ?, ?)", title, genre, songs.Count);
        var id = (int)Db.getLastInsertRowId();
        foreach (var song in songs)
            Db.Execute("INSERT INTO demosongs (DemoID, SongID) VALUES (?, ?)", id, song.rowid);
        return id;
    });

    public static void ForgetAbandoned() => Db.Execute("""
        DELETE FROM demosongs WHERE DemoID IN (SELECT DemoID FROM demo WHERE DemoQuality IS NULL);
        DELETE FROM demo WHERE DemoQuality IS NULL
        """);

    /// <summary>The newest demo comes out of the studio.</summary>
    /// <param name="studio">What the studio is worth, 0 to 100.</param>
    public static void GetDemoQuality(float studio)
    {
        if (Newest() is not { } demo)
        {
            Log.Warn("GetDemoQuality: No demo record found.");
            return;
        }
        var songs = Db.Query<Songs>(
            "SELECT Songs.SongID, Genre, Recorded, RecordedQuality, WrittenQuality FROM demosongs JOIN Songs USING (SongID) WHERE DemoID = ? ORDER BY RecID",
            demo.DemoID);
        if (songs.Count == 0)
        {
            Log.Warn("GetDemoQuality: No songs found for demo.");
            return;
        }

        var performance = new Performance(studio, BandShare);
        var (isOwner, label) = Attributes.recordLabel == "" ? (true, 0) : (ContractManager.playerContract.CatalogueRights, Attributes.recordLabelID);
        var total = 0f;
        foreach (var song in songs)
        {
            if (song.Recorded)
            {
                total += song.RecordedQuality;
                continue;
            }
            var quality = song.WrittenQuality * 0.5f + performance.In(song.Genre) * 0.5f;
            total += quality;
            Db.Execute("UPDATE Songs SET RecordedQuality = ?, isRecordedDemo = true, Recording = 0, ownsMasters = COALESCE(ownsMasters, ?), RecordCompanyId = COALESCE(RecordCompanyId, ?) WHERE SongID = ?",
                quality, isOwner, label, song.SongID);
        }
        Db.Execute("UPDATE demo SET DemoQuality = ? WHERE DemoID = ?", Math.Clamp(total / songs.Count, 0, 100), demo.DemoID);
    }

    public static void Submit(IEnumerable<int> labels)
    {
        if (Newest() is not { } demo)
            return;
        foreach (var label in labels)
        {
            Db.Execute(
                "INSERT INTO demosubmissions (DemoID, LabelID, WeekSubmitted, YearSubmitted, SubmissionStatus, DecisionTime) VALUES (?, ?, ?, ?, 'Pending', ?)",
                demo.DemoID, label, GameManager.weekTotal, GameManager.year, Rand.Int(1, 4));
        }

        Db.Execute("UPDATE demo SET SubmittedToLabel = true WHERE DemoID = ?", demo.DemoID);
    }

    /// <summary>Sunday: the labels that have listened to the end decide, and say so.</summary>
    public static void CheckKOffers()
    {
        Db.Execute("UPDATE demosubmissions SET DecisionTime = DecisionTime - 1 WHERE SubmissionStatus = 'Pending' AND DecisionTime > 0");
        List<string> yes = [], no = [];
        var weeks = int.MaxValue;
        foreach (var submission in Db.Query<DemoSubmissions>("SELECT * FROM demosubmissions WHERE SubmissionStatus = 'Pending' AND DecisionTime = 0"))
        {
            var demo = Db.QueryFirstRecord<Demo>("SELECT * FROM demo WHERE DemoID = ?", submission.DemoID);
            if (demo is null || LabelRows.InCatalogue(submission.LabelID) is not { } label || LabelRows.InCareer(submission.LabelID) is not { } inCareer)
                continue;
            var isWanted = Lacks(label, inCareer, demo, InterestManager.Player) == "";
            Db.Execute("UPDATE demosubmissions SET SubmissionStatus = ? WHERE SubmissionID = ?", isWanted ? "Accepted" : "Rejected", submission.SubmissionID);
            if (isWanted)
                weeks = Math.Min(weeks, ContractManager.MakeOffer(submission.LabelID));
            (isWanted ? yes : no).Add(label.Label);
        }
        if (yes.Count > 0)
            TellOfOffers(yes, weeks);
        if (no.Count > 0)
            TurnNews.TellLine("envelope-open-text", $"{Names(no)} [has|have] heard your demo, and said no.".WithVerbs(no.Count > 1), NewsWeight.Lasting);
    }

    /// <summary>The first deal can take a part of what feeds a newcomer.</summary>
    /// <param name="weeks">How long the first of the offers stays open.</param>
    private static void TellOfOffers(List<string> labels, int weeks)
    {
        var (like, stay) = labels.Count == 1 ? ("likes", "offer stays open for") : ("like", "offers stay open for at least");
        var (text, time) = ($"{Names(labels)} {like} your demo", $"{stay} {ContractManager.TimeToSign(weeks)}");
        if (GameManager.Career.firsts?.Add("Offer") == true)
            TurnNews.TellMessage("Contract Offer", $"{text}. The {time}. Check how much of your tour income you'd keep. You can say no.");
        else
            TurnNews.TellLine("file-signature", $"{text}: the {time}.", NewsWeight.Lasting);
    }

    /// <summary>Good enough, and of a genre that the label puts out, even one that takes any.</summary>
    public static bool MeetsCriteria(RecordLabels label, Demo demo) =>
        demo.DemoQuality >= label.MinDemoQuality && InterestManager.CheckLabelGenreMatch(label, demo.Genre);

    /// <summary>What keeps a label from wanting the player; empty when it does.</summary>
    internal static string Lacks(RecordLabels label, RecordLabels inCareer, Demo demo, Act player)
    {
        if (!MeetsCriteria(label, demo))
            return InterestManager.CheckLabelGenreMatch(label, demo.Genre) ? $"Wants quality {label.MinDemoQuality}" : "Wrong genre";
        return InterestManager.CalculateTotalInterest(label, player) < InterestManager.MinimumOf(label, inCareer) ? "Not interested" : "";
    }

    /// <summary>What the first label at home asks for that would sign the player; none where no fame would do.</summary>
    internal static string? WhatLabelsWant()
    {
        var (player, home) = (InterestManager.Player, Regions.Code(Attributes.location) ?? "USA");
        var labels =
            (from label in LabelRows.All()
             where Regions.Code(label.Location) == home && InterestManager.CheckLabelGenreMatch(label, Attributes.genre)
             let inCareer = LabelRows.InCareer(label.Recid)
             where inCareer is not null
             let interest = InterestManager.CalculateTotalInterest(label, player)
             let isWilling = interest >= InterestManager.MinimumOf(label, inCareer)
             let fame = isWilling || inCareer.hasRelationship ? 0 : InterestManager.FameNeeded(label, inCareer, interest)
             where isWilling || fame > 0
             select (Fame: fame, label.MinDemoQuality)).ToList();
        if (labels.Count == 0)
            return null;
        var (needed, quality) = labels.Min();
        return needed > 0 ? $"Labels at home want {needed}% popularity" : $"A quality of {quality} can get you a record deal";
    }

    internal static Demo? Newest() => Db.QueryFirstRecord<Demo>("SELECT * FROM demo ORDER BY DemoID DESC LIMIT 1");

    private static string Names(List<string> labels) => labels.Count <= 3 ? labels.Listed() : $"{labels[0]}, {labels[1]} and {labels.Count - 2} more labels";
}
