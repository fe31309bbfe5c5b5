/*
 * Plays the halftime show through its view model against a career database and checks the rules
 * beneath it. Begin writes an accepted headliner slot and its preparation straight into the
 * tables, fills the setlist and brings the show to its first choice, from where Choose takes one
 * decision at a time. The remaining tests call the risk, tuning, reaction and meter code directly
 * with fixed numbers. Each test gets a fresh career, which Dispose gives up again.
 */
using Big = KEL.DavevErizezuvFootballGameManager;

namespace KEL.Tests;

/// <summary>The playable halftime show: what it is made of, and what comes of a choice.</summary>
public sealed class LiveShowTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>A show that waits for its first act, with songs of these qualities in their order.</summary>
    private static LiveEventViewModel Begin(params int[] qualities)
    {
        // The preparation below finds this row through last_insert_rowid(), so no other insert may
        // come between the two.
        Db.Execute("INSERT INTO DavevErizezuvFootballGameHistory (InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Role, ResponseStatus, Accepted) VALUES (1, 1, 6, 7, '', 'Headliner', 'Accept', 1)");
        Db.Execute("INSERT INTO DavevErizezuvFootballGamePreparation (HistoryID, InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Status) VALUES (last_insert_rowid(), 1, 1, 6, 7, '', 'LiveEvent')");
        // Taken before the songs are recorded, because a later insert would change the last row
        // id.
        var preparation = (int)Db.getLastInsertRowId();
        for (var index = 0; index < qualities.Length; index++)
            Big.TogglePreparationSetlistSong(preparation, TestCareer.RecordedSong($"Song {index + 1}", qualities[index]));
        var show = new LiveEventViewModel(null, preparation, LiveEventViewModel.Halftime);
        show.Show();
        // Show alone doesn't offer a choice yet; this step leads to the first act and its card.
        show.GoOnCommand.Execute();
        return show;
    }

    /// <summary>
    /// Picks by position on the card that is active now and then goes on to the act's beat. A card
    /// must be up, so call it only while the show waits for a decision.
    /// </summary>
    private static void Choose(LiveEventViewModel show, int choice)
    {
        show.SelectMomentChoiceCommand.Execute(show.ActiveMomentCard!.Choices[choice]);
        show.GoOnCommand.Execute();
    }

    [Fact]
    public void The_acts_are_made_of_the_setlist_and_the_end_is_what_the_league_resolves()
    {
        // Four songs make five acts: Song 1 opens, Song 2 has the big moment and Song 4, the best
        // at 95, closes. Song 3, the weakest at 60, gets no act of its own.
        var show = Begin(70, 90, 60, 95);
        var titles = new List<string?>();
        while (!show.IsPerformanceComplete)
        {
            titles.Add(show.CurrentAct!.ActTitle);
            Assert.True(show.IsMomentCardVisible && !show.IsActBeatVisible);
            // Kept from the card before the first choice is made, so that the second press below
            // uses a choice that was really on offer.
            var late = show.ActiveMomentCard!.Choices[1];
            Choose(show, 0);
            // Read after the first choice has counted, so a second choice that also counted would
            // show as a different value.
            var crowd = show.CrowdMeter.CurrentValue;
            // Whoever presses twice decides once.
            show.SelectMomentChoiceCommand.Execute(late);
            Assert.Equal((crowd, true), (show.CrowdMeter.CurrentValue, show.IsActBeatVisible));
            show.ContinueAfterActBeatCommand.Execute();
        }
        Assert.Equal(["Broadcast Opening", "Open with Song 1", "Solo Spotlight", "Big Moment: Song 2", "Finale: Song 4"], titles);
        var played = Big.GetPerformanceHistory(1).Single();
        // The grade and reception on the screen have to be those stored in the history, so the
        // player isn't shown one result while the league keeps another.
        Assert.Equal(("HeadlinerCompleted", show.PerformanceGrade, show.Result!.ReceptionScore),
            (played.ResponseStatus, played.ResultGrade, played.ReceptionScore));
        Assert.Equal(1, Big.GetLegacySummary().HeadlinerShows);

        // The show is already resolved here. Letting two ticks pass and closing it must leave hype
        // as it is, or the reward would be paid twice.
        var hype = Attributes.GetArtistHype();
        Loop.Tick(2);
        show.CloseCommand.Execute();
        Assert.Equal(hype, Attributes.GetArtistHype());
    }

    [Fact]
    public void A_show_that_is_left_early_counts_as_far_as_it_went_and_brings_no_incident()
    {
        // One decision is made and the show is closed before the end. It is still stored as
        // completed, and no news item may carry a card.
        var show = Begin(40);
        Choose(show, 1);
        show.CloseCommand.Execute();
        Assert.Equal("HeadlinerCompleted", Big.GetPerformanceHistory(1).Single().ResponseStatus);
        Assert.DoesNotContain(TurnNews.List, news => news.Card is not null);
    }

    [Fact]
    public void Without_a_preparation_one_act_is_left()
    {
        // No preparation is written in this test, so 99 leads to no setlist. The show falls back
        // to a single act with one choice and a crowd of 50 instead of failing.
        var show = new LiveEventViewModel(null, 99, LiveEventViewModel.NplHalftime);
        show.Show();
        show.GoOnCommand.Execute();
        Assert.Equal((1, 50f, "Take the stage"), (show.TotalActs, show.CrowdMeter.CurrentValue, show.ActiveMomentCard!.Choices.Single().Text));
    }

    /// <summary>
    /// The first three rows differ only in act and type, so the -1, -3 and -2 come from the place
    /// in the show alone. The two finales show the spread: strong songs and guests with risk at -50
    /// lift the crowd by 3, weak ones with risk at 60 cost it 6. A negative guest value is turned
    /// into null before the call.
    /// </summary>
    [Theory]
    // setlist, guests (-1 for none), production risk, act, type: what the crowd drifts by
    [InlineData(50, -1, 0, 0, "Opening", -1)]
    [InlineData(50, -1, 0, 2, "SoloSpotlight", -3)]
    [InlineData(50, -1, 0, 3, "BigMoment", -2)]
    [InlineData(90, 90, -50, 4, "Finale", 3)]
    [InlineData(30, 30, 60, 4, "Finale", -6)]
    public void The_preparation_moves_the_crowd_unseen(int setlist, int guests, int risk, int act, string type, int drift) =>
        Assert.Equal(drift, LiveRisk.Drift(setlist, guests < 0 ? null : guests, risk, act, type));

    [Fact]
    public void Risk_piles_up_and_backfires_within_bounds()
    {
        // These inputs end at 85. Two lines on, a first argument of 0 gives 0 although the others
        // are just as unfavourable, so a choice without risk can't backfire.
        Assert.Equal(85, LiveRisk.Chance(8, 40, 40, 20, 6));
        Assert.Equal(18, LiveRisk.Chance(1, 55, null, -30, 0));
        Assert.Equal(0, LiveRisk.Chance(0, 10, 10, 50, 9));
        // The cost is drawn at random, so 300 draws are taken to make both ends of the range turn
        // up: 6 and 14 for a first argument of 14. With 0 as the second argument nothing is lost.
        var costs = Enumerable.Range(0, 300).Select(_ => LiveRisk.Backfire(14, 100)).ToList();
        Assert.Equal((6, 14), (costs.Min(), costs.Max()));
        Assert.Equal(0, LiveRisk.Backfire(14, 0));
    }

    /// <summary>
    /// The two rows for "Go for spectacle" differ only in production risk: at -50 the choice's risk
    /// falls from 11 to 7 while its gain with the crowd stays at 11.
    /// </summary>
    [Theory]
    [InlineData("Opening", "Light the fuse", 0, 8, 5)]
    [InlineData("FirstSong", "Push the vocals", 0, 5, 3)]
    [InlineData("GuestMoment", "Turn it into a duel", 0, 10, 9)]
    [InlineData("BigMoment", "Go for spectacle", 0, 11, 11)]
    [InlineData("BigMoment", "Go for spectacle", -50, 11, 7)]
    [InlineData("Finale", "Lead the singalong", 0, 6, 0)]
    public void Choices_are_tuned_to_the_preparation(string act, string text, int productionRisk, int crowd, int risk)
    {
        // A guest is named only for the guest act, which Single then has to find exactly once.
        var built = LiveActs.Halftime("", "", null, null, null, act == "GuestMoment" ? "Wren" : null).Single(one => one.ActType == act);
        var choice = built.PossibleMoments[0].Choices.Single(one => one.Text == text);
        // Apply changes the choice in place, so its impacts are read from the same object
        // afterwards.
        LiveChoiceTuning.Apply(built, choice, new DavevErizezuvLiveChoiceContext { ProductionRiskModifier = productionRisk, GuestScore = 50 });
        Assert.Equal((crowd, risk), (choice.CrowdImpact, choice.RiskImpact));
    }

    /// <summary>
    /// Both the level and the impact count. At 44.9 even a gain of 20 ends in the glitch, and at 90
    /// a loss of 1 is enough. At 60 a gain of 4 brings no reaction, whereas the same level with a
    /// gain of 6 brings a warm one in the test below.
    /// </summary>
    [Theory]
    [InlineData(44.9f, 20, "Halftime Broadcast Glitch")]
    [InlineData(59f, 6, "Halftime Broadcast Glitch")]
    [InlineData(60f, 4, null)]
    [InlineData(90f, -1, "Halftime Broadcast Glitch")]
    public void A_weak_moment_breaks_the_picture(float crowd, int impact, string? reaction) =>
        Assert.Equal(reaction, LiveEventViewModel.GetReactionAnimationPreviewKey(crowd, impact));

    [Fact]
    public void Reactions_never_come_twice_in_a_row_and_have_their_sounds()
    {
        // The keys are drawn in sequence because the rule is about neighbours: a key may return
        // later, but not straight after itself. Zipping the list with itself shifted by one
        // compares each key with its successor.
        var warm = Enumerable.Range(0, 60).Select(_ => LiveEventViewModel.GetReactionAnimationPreviewKey(60, 6)!).ToList();
        Assert.All(warm, key => Assert.Contains(key, LiveEventViewModel.WarmReactionAnimationKeys));
        Assert.DoesNotContain(warm.Zip(warm.Skip(1)), pair => pair.First == pair.Second);
        Assert.Contains(LiveEventViewModel.GetReactionAnimationPreviewKey(82, 0), LiveEventViewModel.ElectricReactionAnimationKeys);
        Assert.Equal(DavevErizezuvSoundCue.ReactionConfettiPop, LiveEventViewModel.CueOf("Halftime Reaction Paper Confetti"));
        Assert.Equal(DavevErizezuvSoundCue.ReactionSparklePass, LiveEventViewModel.CueOf("Halftime Reaction Sparkle (3)"));
        Assert.Equal(DavevErizezuvSoundCue.ReactionTextAlert, LiveEventViewModel.CueOf("Halftime Broadcast Glitch"));
    }

    [Fact]
    public void The_crowd_has_levels()
    {
        // The needle stands at (value - 50) * 1.28 degrees, so 80 gives 38.4. Values are held
        // between 0 and 100 first, which is why -5 ends at -64 and 130 at 64.
        var meter = new CrowdReactionMeterViewModel();
        (string, string, float)[] seen = [.. new[] { -5f, 25, 50, 80, 130 }.Select(value =>
        {
            // One meter serves all the values, so level, colour and angle must follow from the
            // value just set and not from an earlier one.
            meter.CurrentValue = value;
            return (meter.ReactionLevel, meter.MeterColor, meter.GaugeNeedleAngle);
        })];
        Assert.Equal([("HOSTILE", Tone.Bad, -64), ("COLD", Tone.Poor, -32), ("NEUTRAL", Tone.Fair, 0), ("ELECTRIC", "#22D3EE", 38.4f),
            ("ELECTRIC", "#22D3EE", 64)], seen.Select(one => (one.Item1, one.Item2, MathF.Round(one.Item3, 1))));
        Assert.Equal(43.85f, LiveEventViewModel.OpeningCrowd(50, 45, 0), 3);
    }
}
