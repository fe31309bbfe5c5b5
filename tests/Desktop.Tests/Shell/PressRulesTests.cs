/*
 * Runs a table of presses through PressRules.WhyNot, which tells a press that is meant from one
 * that merely follows on the last. A row holds the press before, the seconds that have passed
 * since, the new press and a Front for what lies there at that moment, together with whether it
 * should count. WhyNot answers null for a press that counts and gives a reason otherwise. Time is
 * handed in as plain numbers, so the test needs neither a window nor a clock, and the rows don't
 * depend on one another.
 */
using Avalonia;
using static KEL.Desktop.PressKind;

namespace KEL.Desktop.Tests;

/// <summary>
/// The times share one scale, on which the last press is at 0 and Seen is the moment from which the
/// front could be seen. The studio's next price has Seen 0.6: at 1.3 it has been there for 0.7
/// seconds and the press is refused, at 1.7 for 1.1 seconds and it counts. Rows often come in such
/// pairs, one on either side of a limit. Whoever changes a limit in the rules should look for the
/// pair around it.
/// </summary>
public class PressRulesTests
{
    /// <summary>It has been seen for long, and nothing has been pressed on it but the last press.</summary>
    private static readonly Front page = new(Seen: -9), card = new(Seen: -9, Answers: 3);

    /// <summary>It has come soon after the last press.</summary>
    private static readonly Front nextPage = new(0.1, Asked: 0);

    /// <summary>So many seconds after the last press comes the next one, in the same place. Where there is none the hand has moved since.</summary>
    [Fact]
    public void A_press_counts_if_it_is_meant()
    {
        (string Story, Press? Last, double Later, Press Press, Front Front, bool Counts)[] cases =
        [
            ("A double click opens one page and nothing on it", Click("Desert Retreat"), 0.3, Click("Shop"), nextPage, false),
            ("Whoever has written a song can leave it at once", Click("Write the song", Decides), 0.6, Click("Not now"), nextPage, true),
            ("Tiles that only open others are pressed one after the other", Click("Write Songs"), 0.6, Click("Write Songs (solo)"), page, true),
            ("So are the steps of a release", Click("Choose regions"), 0.6, Click("Set the marketing"), page, true),
            ("The release itself waits until its last step has been seen", Click("Set the marketing"), 0.9, Click("Schedule the release", Decides), page, false),
            ("So does the week that lies under the hand", Click("Desert Retreat"), 0.9, Click("1 Week", Decides), page, false),
            ("Whoever has looked at the weeks can choose one", Click("Desert Retreat"), 1.1, Click("1 Week", Decides), page, true),
            ("An advert that is booked leaves its list, and a dearer one moves up: it isn't booked as well", Click("Book Flyers", Decides), 0.9, Click("Book Bus Sides", Decides), page, false),
            ("Songs for a setlist leave their list, too, and are chosen one after the other", Click("Tide"), 0.6, Click("Ebb"), page, true),
            ("A studio is bought, and Enter closes the message: the hand still rests where the next one costs more", Click("Buy for $1,500", Decides), 1.3, Click("Buy for $3,000", Decides), new(0.6, Asked: 0.5), false),
            ("Whoever has seen the new price can pay it", Click("Buy for $1,500", Decides), 1.7, Click("Buy for $3,000", Decides), new(0.6, Asked: 0.5), true),
            ("What a click has opened in its place a double click doesn't close again", Click("Sounds on"), 0.2, Click("Sounds off"), page, false),
            ("Plus counts each click", Click("More Singing", Repeats), 0.1, Click("More Singing", Repeats), page, true),
            ("A double click goes back by one page", Click("Back", LeadsBack), 0.15, Click("Back", LeadsBack), nextPage, false),
            ("Whoever goes back by several pages doesn't look at them", Click("Back", LeadsBack), 0.3, Click("Back", LeadsBack), nextPage, true),
            ("Back at the first page they open nothing that lies there", Click("Back", LeadsBack), 0.8, Click("Dressing room"), nextPage, false),

            ("A story that comes by itself can't have been read yet, wherever the hand was going", null, 0.9, Click("Help her", Decides), new(Seen: 0, Answers: 3), false),
            ("Whoever has read it answers it", null, 1.1, Click("Help her", Decides), new(Seen: 0, Answers: 3), true),
            ("A question that one has asked for can be answered soon", null, 0.5, Click("Yes", Decides), new(0.2, Asked: 0, Answers: 2), true),
            ("\"Think it over\" leads to other careers: none is chosen by a second click", Click("Think it over", Decides), 0.7, Click("Producer", Decides), card, false),
            ("What an answer has led to is to be read", Click("Help her", Decides), 0.7, Click("Continue", Decides), card with { Answers = 1 }, false),
            ("Messages are closed one after the other", Click("Yes", Decides), 0.6, Click("OK"), new(0.1, Asked: 0, Answers: 1), true),
            ("So are those that a week brings in a row: the hand is there for the next one", Click("OK") with { IsOnCard = true }, 1.1, Click("OK"), new(0.8, Answers: 1), true),
            ("But not before it can have been noticed", Click("OK") with { IsOnCard = true }, 1, Click("OK"), new(0.8, Answers: 1), false),

            ("Whoever knows the way is on it before they have looked", null, 0.3, Click("Loft"), new(0.2, Asked: 0), true),
            ("A page that comes by itself isn't pressed by the click for what was there before", null, 0.3, Click("Loft"), new(0.2), false),
            ("Nor is a celebration closed by it", null, 0.4, Click("Continue"), new(0, Answers: 1), false),
            ("What isn't drawn yet can't be pressed", null, 0.3, Click("Loft"), new(double.PositiveInfinity, Asked: 0), false),

            ("Enter that is struck twice opens one page", Key("Homes"), 0.1, Key("Loft"), new(0.05, Asked: 0), false),
            ("So does Enter that is held", Key("Homes"), 0, Key("Loft"), new(0.05, Asked: 0), false),
            ("Whoever strikes it again goes on", Key("Homes"), 0.3, Key("Loft"), new(0.05, Asked: 0), true),
            ("Enter that is held on plus counts on", Key("More Singing", Repeats), 0, Key("More Singing", Repeats), page, true),
            ("Enter closes messages as fast as they come", Key("OK"), 0.3, Key("OK"), new(0.2, Asked: 0, Answers: 1), true),
            ("It closes none that comes up as something else is opened by it", Key("Homes"), 0.6, Key("OK"), new(0.5, Answers: 1), false),
            ("It closes none that comes up while it passes a tour's evenings", null, 0.6, Key("OK"), new(0, Answers: 1, IsBetweenEvenings: true), false)
        ];
        // The test for null binds before the comparison, so a row is kept when Counts differs from
        // "there is no reason against it". The press is made with time 0 and gets its real one
        // here, while the last press stays at 0. The stories of the rows that went wrong are
        // collected and compared with an empty list, so a failing run names them together instead
        // of stopping at the first.
        Assert.Equal([], cases.Where(row => row.Counts != PressRules.WhyNot(row.Press with { Time = row.Later }, row.Last, row.Front) is null).Select(row => row.Story));
    }

    /// <summary>
    /// Clicks share one point, as if the hand had not moved, so two of them differ only by name,
    /// kind and what a row sets itself. The name is passed on twice: equal names stand for the same
    /// button pressed again, as with "More Singing", and different ones for something else in its
    /// place, as with "Sounds on" and "Sounds off".
    /// </summary>
    private static Press Click(string name, PressKind kind = Once) => new(0, new Point(200, 300), name, name, kind);
    /// <summary>
    /// A key is a click without a place, so rules that ask where the hand rests have nothing to
    /// compare. The copy made by "with" keeps the name and the kind.
    /// </summary>
    private static Press Key(string name, PressKind kind = Once) => Click(name, kind) with { Place = null };
}
