/*
 * Plays a career for a while, saves it, copies its database, then leaves and loads it again and
 * expects no difference. Changed compares the tables with the copy in SQL, and State compares the
 * career object property by property. The kinds of one test case follow each other in the same
 * career, so later ones also carry what earlier ones left.
 */
using System.Text.Json;

namespace KEL.Tests;

/// <summary>Whoever goes back to the main menu and opens the career again finds it as it was.</summary>
public sealed class OpenedCareerTests : IDisposable
{
    /// <summary>Tables that differ all the same, and why.</summary>
    private static readonly Dictionary<string, string> written = new()
    {
        ["SavedState"] = "sealed anew with each save; what it holds is compared by itself",
        ["PlayerState"] = "what stories ask about the player, noted anew before each question",
        ["WorldState"] = "what posts are written from, with the moment at which it was noted",
    };

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <param name="band">Whoever bears their own name is player and act in one.</param>
    [Theory]
    [InlineData("", "Artist", "Producer")]
    [InlineData("The Wishes", "Songwriter", "Triple Threat", "Artist")]
    public void Opening_a_career_changes_nothing_in_it(string band, params string[] kinds)
    {
        game.Create(1, "Ana", "O'Hara", band);
        foreach (var kind in kinds)
        {
            // "Triple Threat" becomes the flag "careerTransitionTripleThreat"; that the career
            // really changed is checked with the result below.
            OutcomesManager.ApplyEffect(new EffectData
            {
                effectType = "newFlag", textValue = "careerTransition" + kind.Replace(" ", ""), outcomeContext = new Outcome()
            });
            // Gives each kind something of its own to keep: a commissioned song, a planned single
            // or a label with a contract.
            if (kind != "Artist")
                WorkForOthers();
            else if (band == "")
                PlanSingle();
            else
                OwnLabel();
            TurnTests.Play("Writing", 7);

            // The order matters: the copy has to hold what the load will read, and the state has
            // to be taken while the career is still open.
            GameManager.SaveGame();
            var before = $"{game.Folder}/before.db";
            TestGame.Save.CopyTo(before);
            var state = State();
            TestGame.Leave();
            game.Load(1);
            // Differences are joined into one text, so a failure names each table, column and
            // property instead of only saying that something changed.
            Assert.Equal((kind, ""), (AchievementManager.playerStats.CareerType, string.Join('\n', Changed(before).Concat(State().Except(state)))));
        }
        Assert.Empty(game.Errors);
    }

    private static void PlanSingle()
    {
        // The song is recorded but its disc isn't released yet, so the plan itself has to survive.
        // The date is stored twice, as seconds and as text, both from this one day.
        var friday = GameCalendar.FridayFrom(GameCalendar.Today);
        TestGame.Save.Execute("""
            INSERT INTO Songs (SongID, Band, Player, Song, Genre, Subject, WrittenQuality, RecordedQuality, Recorded, ThemeRating, PlayerWritten, SongwriterName, ProducerName, Single, SingleTitle)
                VALUES (900001, ?1, 1, 'Rain', 'Pop', 'Love', 60, 60, 1, 80, 1, ?1, ?1, 1, 'Rain');
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Genre, Quality, Player, Released, isApproved, usesNewDateAPI, ReleaseDateUNIX, ReleaseDateString) VALUES (900001, 'Rain', ?1, 'Single', 'Pop', 60, 1, 0, 1, 1, ?2, ?3);
            INSERT INTO songsdiscs (DiscID, SongID) VALUES (900001, 900001)
            """, GameManager.bandName, GameCalendar.ToSeconds(friday), friday.ToString("yyyy. MM. dd"));
    }

    /// <summary>An act asks for a song, and puts it out.</summary>
    private static void WorkForOthers()
    {
        // Sorted, so the same career always yields the same act.
        var act = TestGame.Save.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE performer = 1 ORDER BY BandId LIMIT 1")!;
        // Success is certain, and both outcomes name a single, so the request doesn't depend on
        // luck for its format. Only a songwriter gets a request that isn't for a producer.
        WorkRequestManager.CreateWorkRequestInvite(new()
        {
            RequesterName = act.name, RequesterGenre = act.genre, SongTitle = "For " + AchievementManager.playerStats.CareerType,
            IsProducerRequest = AchievementManager.playerStats.CareerType != "Songwriter",
            SuccessChance = 100, SuccessReleaseType = "single", FailureReleaseType = "single"
        });
        // Takes the player's way: open the card, let the game run a moment, take the first choice.
        // The choice is made without a click, so the dialog is cleared by hand.
        Invitations.Pending().Find(card => card.InviteType == "Work Request")!.Open();
        Loop.Tick(0.1);
        OutcomesManager.HandlePlayerChoice(0);
        XamlManager.MainViewModel!.ActiveDialog = null;
    }

    private static void OwnLabel()
    {
        PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
        // The newest act, where WorkForOthers takes the oldest. It is moved to the label before
        // the contract is made.
        var act = TestGame.Save.ExecuteScalar<int>("SELECT MAX(BandId) FROM bands WHERE performer = 1");
        TestGame.Save.Execute("UPDATE bands SET company = 'Night Heron Records' WHERE BandId = ?", act);
        ProposedSongsManager.CreatePlayerNPCContract(0, act, int.Parse(LabelManagerHelper.CurrentLabelFromDatabase!.Id), 50_000, 0.2f, 2, 24, "Standard Deal");
    }

    /// <summary>
    /// One line per property, so Except can pick out the changed ones, and a property added to Save
    /// is compared without a change here.
    /// </summary>
    private static List<string> State() =>
        [.. typeof(Save).GetProperties().Select(member => $"{member.Name}: {JsonSerializer.Serialize(member.GetValue(GameManager.Career))}")];

    /// <summary>Where the open career differs from a copy of it.</summary>
    private static IEnumerable<string> Changed(string copy)
    {
        TestGame.Save.Execute("ATTACH DATABASE ? AS old", copy);
        // The list comes from the database, so new tables are compared too unless they are named
        // in written.
        foreach (var table in TestGame.Save.Query<string>("SELECT name FROM main.sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
            .Except(written.Keys))
        {
            // Asks in both directions, since EXCEPT finds only what the left side has more: rows
            // 1, 2, 3 against 1, 2, 4 count as 2, one added and one lost.
            if (Count($"(SELECT rowid FROM main.{table} EXCEPT SELECT rowid FROM old.{table})") + Count($"(SELECT rowid FROM old.{table} EXCEPT SELECT rowid FROM main.{table})") is > 0 and var rows)
                yield return $"{table}: {rows} rows";
            var columns = TestGame.Save.Query<string>("SELECT name FROM pragma_table_info(?, 'main')", table);
            // Compares rows that both sides have. IS NOT treats two NULLs as equal and a NULL
            // beside a value as different, where <> would yield NULL and miss the change.
            string Differing(IEnumerable<string> some) =>
                $"main.{table} now JOIN old.{table} was ON was.rowid = now.rowid WHERE ({List("now", some)}) IS NOT ({List("was", some)})";
            // One query over all columns settles an unchanged table; only a changed one is asked
            // column by column.
            if (Count(Differing(columns)) == 0)
                continue;
            foreach (var column in columns.Where(column => Count(Differing([column])) > 0))
                yield return $"{table}.{column}";
        }

        // For "now" with Song and Genre this gives now."Song", now."Genre"; the quotes allow
        // column names that are SQL keywords.
        static string List(string table, IEnumerable<string> columns) => string.Join(", ", columns.Select(column => $"{table}.\"{column}\""));
    }

    private static int Count(string rows) => TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM " + rows);
}
