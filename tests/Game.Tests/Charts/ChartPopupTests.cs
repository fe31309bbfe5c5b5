/*
 * Tests two views on a career with rivals: the list of sales awards and the panel that sends
 * singles to the radio. Both read the save, so the tests write rows with Db, let the view load and
 * compare what it shows. The radio test also drives the weekly steps of Radio between two looks at
 * the panel.
 */
namespace KEL.Tests;

public sealed class ChartPopupTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    [Fact]
    public void Each_record_has_its_latest_award()
    {
        foreach (var (title, format, cert, week, place) in new[]
        {
            ("Two", "Track", "Gold", 8, "USA"), ("Two", "Single", "Platinum", 9, "USA"), ("One", "Single", "Gold", 10, "USA"),
            ("One", "Album", "Silver", 11, "USA"), ("One", "Single", "Platinum x2", 20, "USA"), ("One", "Single", "Diamond", 21, "UK")
        })
        {
            Db.Execute("INSERT INTO Certs (DiscTitle, DiscFormat, Cert, Week, Year, Location) VALUES (?, ?, ?, ?, 1, ?)", title, format, cert, week, place);
        }

        var certs = new CertAdapter(new SceneObject());
        // The list opens on the region of the newest award, the UK Diamond of week 21, and not on
        // the first region.
        Assert.Equal(("UK", 1, 1), (certs.CategorySlider.Caption, certs.Data.Count, certs.CountDiamond));
        certs.CategorySlider.Selected = 0;
        // Newest first, with one award per record. "Platinum x2" of week 20 replaces the Gold of
        // week 10, and the Platinum of "Two" replaces its Gold as a track, so track and single
        // count as one record. The album "One" is a record of its own and keeps its Silver.
        Assert.Equal(["Platinum x2", "Silver", "Platinum"], certs.Data.Select(award => award.cert));
        // "Platinum x2" counts as one platinum record, which makes two together with "Two".
        Assert.Equal((1, 0, 2, 0), (certs.CountSilver, certs.CountGold, certs.CountPlatinum, certs.CountDiamond));
        certs.CategorySlider.Selected = 5;
        Assert.Empty(certs.Data);
    }

    [Fact]
    public void What_was_taken_off_the_air_can_be_sent_again()
    {
        var single = Db.QueryFirstRecord<Discs>(
            "SELECT d.* FROM Discs d JOIN DiscsRadio r ON r.DiscID = d.DiscID WHERE r.isPlaylistedOnDIvavEdazuUK = 1 LIMIT 1")!;
        var song = TestCareer.Read<int>("SELECT SongID FROM DiscsRadio WHERE DiscID = ?", single.DiscID);
        Db.Execute("INSERT INTO DiscsSentToRadio (DiscID, SongID, Region, SubmissionStatus) VALUES (?1, ?2, 'UK', 'Accepted'), (?1, ?2, 'JP', 'Rejected')",
            single.DiscID, song);
        Db.Execute("UPDATE DiscsRadio SET isPlaylistedOnDIvavEdazuJP = 0 WHERE DiscID = ?", single.DiscID);
        var panel = new SingleInfoPanel(new SceneObject());
        Assert.Equal("Accepted False", Heard("UK"));
        Radio.PullFromRadio(single, "UK");
        // Pulling it in the UK opens that region for sending again. The rejection in Japan stays
        // as it was and still can't be sent.
        Assert.Equal(["Removed True", "Rejected False"], [Heard("UK"), Heard("JP")]);
        panel.SendToRadio.Execute(panel.regionObjects.First(region => region.RegionName == "UK"));
        Assert.Equal("Pending False", Heard("UK"));

        // Nobody plays it on Saturday, but it is good, and comes back as what it was.
        Db.Execute($"UPDATE DiscsRadio SET {Market.Each(region => $"isPlaylistedOnDIvavEdazu{region} = 0")}, PeakRank_DIvavEdazuUK = 3, WoC_DIvavEdazuUK = 60 WHERE DiscID = ?", single.DiscID);
        // The high figures are there to get it accepted. The rotation must be settled first, so
        // that the single is off the air when the submission is decided.
        Db.Execute("UPDATE Discs SET PopUK = 95, ReviewUK = 95 WHERE DiscID = ?", single.DiscID);
        Radio.RotationScheduleChangesv2();
        Radio.CheckSinglesSentToRadio();
        Assert.Equal("Accepted False", Heard("UK"));
        Assert.Contains(TurnNews.List, news => news.Text == $"Radio plays your single: \"{single.Title}\" is on the air (UK).");
        // Its peak of 3 is kept and its 60 weeks are cleared, all in the row it already had:
        // nothing has gone to the archive.
        Assert.Equal("3 0", TestCareer.Read<string>("SELECT PeakRank_DIvavEdazuUK || ' ' || (SELECT COUNT(*) FROM DiscsRadioArchive a WHERE a.DiscID = r.DiscID) FROM DiscsRadio r WHERE DiscID = ? AND WoC_DIvavEdazuUK IS NULL", single.DiscID));

        // Opens the panel anew each time, because the status has to be read from the save after
        // every change.
        string Heard(string code)
        {
            panel.Open(new() { DiscID = single.DiscID, SongID = song });
            var region = panel.regionObjects.First(region => region.RegionName == code);
            return $"{region.RadioStatus} {region.CanSend}";
        }
    }
}
