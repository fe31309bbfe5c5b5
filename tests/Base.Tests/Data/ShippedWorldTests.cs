/*
 * Checks the databases that are built from the game's content, both against themselves and against
 * what the code can draw. Each entry of Rules carries a query that Every_rule_of_the_world_holds
 * runs through the shared ShippedWorld; any row that comes back is an offender, and Place looks
 * for it in the content files so that the failure says where to edit. Numbers and Missing write
 * pieces of SQL for those queries. Further tests subtract the names that the figures and drawn
 * places know from the names in the data. The last one builds the content twice and compares the
 * results table by table.
 */
using System.Text.RegularExpressions;
using KEL.Content;

namespace KEL.Tests;

/// <summary>
/// What the game's code relies on in the databases it ships with. Add a rule as a line: what must hold, and a query for
/// the rows that break it. The new-save template is `main`, the others are `game` and `achievements`.
/// </summary>
public sealed class ShippedWorldTests(ShippedWorld world) : IClassFixture<ShippedWorld>
{
    /// <summary>
    /// A query may only return what is wrong, so a demand for something that must exist has to be
    /// turned round: the needed names stand in VALUES and those not found are selected, or Missing
    /// or NOT EXISTS makes a row out of the gap. Keep NULL out of the list to the right of NOT IN:
    /// one NULL there makes the condition unknown for every name not found, and the rule would pass
    /// whatever the data holds. The first column should be a text that can be found in the content,
    /// as it is what the failure prints.
    /// </summary>
    public static TheoryData<string, string> Rules => new()
    {
        { "The template is a save of today's version", Missing("DatabaseSettings", $"SettingName = 'DatabaseVersion' AND SettingValue = '{UpgradeDatabase.CurrentVersion}'") },
        { "The weekly checks have their marks", "SELECT column1 FROM (VALUES ('IntegrityCheck1'), ('IntegrityCheck2'), ('IntegrityCheck3')) WHERE column1 NOT IN (SELECT SettingName FROM DatabaseSettings)" },
        { "The desk counts from week 1", "SELECT 'weekTotal ' || COUNT(*) FROM GlobalDesk HAVING COUNT(*) <> 1 OR MAX(weekTotal) <> 1" },
        { "The player has a home to move into", Missing("Inventory", "Category = 'Home'") },
        { "A new save knows nobody yet", "SELECT 'bandmembers' FROM bandmembers UNION SELECT 'recordlabels' FROM recordlabels UNION SELECT 'themetrends' FROM themetrends" },
        { "There are the nine places", "SELECT column1 FROM (VALUES ('Latin America'), ('USA'), ('UK'), ('Europe'), ('Canada'), ('Africa'), ('Japan'), ('South Korea'), ('Oceania')) WHERE column1 NOT IN (SELECT location FROM game.locations)" },
        { "Every genre names a job", "SELECT genre FROM game.genres WHERE Job_1 IS NULL OR Job_1 NOT IN (SELECT Job FROM game.jobs)" },
        { "There is a story to begin with", Missing("game.stories", "1") },
        { "Every moment that tells something finds its words", "SELECT column1 FROM (VALUES ('Single Release'), ('Album Release'), ('Collab Release'), ('Album'), ('Writing'), ('Buy Song'), ('Tour'), ('Conclude Tour'), ('Conclude Tour v2'), ('Empty Halls'), ('Old Songs'), ('Cancel Tour'), ('Prepare Tour'), ('Promo'), ('Free Agent'), ('Contract Terminated'), ('Label Exercises Option'), ('Label Does Not Exercise Option')) WHERE column1 NOT IN (SELECT tag FROM game.randevents)" },
        { "Every question can be answered both ways", "SELECT name FROM game.randevents question WHERE subevent = 1 AND (SELECT COUNT(DISTINCT tag) FROM game.randevents WHERE subeventid = question.name) <> 2" },
        { "A gig of any quality has something to tell", $"{Numbers(100)} SELECT x FROM numbers WHERE NOT EXISTS (SELECT 1 FROM game.randevents WHERE tag = 'Tour' AND x BETWEEN tVar3 AND tVar4 AND minPop = 0 AND MaxPop = 100)" },
        { "Every appearance gets a reaction", $"{Numbers(100)} SELECT Action || ' ' || x FROM game.mediaactions, numbers WHERE NOT EXISTS (SELECT 1 FROM game.vediza WHERE mediumCategory = MediaType AND actionCategory = CoreAction AND x BETWEEN minRating AND maxRating)" },
        { "Any number of awards is news", $"{Numbers(80)} SELECT x FROM numbers WHERE x > 0 AND (SELECT COUNT(DISTINCT eventCategory) FROM game.vediza WHERE eventCategory IN ('Nominees', 'Awards') AND x BETWEEN minRating AND maxRating) < 2" },
        { "Moments that wait for a card have one", "SELECT column1 FROM (VALUES ('careerDecision'), ('newSingle'), ('newCollabRelease'), ('newRelease'), ('newVideo'), ('bandRetreatStarted'), ('bandRetreatEnded'), ('vacationEnded'), ('1mListeners'), ('10mListeners'), ('50mListeners'), ('100mListeners'), ('contractEnded'), ('bandFired'), ('traitRevealRecordingPositive'), ('traitRevealRecordingNegative'), ('traitRevealRecordingNeutral'), ('traitRevealSlowBurn'), ('traitRevealTimeless'), ('traitRevealRadioDarling'), ('illegalSamplingCaught'), ('studioLossRisk')) WHERE NOT EXISTS (SELECT 1 FROM game.GameEvents WHERE Requirements LIKE '%\"' || column1 || '\"%')" },
        { "Somebody raises the flags that cards wait for", "SELECT DISTINCT value FROM game.GameEvents, json_tree(Requirements) WHERE path LIKE '%.activeFlags' AND value NOT IN (SELECT value FROM game.GameEvents, json_tree(Options) WHERE key = 'newFlag') AND value NOT IN ('isTouring', 'isSongwriting', 'isVacationing', 'isFilmingVideo', 'hasToured', 'isStreamingAll', 'hasManager', 'careerDecision', 'newSingle', 'newCollabRelease', 'newRelease', 'newVideo', 'bandRetreatStarted', 'bandRetreatEnded', 'vacationEnded', 'contractEnded', 'bandFired', 'illegalSamplingCaught', 'studioLossRisk', 'introducedToProducerBySongwriter') AND value NOT LIKE 'traitReveal%' AND value NOT LIKE '%mListeners'" },
        { "Cards wait for activities that there are", "SELECT DISTINCT value FROM game.GameEvents, json_tree(Requirements) WHERE key = 'activity' AND value NOT IN (SELECT Tag FROM game.menulevels UNION SELECT 'Start Camp')" },
        { "Flags that cards lower or shy away from are raised somewhere", "SELECT DISTINCT value FROM (SELECT value FROM game.GameEvents, json_tree(Options) WHERE key = 'deleteFlag' UNION SELECT value FROM game.GameEvents, json_tree(Requirements) WHERE path LIKE '%.dontLaunchIfFlagActive') WHERE value <> '' AND value NOT IN (SELECT value FROM game.GameEvents, json_tree(Options) WHERE key = 'newFlag') AND value NOT IN ('isTouring', 'isSongwriting', 'isStreaming', 'isStreamingAll', 'hasManager', 'hasSongwriter', 'hasProducer', 'introducedToProducerBySongwriter', 'newRelease', 'hasToured', 'isVacationing')" },
        { "A hall holds what its kind holds", "SELECT Venue FROM game.venues WHERE CASE Size WHEN 'Bars & Clubs' THEN Capacity BETWEEN 50 AND 999 WHEN 'Medium Halls' THEN Capacity BETWEEN 1000 AND 4999 WHEN 'Large Halls' THEN Capacity BETWEEN 5000 AND 20000 WHEN 'Stadiums' THEN Capacity BETWEEN 20001 AND 120000 ELSE 0 END = 0" },
        { "Awards are for genres that there are", "SELECT value FROM game.awards, json_each('[' || replace(replace(substr(Genre, instr(Genre, '(') + 1), ')', ''), '''', '\"') || ']') WHERE Genre <> '' AND value NOT IN (SELECT genre FROM game.genres)" },
        { "Nobody but a soloist is the best woman or man", "SELECT Award FROM game.awards WHERE DbTable = 'Bands' AND Gender <> '' AND Members <> 1" },
        { "A story that is begun goes on", "SELECT value FROM game.GameEvents, json_tree(Options) WHERE key = 'newFlag' AND value LIKE 'chain%' AND NOT EXISTS (SELECT 1 FROM game.GameEvents WHERE Requirements LIKE '%\"activeFlags\":[\"' || value || '\"]%')" },
        { "Activities that are carried out take time", "SELECT Desc FROM game.menulevels WHERE lastMenu = 1 AND DaysToIncrease < 1 AND Tag NOT IN ('Gift', 'Buy Song', 'Personal Studio')" },
        { "A first day that tells something finds its words", "SELECT Tag FROM game.menulevels WHERE firstevent = 1 AND Tag NOT IN (SELECT tag FROM game.randevents WHERE firstevent = 1)" },
        { "A destination is found by its name", "SELECT Desc FROM game.menulevels WHERE Desc IN (SELECT Desc FROM game.menulevels WHERE Tag = 'Holiday' AND Level = 2) GROUP BY Desc HAVING COUNT(*) > 1" },
        { "The first home of a story can be rented", "SELECT Home FROM game.stories WHERE Home NOT IN (SELECT ItemTitle FROM game.ShopItems WHERE Category = 'Home')" },
        { "One to three influencers film a reaction", $"{Numbers(100)} SELECT x FROM numbers WHERE (SELECT COUNT(*) FROM game.media WHERE medium = 'Influencer' AND x BETWEEN minPop AND maxPop) NOT BETWEEN 1 AND 3" },
        { "A newcomer gets on air at home", "SELECT location || ' ' || column1 FROM game.locations, (VALUES ('TV'), ('Radio')) WHERE NOT EXISTS (SELECT 1 FROM game.media WHERE media.location = locations.location AND medium = column1 AND popularity <= 15 AND interview AND performance AND genre IS NULL)" },
        { "Genres have their proper names", "SELECT media FROM game.media WHERE genre NOT IN (SELECT genre FROM game.genres) UNION SELECT CampName FROM SongwritingCamps WHERE GenreFocus NOT IN (SELECT genre FROM game.genres) UNION SELECT FestivalName FROM game.Festivals, json_each(PreferredGenres) WHERE value NOT IN (SELECT genre FROM game.genres) UNION SELECT Awardshow FROM game.awardshows, json_each('[\"' || replace(Genre, ', ', '\",\"') || '\"]') WHERE Genre <> '' AND value NOT IN (SELECT genre FROM game.genres)" },
        { "Places have their proper names", "SELECT media FROM game.media WHERE location NOT IN (SELECT location FROM game.locations) UNION SELECT Awardshow FROM game.awardshows WHERE WhereLocation NOT IN (SELECT location FROM game.locations) UNION SELECT Award FROM game.awards WHERE WhereLocation NOT IN (SELECT location FROM game.locations UNION SELECT 'World') UNION SELECT name FROM game.artists WHERE location NOT IN (SELECT location FROM game.locations)" },
        { "Printed logos belong to labels", "SELECT ItemTitle FROM game.ShopItems WHERE pString <> 'VudovEzezer' AND pString NOT IN (SELECT Label FROM game.recordlabels)" },
        { "A festival finds a place to stand in", "SELECT FestivalName FROM game.Festivals f WHERE HasNewVenueEachYear = 1 AND (SELECT COUNT(*) FROM game.venues WHERE venues.Region = f.Region AND Capacity BETWEEN MinVenueCapacity AND MaxVenueCapacity) < 2" },
        { "Enough acts are known enough for a festival's slot", "SELECT SlotName FROM game.FestivalLineupSlots s JOIN game.Festivals f USING (FestivalID) WHERE (SELECT COUNT(*) FROM game.bands WHERE performer = 1 AND USAPop >= MinPopularityRequired AND (f.PreferredGenres IS NULL OR genre IN (SELECT value FROM json_each(f.PreferredGenres)))) < 4" },
        { "Songs can be written for beginners and for masters of every genre", "SELECT genre FROM game.bands WHERE performer = 1 GROUP BY genre HAVING MIN(talent) >= 70 OR MAX(talent) < 85" },
        { "Every genre finds a playlist on the platform that a career needs", "SELECT genre FROM game.genres WHERE NOT EXISTS (SELECT 1 FROM game.playlists p JOIN game.genrestostyles s ON s.Style = p.style WHERE s.Genre = genres.genre AND platform = 'Ruveveriv' AND isCalculated = 0)" },
        { "Merchandise can be unlocked", "SELECT ProductType FROM game.merchinventory WHERE ProductType NOT IN (SELECT ProductType FROM merchLock)" },
    };

    /// <summary>
    /// Each rule is a test case of its own, so one broken rule does not hide the next. The pattern
    /// "is var found" names the result inside the condition, and the message can then use it
    /// without running the query again. At most twenty offenders are looked up and listed, as each
    /// lookup reads content files.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rules))]
    public void Every_rule_of_the_world_holds(string rule, string offenders) => Assert.True(world.Find(offenders) is var found && found.Count == 0,
        $"{rule}: {string.Join(", ", found.Take(20).Select(row => Place(offenders, row)))}");

    /// <summary>
    /// The part is a column of charmodels and goes into the SQL as it stands; the list is a key of
    /// Figures.Plan.Lists. Except keeps the names that some artist uses and the figures lack, so a
    /// part that no artist wears is no failure. NULL, an artist without that part, is left out.
    /// </summary>
    [Theory]
    [InlineData("hair", "HairListgo")]
    [InlineData("eyebrow", "EyebrowListgo")]
    [InlineData("nose", "NoseListgo")]
    [InlineData("eyes", "EyeListgo")]
    [InlineData("eyebase", "EyebaseListgo")]
    [InlineData("bodyType", "BodyListgo")]
    [InlineData("skinMaterial", "SkinMatList")]
    public void Artists_are_made_of_parts_that_the_figures_have(string part, string list) =>
        Assert.Empty(world.Find($"SELECT DISTINCT {part} FROM game.charmodels WHERE {part} IS NOT NULL").Except(Figures.Plan!.Lists[list]));

    /// <summary>
    /// A place may be drawn either as a place or as the set of a moment, so both lists of names are
    /// joined before the subtraction. Activities without a place are not asked.
    /// </summary>
    [Fact]
    public void Activities_lead_to_places_that_are_drawn() =>
        Assert.Empty(world.Find("SELECT DISTINCT Place FROM game.menulevels WHERE Place IS NOT NULL").Except([.. Art.Place.Names, .. Art.Moment.Sets]));

    /// <summary>An unknown place would quietly be somebody's first home.</summary>
    [Fact]
    public void Stories_happen_in_places_that_are_drawn() =>
        Assert.All(world.Find("SELECT DISTINCT Background FROM game.GameEvents WHERE Background IS NOT NULL").SelectMany(place => place.Split('+')),
            part => Assert.True(part == "home" || Art.Place.Names.Contains(part) || Art.Moment.Sets.Contains(part) || Art.Place.IsLayer(part), part));

    /// <summary>
    /// Guards against anything in the build that changes from run to run, such as the order in
    /// which files are read, random values or the clock. Both builds start from the same content
    /// and go into folders of their own.
    /// </summary>
    [Fact]
    public void Two_builds_of_the_same_content_are_equal()
    {
        var (first, second) = (Directory.CreateTempSubdirectory("backline").FullName, Directory.CreateTempSubdirectory("backline").FullName);
        try
        {
            // Build must come back with nothing in its result before the databases are worth
            // comparing.
            Assert.Empty(new World(ShippedWorld.Content, first).Build());
            Assert.Empty(new World(ShippedWorld.Content, second).Build());
            foreach (var name in (string[])["GameData.db", "PlayerData.db", "AchievementData.db"])
            {
                // The first build is opened as main and the second attached to the same connection
                // as other, so that one query can see both. The connection is closed at the end of
                // each round, before the folders are deleted.
                using var data = ShippedWorld.Open(first, name);
                ShippedWorld.Attach(data, second, name, "other");
                foreach (var table in data.Query<string>("SELECT name FROM main.sqlite_master WHERE type = 'table'"))
                {
                    // EXCEPT works one way only: it finds rows of the left side that the right
                    // side lacks, so it is run in both directions and the counts are added. With
                    // rowid among the columns the order of the rows matters too: A, B against B, A
                    // gives 2 + 2 = 4 differences, and repeated rows are not merged into one. It
                    // also means that a table made WITHOUT ROWID would make the query fail.
                    var differing = data.ExecuteScalar<int>(
                        $"SELECT COUNT(*) FROM (SELECT rowid, * FROM main.\"{table}\" EXCEPT SELECT rowid, * FROM other.\"{table}\")")
                        + data.ExecuteScalar<int>(
                            $"SELECT COUNT(*) FROM (SELECT rowid, * FROM other.\"{table}\" EXCEPT SELECT rowid, * FROM main.\"{table}\")");
                    Assert.True(differing == 0, $"{table} of {name} differs");
                }
            }
        }
        finally
        {
            // The folders go even when a build or a comparison has failed.
            Directory.Delete(first, recursive: true);
            Directory.Delete(second, recursive: true);
        }
    }

    /// <summary>The offender with the file and line it stands in, where the table that the query begins with has it.</summary>
    private static string Place(string query, string offender)
    {
        // Takes the first FROM that is followed by a name and drops the database before it: "FROM
        // game.genres" gives genres. A FROM with a bracket behind it, as in "FROM (VALUES", does
        // not match, so the search goes on to the table of the subquery. Queries that start with
        // Numbers give "numbers", the name of the recursive list.
        var table = Regex.Match(query, @"FROM (?:game\.|achievements\.)?(\w+)").Groups[1].Value;
        // A table's content is looked for by file name, with any extension and in any folder below
        // the content's root.
        foreach (var file in Directory.EnumerateFiles(ShippedWorld.Content, table + ".*", SearchOption.AllDirectories))
        {
            // The first line that contains the offender's text is taken, so a short offender may
            // point to an earlier line that merely contains it too.
            var line = Array.FindIndex(File.ReadAllLines(file), text => text.Contains(offender));
            // FindIndex gives -1 when no line matches, and the next file is tried. It counts from
            // 0, so 1 is added for the number that an editor shows.
            if (line >= 0)
                return $"{offender} ({Path.GetRelativePath(ShippedWorld.Content, file)}:{line + 1})";
        }
        // Offenders put together from several columns, or 'none' from Missing, need not stand in
        // any file; they are then shown without a place.
        return offender;
    }

    /// <summary>
    /// Opens a query with a list of the whole numbers from 0 up to and including the last: with
    /// 100, x = 99 still adds 100, and 100 adds nothing more, which makes 101 rows. The caller's
    /// SELECT has to follow directly. A rule that has no use for 0 must leave it out itself, as the
    /// one about awards does with x &gt; 0.
    /// </summary>
    private static string Numbers(int last) => $"WITH RECURSIVE numbers(x) AS (SELECT 0 UNION ALL SELECT x + 1 FROM numbers WHERE x < {last})";

    /// <summary>
    /// Turns a row that must exist into an offender: the query gives the single row 'none' when
    /// nothing in the table meets the condition, and no row otherwise. The condition is put into
    /// the SQL as it stands; "1" is true for every row, so it only asks that the table is not
    /// empty.
    /// </summary>
    private static string Missing(string table, string condition) => $"SELECT 'none' WHERE NOT EXISTS (SELECT 1 FROM {table} WHERE {condition})";
}
