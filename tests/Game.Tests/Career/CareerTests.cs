/*
 * Checks how a career rises, falls and is described: the artist's levels, the songwriter and
 * producer ladders, trends, milestones, genres and relationships. Tests write the state they need
 * into the save with SQL or into static members, run the game code on it, then compare texts,
 * flags or stored values. Ladders, managers and news are reached through static members, so a test
 * that asks about a level sets or loads it first. For the ladder tests, WeeksPass is what moves
 * the calendar.
 */
namespace KEL.Tests;

public sealed class CareerTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, each InlineData row included, so every case
    /// begins with a newly built TestCareer and ends with its Dispose. The tests reach the save
    /// through the static TestCareer.Save, which is why only Dispose uses this field.
    /// </summary>
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Writes to the player's row only, and only the popularity in the USA. The ladder is not told:
    /// it meets the new value when WeeksPass runs its checks.
    /// </summary>
    private static void SetSongwriterPopularity(int value) => TestCareer.Save.Execute("UPDATE bandmembers SET SongwriterUSAPop = ? WHERE player = true", value);

    /// <summary>
    /// Plays the weekly routine of a ladder and returns whether the level changed in at least one
    /// of the weeks. A rise and a fall both give true, so a caller who cares about the direction
    /// has to look at CurrentLevel afterwards.
    /// </summary>
    private static bool WeeksPass(CareerLadder<SongwriterLevelsManager.Level> ladder, int weeks)
    {
        var changed = false;
        for (var week = 0; week < weeks; week++)
        {
            // The calendar has to move before the checks, because a ladder counts a given week
            // only once: without this step, six rounds would count as one week.
            GameManager.weekTotal++;
            ladder.PopularityCheck();
            ladder.PopularityDownCheck();
            // The |= operator doesn't short-circuit, so UpdateLevel still runs in the weeks after
            // a change.
            changed |= ladder.UpdateLevel(out _, out _, out _);
        }
        return changed;
    }

    /// <summary>
    /// Follows one ladder up and down again. Popularity alone doesn't lift the songwriter, five
    /// songs for others complete the demands, and four weeks below the threshold take the level
    /// away again.
    /// </summary>
    [Fact]
    public void Songwriters_rise_once_they_are_known_and_have_written_for_others()
    {
        var ladder = SongwriterLevelsManager.instance;
        ladder.LoadFromDatabase();
        SetSongwriterPopularity(25);
        // Popularity 25 is enough for the weeks to count, as the 6 below shows, but the level
        // stays because no song for another artist exists yet.
        Assert.False(WeeksPass(ladder, 6));
        // A request that is answered looks again, but the week counts once: also when the career was closed in between.
        ladder.PopularityCheck();
        // Loading again stands for closing and opening the career. The week that was counted last
        // has to come back from the save with it, or the next check would make it 7 weeks.
        ladder.LoadFromDatabase();
        ladder.PopularityCheck();
        Assert.Equal(6, ladder.weeks);
        // An open demand shows its progress and ends in sprite 1, while a met one ends in sprite
        // 0. The other tests tell the two apart by this.
        Assert.Contains("Write 5 songs for other artists <size=85%>(0 / 5)</size> <sprite index=1>", ladder.GetNextLevelRequirements());
        // The hook is called directly, without rows in Songs. What moves the demand from 0 to 5 is
        // five calls with different song numbers and isOtherArtist set.
        for (var song = 1; song <= 5; song++)
            StatsHooks.OnSongCreated(song, 1, isOtherArtist: true, isProducerSong: false);
        // One more week is enough, since the weeks of popularity gathered before the songs were
        // written are kept.
        Assert.True(WeeksPass(ladder, 1));
        Assert.Equal((SongwriterLevelsManager.Level.GainingTraction, 2), (ladder.CurrentLevel, ladder.LevelValue));

        // Exactly on the threshold nothing counts down, one below it does; the saved state goes on where it was.
        SetSongwriterPopularity(10);
        Assert.False(WeeksPass(ladder, 5));
        SetSongwriterPopularity(9);
        // Three weeks at 9 are one short of a fall. The result isn't checked here: the single week
        // after the reload only brings the fall if these three were counted and saved.
        WeeksPass(ladder, 3);
        (ladder.currentLevel, ladder.weeksDown) = (SongwriterLevelsManager.Level.Hitmaker, 0);
        // The fields were just overwritten with a wrong level and a count of 0, so the fall below
        // can only happen if loading brings back both GainingTraction and the three weeks.
        ladder.LoadFromDatabase();
        Assert.True(WeeksPass(ladder, 1));
        Assert.Equal((SongwriterLevelsManager.Level.Unknown, 1), (ladder.CurrentLevel, ladder.LevelValue));
    }

    [Theory]
    [InlineData(LevelsManager.Level.Unknown, 10, "Nobody knows who you are")]
    [InlineData(LevelsManager.Level.Unknown, 11, "Some people know your name")]
    [InlineData(LevelsManager.Level.Unknown, 80, "Most people know your name")]
    [InlineData(LevelsManager.Level.MainstreamArtist, 61, "Most people know your name")]
    [InlineData(LevelsManager.Level.HouseholdName, 100, "Just about everybody knows who you are")]
    public void Nobody_reads_that_they_are_unknown_once_they_are_known(LevelsManager.Level level, float popularity, string text)
    {
        // The level has to be set first, because GetLevelFlavorString takes no argument and
        // answers for the current level. The rows show the opening words following popularity
        // instead: 10 is still unknown, 11 no longer is, and Unknown at 80 reads like
        // MainstreamArtist at 61.
        LevelsManager.CurrentLevel = level;
        Assert.StartsWith(text, LevelsManager.Describe(LevelsManager.GetLevelFlavorString(), popularity, LevelsManager.RisesAbove));
    }

    [Fact]
    public void Who_falls_with_a_trend_hears_of_it()
    {
        LevelsManager.CurrentLevel = LevelsManager.Level.MainstreamArtist;
        LevelsManager.LevelCheck();
        LevelsManager.LevelDowngrade();
        // The whole sentence is compared, so new wording for the stage or the news breaks this
        // test too. Other news may stand beside it in the list.
        Assert.Contains(TurnNews.List, news => news.Text == "You've fallen to a lower career stage: On The Way Out!");
    }

    /// <summary>Whole percents count, and 50 isn't above 50.</summary>
    [Theory]
    [InlineData(37.6f, "now 38%")]
    [InlineData(49.6f, "now 50%")]
    [InlineData(50.7f, "now 50.7%, 51% needed")]
    [InlineData(50.97f, "now 50.9%, 51% needed")]
    [InlineData(51, "0 of 4 weeks")]
    public void Nobody_reads_that_they_are_as_known_as_a_stage_asks_before_they_are(float popularity, string standing) =>
        Assert.Contains($"({standing})", LevelsManager.DemandOfPopularity(50, popularity, 0));

    /// <summary>
    /// Runs through the enum values themselves, so a stage added later without requirements fails
    /// here, and the last stage of each ladder has to answer as well.
    /// </summary>
    [Fact]
    public void Every_stage_of_a_side_career_can_be_asked_what_comes_next()
    {
        TestCareer.RecordedSong("Ours");
        // ProducerName = Band copies the song's own act into the producer column, which makes one
        // song count for both ladders. The Silver award in the UK is the only one given, and the
        // demands for Gold below are met by it.
        TestCareer.Save.Execute("UPDATE Songs SET PlayerWritten = 1, Released = 1, ProducerName = Band, TrackCertUK = 'Silver'");
        foreach (var level in Enum.GetValues<SongwriterLevelsManager.Level>())
        {
            SongwriterLevelsManager.instance.currentLevel = level;
            Assert.NotEmpty(SongwriterLevelsManager.instance.GetNextLevelRequirements()!);
        }
        foreach (var level in Enum.GetValues<ProducerLevelsManager.Level>())
        {
            ProducerLevelsManager.instance.currentLevel = level;
            Assert.NotEmpty(ProducerLevelsManager.instance.GetNextLevelRequirements()!);
        }
        // The loops leave both ladders on their last stage, so the stage whose text is compared
        // has to be set again.
        SongwriterLevelsManager.instance.currentLevel = SongwriterLevelsManager.Level.UpAndComer;
        Assert.Contains("go Gold or higher <sprite index=0>", SongwriterLevelsManager.instance.GetNextLevelRequirements());
        ProducerLevelsManager.instance.currentLevel = ProducerLevelsManager.Level.UpAndComer;
        Assert.Contains("that's gone Gold <sprite index=0>", ProducerLevelsManager.instance.GetNextLevelRequirements());
        // One region is enough: the nearest counts. Opinions and trends leave parts of a stream.
        TestCareer.Save.Execute("UPDATE Songs SET TrackCertUK = NULL, TotalStreamsUSA = 15000000.4, TotalStreamsCA = 3000000");
        // Canada is named with 3 of 6 million, half of what it needs, although the USA has five
        // times as many streams. Regions are compared by their share of their own demand and not
        // by the bare count. The award had to be cleared first, as it would have met the demand.
        Assert.Contains("that's gone Gold <size=85%>(best so far: 3M of 6M streams in Canada)</size> <sprite index=1>",
            ProducerLevelsManager.instance.GetNextLevelRequirements());
    }

    [Fact]
    public void Hits_count_for_their_writer_and_producer_when_they_have_left_the_market()
    {
        // All rows go into archive tables only. Song 71 belongs to another act and names the
        // player's band as producer. It reaches its single, disc 72, through the link table, since
        // the titles differ, while disc 73 has the song's title but another artist and no link.
        TestCareer.Save.Execute("""
            INSERT INTO SongsArchive (SongID, Band, Song, Released, PlayerWritten, ProducerName, TotalStreamsUSA) VALUES (71, 'Act', 'Rain', 1, 1, ?1, 1500000000);
            INSERT INTO DiscsArchive (DiscID, Artist, Title, DiscFormat, Released, ChartPeakUK) VALUES (72, 'Act', 'Another title', 'Single', 1, 4), (73, 'Else', 'Rain', 'Single', 1, 1);
            INSERT INTO songsdiscsNPCsArchive (DiscID, SongID) VALUES (72, 71);
            INSERT INTO DiscsRadioArchive (DiscID, PeakRank_DIvavEdazuUK) VALUES (72, 8);
            """, GameManager.bandName);
        // Sets the stage and then reads its demands. It is generic because each ladder has its own
        // enum, and one helper can serve both that way.
        string Ask<T>(CareerLadder<T> ladder, T level) where T : struct, Enum
        {
            ladder.currentLevel = level;
            return ladder.GetNextLevelRequirements()!;
        }
        Assert.Contains("a top 10 hit song <sprite index=0>", Ask(SongwriterLevelsManager.instance, SongwriterLevelsManager.Level.MainstreamSongwriter));
        var household = Ask(SongwriterLevelsManager.instance, SongwriterLevelsManager.Level.HouseholdName);
        // No award is stored in the archive rows, so Platinum is met by the 1.5 billion streams in
        // the USA, which also cover the demand for 1 billion.
        Assert.Contains("Platinum or higher <sprite index=0>", household);
        Assert.Contains("1b streams <sprite index=0>", household);
        Assert.Contains("top 10 on the radio <sprite index=0>", Ask(ProducerLevelsManager.instance, ProducerLevelsManager.Level.MainstreamProducer));
        TestCareer.Save.Execute(
            "UPDATE DiscsRadioArchive SET PeakRank_DIvavEdazuUK = 1, PeakWks_DIvavEdazuUK = 1, PeakRank_DIvavEdazuUSA = 2, PeakWks_DIvavEdazuUSA = 5");
        var producer = Ask(ProducerLevelsManager.instance, ProducerLevelsManager.Level.HouseholdName);
        Assert.Contains("Platinum or higher <sprite index=0>", producer);
        // Only weeks at number one count. The UK adds its single week, and the five weeks at
        // number two in the USA add nothing, which leaves 1 of 2.
        Assert.Contains("radio chart <size=85%>(1 / 2 weeks)</size> <sprite index=1>", producer);
    }

    /// <summary>A single has its award on its record, for what it sold, too.</summary>
    [Fact]
    public void An_own_hit_single_counts_for_its_writer_and_producer()
    {
        var song = TestCareer.RecordedSong("Rain");
        // The Diamond award is on the disc alone and the song row gets none, so the demands can
        // only be met through the link in songsdiscs.
        TestCareer.Save.Execute("""
            UPDATE Songs SET PlayerWritten = 1, Released = 1, SingleReleased = 1, ProducerName = Band;
            INSERT INTO Discs (DiscID, Artist, Title, DiscFormat, Released, CertUSA) VALUES (72, ?1, 'Rain', 'Single', 1, 'Diamond');
            INSERT INTO songsdiscs (DiscID, SongID) VALUES (72, ?2)
            """, GameManager.bandName, song);
        // One Diamond has to satisfy the demands for Gold, Platinum and Diamond. Writer and
        // producer are listed separately because they meet Diamond at different stages, Hitmaker
        // and Superstar.
        foreach (var (writer, producer, award) in new[]
        {
            (SongwriterLevelsManager.Level.UpAndComer, ProducerLevelsManager.Level.UpAndComer, "Gold"),
            (SongwriterLevelsManager.Level.HouseholdName, ProducerLevelsManager.Level.HouseholdName, "Platinum"),
            (SongwriterLevelsManager.Level.Hitmaker, ProducerLevelsManager.Level.Superstar, "Diamond")
        })
        {
            (SongwriterLevelsManager.instance.currentLevel, ProducerLevelsManager.instance.currentLevel) = (writer, producer);
            // Two values are expected, one from each ladder. A demand that is missing shortens the
            // list and one named twice lengthens it, so both fail just as an unmet demand does.
            Assert.Equal([true, true], SongwriterLevelsManager.instance.Demands().Concat(ProducerLevelsManager.instance.Demands())
                .Where(demand => demand.Text.Contains(award)).Select(demand => demand.IsMet));
        }
    }

    /// <summary>Luck alone kept careers waiting for years.</summary>
    [Fact]
    public void The_invitation_that_a_stage_asks_for_comes_in_time()
    {
        LevelsManager.CurrentLevel = LevelsManager.Level.UndergroundArtist;
        LevelsManager.LevelCheck();
        // The waiting time is filled up so that the invitation is due. Weeks is written after
        // LevelCheck, which makes sure that getFeatureRequests meets the value set here.
        LevelsManager.Weeks = LevelsManager.WeeksNeeded;
        PlayerActions.getFeatureRequests();
        Assert.Equal("Feature Request", TestCareer.Read<string>("SELECT InviteType FROM Invites"));
        // String1 holds the name of the act that invites, and the news opens with it.
        // Assert.Single also demands that nothing else was reported.
        Assert.StartsWith(TestCareer.Read<string>("SELECT String1 FROM Invites")!, Assert.Single(TurnNews.List).Text);
        Assert.True(AchievementManager.playerStats.hasBeenInvitedToCollaborate);
        // Once the player has been invited, the guarantee ends, and later calls are no longer
        // bound to bring an invitation.
        Assert.False(LevelsManager.IsFeatureRequestDue);
    }

    [Fact]
    public void Popularity_ends_at_a_hundred()
    {
        // The update has no WHERE, so the start is 80 whichever band member is read. 80 + 50 would
        // be 130, and 100 has to remain.
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 80");
        Attributes.AddToUSAPop(50);
        Assert.Equal(100, Attributes.UsaPop);
    }

    /// <summary>A weak week here and there ends nothing, four in a row do.</summary>
    [Fact]
    public void The_top_is_lost_by_weak_weeks_in_a_row()
    {
        var ladder = SongwriterLevelsManager.instance;
        ladder.currentLevel = SongwriterLevelsManager.Level.SongwritingLegend;
        // Each round is three weak weeks and a strong one, 18 weak weeks in all. If the strong
        // week only paused the count, the level would fall in the first week of the second round,
        // at 3 + 1 = 4.
        for (var year = 0; year < 6; year++)
        {
            SetSongwriterPopularity(89);
            Assert.False(WeeksPass(ladder, 3));
            SetSongwriterPopularity(95);
            Assert.False(WeeksPass(ladder, 1));
        }
        SetSongwriterPopularity(89);
        Assert.True(WeeksPass(ladder, 4));
    }

    [Fact]
    public void A_trend_marks_songs_for_as_long_as_it_lasts()
    {
        var (hit, other) = (TestCareer.RecordedSong("Hit"), TestCareer.RecordedSong("Other"));
        TestCareer.Save.Execute("UPDATE Songs SET isSmashHit = 1 WHERE SongID = ?", hit);
        TestCareer.Save.Execute("INSERT INTO musicvideos (SongId, Player, isViral) VALUES (?, 1, 1)", other);
        // Sets a trend and reads each song with two digits, one-hit wonder first and viral second.
        // COALESCE is needed because joining text with NULL gives NULL in SQL and would lose the
        // song's name too.
        string Flags(string trend)
        {
            CareerTrendManager.SetTrend(trend);
            return string.Join(" ",
                TestCareer.Save.Query<string>("SELECT Song || COALESCE(isOneHitWonder, 0) || COALESCE(isViral, 0) FROM Songs ORDER BY SongID"));
        }
        // The three trends run in this order on the same save, so each has to remove the marks of
        // the one before. A one-hit wonder marks the other song and not the hit, and Stable leaves
        // no marks.
        Assert.Equal(["Hit00 Other10", "Hit00 Other01", "Hit00 Other00"], new[] { "One Hit Wonder", "Viral Sensation", "Stable" }.Select(Flags));
    }

    /// <summary>Whoever is told of it on release day is a one-hit wonder on Sunday, and nobody else.</summary>
    [Theory]
    [InlineData("Stable", 0, true)]
    [InlineData("Stable", 2, true)]
    [InlineData("Stable", 3, false)]
    [InlineData("Viral Sensation", 0, false)]
    public void A_smash_hit_tells_what_comes_with_it(string trend, int earlier, bool isWonder)
    {
        CareerTrendManager.SetTrend(trend);
        // Inserts one single more than the number of earlier ones, and only the last is the smash
        // hit: with earlier = 2 there are three singles, and the third is the hit.
        for (var single = 0; single <= earlier; single++)
        {
            TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, isSmashHit) VALUES ('Hit', ?, 1, 'Single', 1, ?)",
                GameManager.bandName, single == earlier);
        }
        // An empty text means no warning. Two earlier singles still make a wonder and three don't,
        // and under Viral Sensation there is none even for a first single. The weekly check
        // afterwards has to reach the same verdict.
        Assert.Equal(isWonder, CareerTrendManager.WarnOfOnlyHit(earlier) != "");
        CareerTrendManager.CheckForNewTrend();
        Assert.Equal(isWonder, CareerTrendManager.currentTrendName == "One Hit Wonder");
    }

    [Fact]
    public void Even_the_greatest_are_forgotten_until_their_next_album()
    {
        // The only album came out 3 * 52 = 156 weeks ago, which is long enough to be forgotten.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, isFlop, WkRelease) VALUES ('Old', ?, 1, 'Album', 1, 0, ?)",
            GameManager.bandName, GameManager.weekTotal - 3 * 52);
        (LevelsManager.LevelValue, AchievementManager.playerStats.CareerGOATYears) = (10, 10);
        CareerTrendManager.SetTrend("GOAT");
        string Week()
        {
            CareerTrendManager.CheckForNewTrend();
            return CareerTrendManager.currentTrendName;
        }
        // The second week matters: a dormant career must stay dormant instead of changing back by
        // itself while no album comes out.
        Assert.Equal(["Dormant", "Dormant"], [Week(), Week()]);
        // Moving the old album to the current week stands in for a new release. The trend then
        // returns to GOAT, not to Stable.
        TestCareer.Save.Execute("UPDATE Discs SET WkRelease = ? WHERE Title = 'Old'", GameManager.weekTotal);
        Assert.Equal("GOAT", Week());
    }

    [Fact]
    public void Follower_milestones_are_reached_once()
    {
        var reached = new List<int>();
        foreach (var followers in new[] { 999, 12_000, 12_000, 60_000 })
        {
            StatsHooks.CheckFollowerMilestone(followers);
            reached.Add(PlayerStatsService.GetInt("social.followerMilestoneReached", 0));
        }
        // What is stored is the highest milestone passed, not the number of followers: 12,000
        // gives 10,000, the same count again changes nothing, and 60,000 gives 50,000.
        Assert.Equal([0, 10_000, 10_000, 50_000], reached);
    }

    [Fact]
    public void Only_the_highest_listener_milestone_of_a_week_is_told()
    {
        // Between 900,000 and 60 million lie 1, 10 and 50 million, and only the flag for 50 is
        // set. The second call passes 50 million again and just raises the maximum to 70 million.
        Item.CheckMilestone(900_000, 60_000_000);
        Item.CheckMilestone(40_000_000, 70_000_000);
        var streaming = AchievementManager.playerStats.Ruveveriv;
        Assert.Equal((false, false, true, false, 70_000_000L), (streaming.hasReached1MListeners, streaming.hasReached10MListeners,
            streaming.hasReached50MListeners, streaming.hasReached100MListeners, streaming.MaxMonthlyListeners));

        TestCareer.RecordedSong("Ours");
        TestCareer.Save.Execute("UPDATE Songs SET Feature1 = 'Guest', StreamsLWRuveverivPremiumUSA = 100, StreamsFourWksAgo = 300");
        // 100 streams last week and 300 before make 400, which come to 20 listeners. The guest is
        // credited like the band, and an unknown name gets 0.
        Assert.Equal((20L, 20L, 0L),
            (Releases.getMonthlyListeners(TestCareer.Band), Releases.getMonthlyListeners("Guest"), Releases.getMonthlyListeners("Nobody")));
        // Both live off the same song, yet they don't share a rank. Tuple parts are evaluated from
        // left to right, so streams is filled before it is read.
        Assert.Equal((1, 2, 400L), (Releases.getWorldRank("Guest", out _), Releases.getWorldRank(TestCareer.Band, out var streams), streams));
    }

    [Fact]
    public void Genres_open_with_the_gain_after_the_hundredth()
    {
        // A gain that jumps straight to 150 leaves the genre closed, and the next one opens it,
        // however small. Funk shows the same at exactly 60 + 40 = 100.
        foreach (var (gain, opens) in new[] { (150f, false), (1f, true) })
        {
            PlayerActions.updateGenreProgress("Jazz", gain);
            Assert.Equal(opens, PlayerActions.getGenreProgress("Jazz"));
        }
        foreach (var (gain, opens) in new[] { (60f, false), (40f, false), (1f, true) })
        {
            PlayerActions.updateGenreProgress("Funk", gain);
            Assert.Equal(opens, PlayerActions.getGenreProgress("Funk"));
        }
    }

    [Fact]
    public void People_charge_by_how_well_they_know_the_player()
    {
        TestCareer.Save.Execute("INSERT INTO relationships (songwriterRowid, relationValue) VALUES (7, 90)");
        // A relation of 90 takes a quarter off the fee. Writer 8 has no relation row and asks the
        // full price, and a fee of 0 stays 0.
        Assert.Equal((750, 1000, 0), (PlayerActions.CalculateSongwriterFee(1000, 7),
            PlayerActions.CalculateSongwriterFee(1000, 8), PlayerActions.CalculateSongwriterFee(0, 7)));
        Assert.Equal((2, 4), (PlayerActions.FeatureRequestChance(80, 20, 20, 20, managerAsks: false),
            PlayerActions.FeatureRequestChance(80, 20, 20, 20, managerAsks: true)));

        var act = TestCareer.Read<string>("SELECT name FROM bands LIMIT 1");
        PlayerActions.updateRelationship(4, act);
        PlayerActions.updateRelationship(-6, act);
        PlayerActions.updateRelationship(4, "Nobody");
        // The act starts from 0, so 4 - 6 gives -2, and values below zero are kept. A name that
        // isn't among the bands still reads 0 after a gain.
        Assert.Equal((-2f, 0f), (PlayerActions.getRelationship(act), PlayerActions.getRelationship("Nobody")));
        // Who was removed from the contacts is back among them after a good turn, not after a quarrel.
        TestCareer.Save.Execute("UPDATE relationships SET isDeleted = 1");
        PlayerActions.updateRelationship(-1, act);
        // The filter on bandRowid leaves out the songwriter's row from above, which the update
        // marked as deleted as well.
        Assert.Equal(1, TestCareer.Read<int>("SELECT isDeleted FROM relationships WHERE bandRowid > 0"));
        PlayerActions.updateRelationship(1, act);
        Assert.Equal(0, TestCareer.Read<int>("SELECT isDeleted FROM relationships WHERE bandRowid > 0"));
        // Friendship has an end: it can be lost again.
        for (var compliment = 0; compliment < 30; compliment++)
            PlayerActions.updateRelationship(10, act);
        // Thirty gains of 10 on top of -2 would make 298, so the value has to stop at 100.
        Assert.Equal(100, PlayerActions.getRelationship(act));

        // One song together brings somebody new closer.
        Assert.Equal(50, PlayerActions.GetSongwriterRelationshipValue(9));
        // Writer 9 starts from 50 without a row. The 60 is not added to that, which would make
        // 110, but becomes the relation itself.
        PlayerActions.UpdateSongwriterRelationship(9, 60);
        Assert.Equal(60, PlayerActions.GetSongwriterRelationshipValue(9));
    }
}
