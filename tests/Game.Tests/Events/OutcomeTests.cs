/*
 * Checks what the choice on an event card does to the career and what the card then tells of it.
 * Most tests build a one-choice card from JSON, prepare it, make the choice and get back the
 * outcome that was applied. They compare three things: the state and the save, the effects left in
 * the outcome, and the text made from those effects. Order matters, as preparing a card sets up
 * the context and options that the choice then uses.
 */
namespace KEL.Tests;

public sealed class OutcomeTests : IDisposable
{
    private readonly TestCareer career = new();

    /// <summary>
    /// Happiness starts in the middle so that gains and losses both show, and the place decides
    /// which region a regional effect changes.
    /// </summary>
    public OutcomeTests() => (Attributes.happiness, Attributes.maxHappiness, Attributes.maxHealth, Attributes.location) = (50, 100, 100, "Japan");

    public void Dispose() => career.Dispose();

    private static DataService Save => TestCareer.Save;

    /// <summary>Plays a card with one choice that always succeeds, or always fails.</summary>
    private static Outcome Choose(string outcome, int chance = 100, bool media = false)
    {
        // The outcome is put on the side that the chance leads to: 0 can only fail, 100 can only
        // succeed. The tests use no chance in between.
        var side = chance > 0 ? "positiveOutcome" : "negativeOutcome";
        // With two dollar signs only double braces are filled in, so the single braces of the JSON
        // can stand as they are.
        var card = new GameEvent
        {
            Id = 77, EventName = "A Story", EventText = "It's on the radio.",
            Options = $$"""[{"optionText": "Go on", "successPercentage": {{chance}}, "usesMediaContext": {{(media ? "true" : "false")}}, "{{side}}": {{outcome}}}]"""
        };
        Assert.True(GameEventsManager.PrepareEventForCardView(card, null));
        OutcomesManager.HandlePlayerChoice(0);
        // This is the outcome after it was applied, so its effects hold what really happened
        // rather than what the card asked for.
        return OutcomesManager.mostRecentSelectedOutcome!;
    }

    [Fact]
    public void Effects_apply_once_in_their_order()
    {
        // Cash is given twice, and the -100 outside "effects" wins over the 1 inside. Effects
        // follow their own order, not that of the JSON, and an unknown one is dropped.
        var outcome = Choose("""{"happiness": 5, "cash": -100, "newFlag": "chainEgg", "FollowUpText": "[ClosePerson]!", "Pose": "sad", "effects": {"cash": 1, "producerPopBonus": 4, "noSuchEffect": 1}}""");
        Assert.Equal(["cash", "happiness", "newFlag", "Pose", "producerPopBonus"], outcome.effects.Keys);
        Assert.Equal((99_900f, 55f, 4f),
            (Attributes.money, Attributes.happiness, TestCareer.Read<float>("SELECT ProducerJPPop FROM bandmembers WHERE player = 1")));
        Assert.DoesNotContain("[", outcome.FollowUpText);

        // The flag and the pose are among the effects but get no line in the text.
        Assert.Equal($"Cash [color={Tone.Bad}]-100[/color]\nHappiness [color={Tone.Good}]+5[/color]\nProducer Popularity [color={Tone.Good}]+4[/color]",
            EventCardDialogViewModel.GetEffectsText(outcome));
    }

    [Fact]
    public void Every_shipped_effect_is_known()
    {
        // These are parsed along with the effects but only say how or to whom the others apply, or
        // how the artist looks, so nothing has to apply them.
        string[] carried = ["AffectsOneRegion", "gender", "Pose"];
        // Reads both outcomes of each option of all cards in the save, so a misspelt effect in the
        // data fails here by name.
        var effects = Save.Query<GameEvent>("SELECT * FROM GameEvents").SelectMany(card => GameEventsManager.ReadOptions(card.Options))
            .SelectMany(option => new[] { option.positiveOutcome, option.negativeOutcome }.OfType<Outcome>()
                .SelectMany(outcome => OutcomesManager.ParseOutcome(outcome, option).effects.Keys));
        Assert.Equal([], effects.Distinct().Except(carried).Where(effect => !OutcomesManager.CanApply(effect)));
    }

    [Fact]
    public void A_failing_effect_costs_only_itself()
    {
        // Without the table the manager can't be added, and there is no penalty to settle either.
        // Both drop out of the effects, while happiness still goes from 50 to 55.
        Save.Execute("DROP TABLE Managers");
        var outcome = Choose("""{"addManager": 9, "happiness": 5, "effects": {"illegalSamplingSettlement": 2}}""");
        Assert.Equal(["happiness"], outcome.effects.Keys);
        Assert.Equal(55, Attributes.happiness);
        // The faults were provoked on purpose, so they are cleared before the career is disposed
        // of.
        career.Faults.Clear();
    }

    [Theory]
    [InlineData("On [Platform] they play \"[Single]\".", "Hail", "On Rudido they play \"Hail\".")]
    [InlineData("[Platform] treats its people badly.", "Fog", "Rudido treats its people badly.")]
    public void Stories_tell_of_a_platform_that_has_the_song(string text, string onRudido, string told)
    {
        TestCareer.RecordedSong("Hail");
        // Only "Hail" becomes a single with streams; "Fog", recorded afterwards, is neither.
        Save.Execute("UPDATE Songs SET Single = 1, TotalStreamsUSA = 5");
        TestCareer.RecordedSong("Fog");
        // The second "=" compares, so the column becomes 1 for the named song and 0 for the other.
        // A story that names a single needs a platform which has that single; one that names none
        // can do with a platform that has only "Fog".
        Save.Execute("UPDATE Songs SET Released = 1, isListedOnRudido = Song = ?", onRudido);
        var card = new GameEvent { EventName = "Breath", EventText = text };
        Assert.True(GameEventsManager.PrepareEventForCardView(card, null));
        Assert.Equal(told, card.EventText);
    }

    /// <summary>Not only when the career is opened again, and with what came out meanwhile.</summary>
    [Fact]
    public void A_banned_player_streams_everywhere_again_when_the_ban_is_lifted()
    {
        (int, bool) Streams() => (TestCareer.Read<int>("SELECT TOTAL(isListedOnRudido) FROM Songs"), GameManager.IsFlagUp("isStreamingAll"));
        TestCareer.RecordedSong("Before");
        Save.Execute("UPDATE Songs SET isListedOnRudido = 1");
        Choose("""{"newFlag": "hasPlatformBan_Rudido"}""");
        // The ban takes the listed song off and lowers the flag for streaming everywhere.
        Assert.Equal((0, false), Streams());
        TestCareer.RecordedSong("Meanwhile");
        Choose("""{"deleteFlag": "hasPlatformBan_Rudido"}""");
        // Two songs, although "Meanwhile" was never listed before: lifting the ban lists what was
        // recorded during it as well.
        Assert.Equal((2, true), Streams());
    }

    [Fact]
    public void One_region_changes_and_is_named()
    {
        var before = Popularity();
        // The card names two regions, yet neither changes. The one region is where the player is,
        // Japan, which goes up from 50 by 1 to 5.
        var outcome = Choose("""{"AffectsOneRegion": true, "usPop": 5, "afPop": 5}""");
        var changed = Popularity().Where(region => region.Value != before[region.Key]).ToList();
        Assert.Equal("JP", Assert.Single(changed).Key);
        Assert.InRange(changed[0].Value, 51, 55);
        Assert.Equal($"Japan Popularity [color={Tone.Good}]+{changed[0].Value - 50}[/color]", EventCardDialogViewModel.GetEffectsText(outcome));

        // However many are named.
        Choose("""{"AffectsOneRegion": true, "usPop": -5, "afPop": -5}""");
        // Two losses of 5 are named, but the region loses 5 only once, not 10.
        Assert.Equal(changed[0].Value - 5, Attributes.PopularityIn("JP"));

        // On tour it is where the tour is.
        GameManager.CreateNewFlag("isTouring");
        GameManager._Item = new SceneObject("Activity").Add<Item>();
        // On tour the path of the activity decides, so the UK loses 5 and Japan, still the
        // player's location, stays as it was.
        GameManager._Item.Path = new("UK", "Bars & Clubs");
        Choose("""{"AffectsOneRegion": true, "usPop": -5}""");
        Assert.Equal((before["UK"] - 5, changed[0].Value - 5), (Attributes.PopularityIn("UK"), Attributes.PopularityIn("JP")));

        static Dictionary<string, float> Popularity() => Regions.Codes.ToDictionary(code => code, Attributes.PopularityIn);
    }

    /// <summary>Nobody can become less known than not at all.</summary>
    [Theory]
    [InlineData(0, null)]
    [InlineData(1, -1)]
    [InlineData(40, -2)]
    public void A_card_tells_what_was_really_lost(int known, int? told)
    {
        // The numbered parameter fills all three columns with the one value.
        Save.Execute("UPDATE bandmembers SET ProducerUSAPop = ?1, SongwriterUSAPop = ?1, USAPop = ?1", known);
        var outcome = Choose("""{"usPop": -2, "effects": {"producerPopPenalty": -2, "songwriterPopPenalty": -2}}""");
        // From 1, a loss of 2 can only take 1, so -1 is told. From 0 nothing is lost, and the
        // effect is missing altogether, which reads as null here.
        Assert.All((string[])["usPop", "producerPopPenalty", "songwriterPopPenalty"], effect => Assert.Equal(told, outcome.effects.GetValueOrDefault(effect)));
    }

    [Fact]
    public void A_card_tells_what_the_manager_leaves_of_a_payment()
    {
        Save.Execute("INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, isHired) VALUES ('Magda', 'Sorrell', 1, 'Female', 10, 0, 1)");
        // The manager's 10 percent of 350 is 35, which leaves 315. The text tells that sum, and
        // the same one is added to the 100,000 in hand.
        Assert.Equal($"Cash after your manager's share [color={Tone.Good}]+315[/color]", EventCardDialogViewModel.GetEffectsText(Choose("""{"cash": 350}""")));
        Assert.Equal(100_315, Attributes.money);
    }

    [Fact]
    public void Another_artist_may_turn_out_to_produce()
    {
        Choose("""{"meetProducer": 3, "affiliation": "OtherArtist"}""");
        // Read before the next choice, which prepares a card anew and may replace the context.
        var artist = GameEventsManager.context.GetValue<string>("OtherArtist");
        Choose("""{"meetProducer": 3, "affiliation": "ClosePerson", "gender": "Female"}""");
        // The two newest producers come newest first and are turned round to match the order of
        // the choices. The artist is known by name and saved as "Artist"; the other keeps the
        // given gender and the close person's name from the context.
        Assert.Equal([artist + ", Artist", "Female, " + GameEventsManager.context.GetValue<string>("ClosePerson")],
            Save.Query<string>("SELECT CASE Affiliation WHEN 'Artist' THEN TRIM(FirstName || ' ' || COALESCE(LastName, '')) ELSE Gender END || ', ' || Affiliation FROM Producers ORDER BY ProducerID DESC LIMIT 2").AsEnumerable().Reverse());
    }

    [Fact]
    public void Songs_find_a_free_title()
    {
        // The chance goes 0, 100, 0, so a song is added by a failed choice as well as by a
        // successful one.
        for (var i = 0; i < 3; i++)
            Choose("""{"newSong": "The Cheese"}""", chance: i % 2 * 100);
        Assert.Equal(["The Cheese", "The Cheese Part 2", "The Cheese Part 3"], Save.Query<string>("SELECT Song FROM Songs ORDER BY SongID"));
    }

    [Fact]
    public void A_settlement_is_paid_for_the_newest_sample()
    {
        // Foreign keys are off because the penalties point to a sample and a song that this save
        // need not have.
        Save.Execute("PRAGMA foreign_keys = OFF; INSERT INTO IllegalSamplePenalties (SampleID, SongRowID, CaughtDate, CaughtYear, SettlementAmount) VALUES (1, 1, 1, 1, 500), (1, 1, 1, 1, 20000)");
        var outcome = Choose("""{"cancelTour": "yes", "effects": {"illegalSamplingSettlement": 3}}""");
        Assert.Equal($"Tour Cancelled\nSettlement Paid [color={Tone.Bad}]-60,000[/color]", EventCardDialogViewModel.GetEffectsText(outcome));
        // The newest penalty, 20,000, is paid three times over: 60,000 of the 100,000 goes and is
        // booked as an expense. The older penalty of 500 stays unpaid.
        Assert.Equal((40_000f, -60_000f), (Attributes.money, Finances.miscExpenses));
        Assert.Equal([0, 1], Save.Query<int>("SELECT PaidSettlement FROM IllegalSamplePenalties ORDER BY PenaltyID"));
    }

    [Fact]
    public void A_second_career_within_a_year_brings_no_joy()
    {
        // From week 10 to 61 are 51 weeks, too few, so happiness stays at 60. From 61 to 113 are
        // 52, which is enough, and it rises to 70.
        foreach (var (week, type, happiness) in new[] { (10, "Producer", 60f), (61, "Songwriter", 60f), (113, "TripleThreat", 70f) })
        {
            GameManager.weekTotal = week;
            var outcome = Choose($$"""{"newFlag": "careerTransition{{type}}", "happiness": 10}""");
            Assert.StartsWith("Career Changed to " + Attributes.GetCareerType(), EventCardDialogViewModel.GetEffectsText(outcome));
            Assert.Equal(happiness, Attributes.happiness);
        }
        // The flag writes "TripleThreat" in one word, but the statistics, the attribute and the
        // save must all hold it as two.
        Assert.Equal("Triple Threat", AchievementManager.playerStats.CareerType);
        Assert.Equal("Triple Threat", Attributes.GetCareerType());
        Assert.Equal("Triple Threat", TestCareer.Read<string>("SELECT StateValue FROM PlayerState WHERE StateKey = 'CareerType'"));
        // The log keeps the bonus that was really given, so the early change stands there with 0.
        Assert.Equal(["Artist>Producer 10", "Producer>Songwriter 0", "Songwriter>Triple Threat 10"],
            Save.Query<string>("SELECT PreviousCareerType || '>' || NewCareerType || ' ' || HappinessBonus FROM CareerTransitionLogs ORDER BY Id"));
    }

    [Fact]
    public void Work_for_others_is_no_way_out_of_a_trend()
    {
        CareerTrendManager.SetTrend("Career Slump");
        Choose("""{"newFlag": "careerTransitionProducer"}""");
        // The slump is only hidden while the player works as a producer; it is back as soon as
        // they are an artist again.
        Assert.Equal("Stable", CareerTrendManager.currentTrendName);
        Choose("""{"newFlag": "careerTransitionArtist"}""");
        Assert.Equal("Career Slump", CareerTrendManager.currentTrendName);

        // The career is set directly here, without a transition. Switching the trend off while it
        // is hidden must end it for good, so the artist finds it stable afterwards.
        AchievementManager.playerStats.CareerType = "Producer";
        CareerTrendManager.SwitchOff();
        AchievementManager.playerStats.CareerType = "Artist";
        Assert.Equal("Stable", CareerTrendManager.currentTrendName);
    }
}
