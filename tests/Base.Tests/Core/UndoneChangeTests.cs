/*
 * Checks that a failed transaction takes back both the rows in the save and the career objects in
 * memory. The first test lets a trigger break the release of an album during a turn, then removes
 * it and plays on, so that anything left over from the first attempt would be counted twice. The
 * second changes the career in many ways inside InTransaction, throws, and compares values as well
 * as object identities.
 */
using System.Text.Json;

namespace KEL.Tests;

/// <summary>What a change did to the career in memory goes back with its rows.</summary>
public sealed class UndoneChangeTests : IDisposable
{
    private readonly TestGame game = new();

    public UndoneChangeTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_album_that_comes_out_at_the_second_attempt_is_paid_and_counted_once()
    {
        var label = Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels LIMIT 1")!;
        TestGame.Save.Execute("UPDATE recordlabels SET Professionalism = 'Professional'");
        ContractManager.Begin(label, new()
        {
            RecordLabel = label.Label, KType = "Traditional", ContractLength = "Option Periods", Albums = 2, AlbumsLeft = 2, RecordAdvance = 50_000
        });
        TestGame.Save.Execute("INSERT INTO Songs (SongID, Band, Player, Song, Genre, RecordedQuality, Recorded) VALUES (900001, ?, 1, 'Rain', 'Pop', 70, 1)",
            GameManager.bandName);
        // The album is approved, unreleased and due today, so the next turn tries to release it.
        TestGame.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Genre, Quality, Player, isApproved, Released, ReleaseDateUNIX, RecordCompanyId, ContractID) VALUES (900001, 'Weather', ?, 'Album', 'Pop', 70, 1, 1, 0, ?, ?, ?);
            INSERT INTO songsdiscs (SongID, DiscID) VALUES (900001, 900001)
            """, GameManager.bandName, GameCalendar.ToSeconds(GameCalendar.Today), label.Recid, RecordDeal.Current().ContractID);

        // It fails when the advance is paid already.
        TestGame.Save.Execute("CREATE TRIGGER broken BEFORE UPDATE OF isPendingRelease ON Songs BEGIN DELETE FROM nowhere; END");
        // The trigger deletes from a table that does not exist, so the first update of
        // isPendingRelease raises an error in the middle of the release.
        TurnTests.Play("Relax", 7);
        Assert.Contains(game.Errors, line => line.Contains("week.release failed"));
        // The turn goes on after the logged failure, but the advance, the album count and the
        // statistics stand as before it.
        Assert.Equal((0, 2, 0), (Finances.advanceIncome, ContractManager.playerContract.AlbumsLeft, AchievementManager.playerStats.LPsReleased));

        TestGame.Save.Execute("DROP TRIGGER broken");
        TurnTests.Play("Relax", 7);
        Assert.Equal(1, TestGame.Save.ExecuteScalar<int>("SELECT Released FROM Discs WHERE DiscID = 900001"));
        // One release in all: 50,000 paid once, 2 - 1 = 1 album left and one LP counted.
        Assert.Equal((50_000, 1, 1), (Finances.advanceIncome, ContractManager.playerContract.AlbumsLeft, AchievementManager.playerStats.LPsReleased));
        game.Errors.Clear();
    }

    [Fact]
    public void Whoever_holds_a_part_of_the_career_holds_the_same_part_as_before()
    {
        var career = GameManager.Career;
        TurnNews.TellMessage("Before", "");
        career.weekMoney["Merch"] = 5;
        career.activity = new() { Session = new() { SongIDs = [1, 2] } };
        // The references are taken before the change, so that the end of the test can tell a
        // restored object from a new one with equal contents.
        var (news, entry, activity, before) = (career.news, career.news[^1], career.activity, State());
        // The changes differ in kind on purpose: objects replaced or set to null, lists cleared or
        // extended, dictionary entries added and properties overwritten.
        Assert.Throws<InvalidOperationException>(() => TestGame.Save.InTransaction(() =>
        {
            Attributes.AddToMoney(100_000, Finances.Merch);
            (career.playerContract, career.activity) = (new() { Albums = 9 }, null);
            activity.Session!.SongIDs.Clear();
            activity.Session.Played[1] = 50;
            (entry.Text, entry.Values["x"]) = ("changed", "y");
            career.news.Clear();
            PublicOpinionsManager.AddOpinion(new ThiefOpinion());
            career.playerStats.MaxedOutSkillLines.Add(7);
            // This inner transaction ends well, yet the day has to go back too when the outer one
            // fails.
            TestGame.Save.InTransaction(() => GameManager.day = 6);
            throw new InvalidOperationException();
        }));
        Assert.Equal(before, State());
        // Equal text is not enough: whoever kept a reference from before must still hold the
        // object that the career uses.
        Assert.Same(news, career.news);
        Assert.Same(entry, career.news[^1]);
        Assert.Same(activity, career.activity);

        // The whole save state as JSON, so one comparison covers every value that is saved.
        static string State() => JsonSerializer.Serialize(GameManager.createSaveState());
    }
}
