/*
 * Draws random events, answers them as the player would, and checks what is booked, what changes
 * and what is said. Each test gets a fresh career with one interview task. Question and answer
 * meet in static state: the event's id goes into GameManager.subid, then YesDialogAnswer or
 * NoDialogAnswer runs, and the reply is read from UIMaster.subEventDetails, so the id has to be
 * set before the answer.
 */
namespace KEL.Tests;

public sealed class RandomEventTests : IDisposable
{
    private readonly TestCareer career = new();

    public RandomEventTests()
    {
        Attributes.location = "USA";
        GameManager._Item = new SceneObject("Activity").Add<Item>();
        TestCareer.Save.Execute("INSERT INTO assignedtasks (TaskID, TaskType) VALUES (1, 'arrange_interviews')");
    }

    public void Dispose() => career.Dispose();

    /// <summary>
    /// A single draw may give null, so up to twenty are made, stopping at the first event. Null
    /// from here means twenty empty draws in a row.
    /// </summary>
    private static EventDetails? Promotion() =>
        Enumerable.Range(0, 20).Select(_ => GameManager.NewEventDetails("Promo")).FirstOrDefault(entry => entry != null);

    [Fact]
    public void A_promotion_is_booked_with_a_yes_and_takes_place()
    {
        var question = Promotion()!;
        Assert.True(question.requiresInput);
        Assert.DoesNotContain("[", question.eventText);
        GameManager.subid = question.subId!;
        GameManager.NoDialogAnswer();
        Assert.Equal(("", 0),
            (UIMaster.subEventDetails!.eventText, TestCareer.Read<int>("SELECT COUNT(*) FROM CalendarEvents WHERE ThirdPartyType = 'Media'")));

        // The id is still the one set before the no, so the same question is answered again, now
        // with a booking.
        GameManager.YesDialogAnswer();
        var date = GameCalendar.FromSeconds(TestCareer.Read<long>("SELECT EventDate FROM CalendarEvents WHERE ThirdPartyType = 'Media'"));
        Assert.Equal($"Your booking is confirmed. It's on {date:dddd, MMMM d}.", UIMaster.subEventDetails!.eventText);
        Assert.InRange(date, new DateTime(2024, 1, 7), new DateTime(2024, 2, 20));
        Assert.Equal(GameManager.tempBooking!.media!.media, TestCareer.Read<string>("SELECT Media FROM mediaevents"));

        // The one day more plays the booked day itself: a date of 10 January gives 9 + 1 = 10
        // days.
        TurnTests.Play("Relax", (date - new DateTime(2024, 1, 1)).Days + 1);
        Assert.Equal("Completed", TestCareer.Read<string>("SELECT LogStatus FROM ManagerLogs WHERE LogTag = 'Media'"));
        Assert.True(Attributes.Followers > 0);
    }

    /// <summary>What was at its limit already hasn't changed.</summary>
    [Fact]
    public void An_answer_tells_what_it_has_changed()
    {
        Attributes.maxHealth = Attributes.maxHappiness = 100;
        (Attributes.health, Attributes.happiness) = (50, 100);
        GameManager.subid = "practice_assembly";
        GameManager.YesDialogAnswer();
        // Happiness stood at its maximum, so its gain of 3 isn't listed; from 50 the same answer
        // tells both.
        Assert.Equal($"Health [color={Tone.Bad}]-1[/color]", UIMaster.subEventDetails!.Effects);
        Attributes.happiness = 50;
        GameManager.YesDialogAnswer();
        Assert.Equal($"Health [color={Tone.Bad}]-1[/color]\nHappiness [color={Tone.Good}]+3[/color]", UIMaster.subEventDetails!.Effects);
    }

    [Fact]
    public void Nobody_asks_without_a_task_or_an_outlet()
    {
        TestCareer.Save.Execute("DELETE FROM assignedtasks");
        Assert.Null(Promotion());
        TestCareer.Save.Execute("INSERT INTO assignedtasks (TaskID, TaskType) VALUES (1, 'arrange_interviews')");
        // The task is back, so only the outlets, each with an event of its own now, can keep the
        // question away.
        foreach (var outlet in Catalogue.Query<string>("SELECT media FROM media"))
            TestCareer.Save.Execute("INSERT INTO mediaevents (Media, PromoTrigger) VALUES (?, 31)", outlet);
        Assert.Null(Promotion());
    }

    [Fact]
    public void Five_tours_end_in_five_ways() =>
        Assert.Equal(5, Enumerable.Range(0, 5).Select(_ => GameManager.NewEventDetails("Conclude Tour")!.eventText).Distinct().Count());

    /// <summary>
    /// A placeholder is filled in the letters it is written in: [PRONOUN_SUBJECT] gives SHE. In
    /// small letters [label] has no filling and stays as it stands.
    /// </summary>
    [Theory]
    [InlineData("Female", "[Pronoun_Subject] saw [pronoun_object]. [PRONOUN_SUBJECT]!", "She saw her. SHE!")]
    [InlineData("", "[Pronoun_Object], [Label] and [label]", "Them, Default Label and [label]")]
    [InlineData("Male", "Nothing to fill", "Nothing to fill")]
    public void Placeholders_keep_their_letters(string gender, string text, string filled)
    {
        Attributes.gender = gender;
        Assert.Equal(filled, GameEventsManager.placeholderReplacementService.ReplacePlaceholders(text, null));
    }

    /// <summary>
    /// The step at 50 belongs to the lower word: 50 is Average, 50.5 is Good. A score below zero
    /// still gets a word.
    /// </summary>
    [Theory]
    [InlineData(100, "Amazing")]
    [InlineData(90, "Rave")]
    [InlineData(50.5, "Good")]
    [InlineData(50, "Average")]
    [InlineData(-3, "Abysmal")]
    [InlineData(float.NaN, "N/A")]
    public void Scores_are_told_in_words(float score, string word) => Assert.Equal(word, GameManager.getReviews(score));
}
