/*
 * Carries out story effects that involve songwriters: meeting, hiring and partnering with them,
 * learning, writing together and competing. A handler takes its details from EffectData, changes
 * the database and returns whether the effect took hold; flags record what happened. Meet adds a
 * new contact and Engage changes a known one, and the collaboration handlers build on both.
 * Co-writing and lessons pack a text and a number into one value, which Parts takes apart.
 */
using System.Globalization;

namespace KEL;

/// <summary>Stories in which the player meets or engages a songwriter. Each leaves a flag that later stories ask for.</summary>
public static class MeetSongwriterEvent
{
    private static readonly string[] highPlaces = ["Studio", "Awards Show", "Music Conference", "Industry Party"];
    private static readonly string[] lowPlaces = ["Bar", "Cafe", "Open Mic", "Local Venue"];

    /// <summary>To work together for good counts as much as the best song that two can make.</summary>
    private const float BestSong = 100;

    public static bool HandleMeetSongwriterAtLocation(EffectData data)
    {
        // The flag drops spaces, so "Open Mic" leaves "metSongwriterAt_OpenMic". Without a place
        // the level is drawn as for an unlisted one.
        var place = data.textValue ?? "";
        return Meet(DetermineLevelByLocation(place), "metSongwriterAt_" + place.Replace(" ", ""), gender: data.outcomeContext?.gender);
    }

    public static bool HandleIntroducedToSongwriter(EffectData data) =>
        Meet(Rand.Int(2, 4), "hasIntroducedSongwriter", data.textValue, gender: data.outcomeContext?.gender);
    /// <summary>
    /// The genre is both the songwriter's specialty and the end of the flag, where its spaces are
    /// kept.
    /// </summary>
    public static bool HandleUnlockGenreViaSongwriter(EffectData data) =>
        Meet(2, "unlockedGenre_" + data.textValue, genre: data.textValue, gender: data.outcomeContext?.gender);

    /// <summary>
    /// The value is the songwriter's id, or 0 for the one the story brought earlier. The flag is
    /// left only if Engage finds somebody.
    /// </summary>
    public static bool HandleHireSongwriter(EffectData data) =>
        Engage("Songwriter", data.value, "isHired = 1") > 0 && GameManager.CreateNewFlag("hasSongwriter");

    /// <summary>
    /// A place matches when it contains a listed word, case included, and high places are tested
    /// first. Rand.Int leaves out its upper bound: "Recording Studio" gives level 2 or 3, "Cafe" 1
    /// or 2, and other places 1 to 3.
    /// </summary>
    internal static int DetermineLevelByLocation(string place) =>
        highPlaces.Any(place.Contains) ? Rand.Int(2, 4) : lowPlaces.Any(place.Contains) ? Rand.Int(1, 3) : Rand.Int(1, 4);

    /// <summary>
    /// The order matters, since each step runs only if the one before succeeded: nobody is
    /// generated without room for a contact, and the flag comes last so that it stands for a
    /// meeting that took place.
    /// </summary>
    internal static bool Meet(int level, string flag, string? affiliation = null, string? genre = null, string? gender = null) =>
        OutcomesManager.HasRoom(ContactLimitHelper.CanAddSongwriter())
            && SongwriterGenerator.GenerateSongwriter(level, StoryContact.NewName, affiliation: affiliation, gender: gender, genreSpecialty: genre)
            && StoryContact.Meet("Songwriter") && GameManager.CreateNewFlag(flag);

    /// <summary>Changes a contact whom the player knows, and brings them closer: together they work better, or for less. A story can't know an id: without one it means whom its first part has brought.</summary>
    /// <param name="kind">"Songwriter" or "Producer".</param>
    /// <returns>The contact's id, or 0 when there is nobody.</returns>
    internal static int Engage(string kind, int id, string change, params object[] values)
    {
        // Looks the id up among known contacts, so an id that is unknown or gone gives 0 and
        // changes nothing.
        var contact = Db.ExecuteScalar<int>($"SELECT COALESCE(MAX({kind}ID), 0) FROM {kind}s WHERE {ContactRow.IsKnown} AND {kind}ID = ?",
            id > 0 ? id : StoryContact.Earlier(kind));
        if (contact == 0)
            return 0;
        // The kind and the change become part of the SQL, as names can't be bound, so callers must
        // pass fixed text. The values fill the question marks of the change in order, and the
        // contact's id must be last for the WHERE.
        Db.Execute($"UPDATE {kind}s SET {change} WHERE {kind}ID = ?", [.. values, contact]);
        if (kind == "Songwriter")
            PlayerActions.UpdateSongwriterRelationship(contact, BestSong);
        else
            PlayerActions.UpdateProducerRelationship(contact, BestSong);
        return contact;
    }
}

/// <summary>Stories in which the player writes with songwriters, learns from them or competes with them.</summary>
public static class SongwriterCollaborationEvent
{
    private const int BestScore = 100;

    /// <summary>A song written by two, as "Two Spoons:3": its title, and the other's level.</summary>
    public static bool HandleCoWriteSession(EffectData data)
    {
        var (title, level) = Parts(data);
        // Filled in only after the split, so a colon that the filling brings can't be taken for
        // the one before the level.
        title = OutcomesManager.Fill(title).Trim();
        // Failure doesn't cancel the song; it only lowers its scores.
        var isSuccessful = DetermineCollaborationSuccess(level);
        if (!isSuccessful)
            Log.Info("Collaboration didn't work out well");
        // The final title is written back to the effect, so whoever reads it later sees the name
        // the song really got.
        data.textValue = SongIdeas.FreeTitle(title == "" ? "Untitled Collaboration" : title);
        return CreateCollaborationSong(data.textValue, level, isSuccessful);
    }

    /// <summary>A lesson, as "lyrics:3".</summary>
    public static bool HandleTeachSkill(EffectData data)
    {
        var (skill, points) = Parts(data);
        var column = skill.ToLowerInvariant();
        // The skill becomes a column name in the SQL below, so only these three may pass.
        if (column is not ("lyrics" or "melody" or "songwriting"))
        {
            Log.Warn("Unknown skill type: " + skill);
            return false;
        }
        // Capped in the statement itself: 97 and a lesson of 5 give 100.
        Db.Execute($"UPDATE bandmembers SET {column} = MIN({BestScore}, {column} + ?) WHERE player = 1", points);
        // The flag keeps the story's spelling, not the lower-case column name: "Lyrics:3" leaves
        // "learned_LyricsFromSongwriter".
        return GameManager.CreateNewFlag($"learned_{skill}FromSongwriter");
    }

    public static bool HandleNetworkEvent(EffectData data)
    {
        // Stops at the first meeting that fails, for instance when there is no room for more
        // contacts. The event still counts as attended, even if nobody was met.
        for (var i = 0; i < data.value; i++)
        {
            if (!MeetSongwriterEvent.Meet(Rand.Int(1, 4), "hasMetSongwriter"))
                break;
        }

        return GameManager.CreateNewFlag("attendedSongwriterNetwork");
    }

    public static bool HandleFormPartnership(EffectData data)
    {
        var id = MeetSongwriterEvent.Engage("Songwriter", data.value,
            "isPartner = 1, PartnershipStartWeek = ?, PartnershipStartYear = ?", GameManager.week, GameManager.year);
        // One flag names the partner and the other says that there is one; without a contact
        // neither is set.
        return id > 0 && GameManager.CreateNewFlag("partneredWith_Songwriter_" + id) && GameManager.CreateNewFlag("hasSongwriterPartner");
    }

    public static bool HandleIntroduceProducer(EffectData data) => GameManager.CreateNewFlag("introducedToProducerBySongwriter");

    /// <summary>Who loses has had a story, but no effect.</summary>
    public static bool HandleSongwritingChallenge(EffectData data)
    {
        if (Db.ExecuteScalar<int?>("SELECT songwriting FROM bandmembers WHERE player = 1 LIMIT 1") is not { } skill)
        {
            Log.Error("Could not find player data");
            return false;
        }
        // Luck moves both sides by up to 10. A challenge of 2 stands at 70, so between 60 and 80:
        // a skill of 50 reaches 60 at best and can't win, because a tie loses.
        var own = skill + Rand.Int(-10, 11);
        var hasWon = own > 25 * data.value + 20 + Rand.Int(-10, 11);
        Log.Info($"Player {(hasWon ? "won" : "lost")} the songwriting challenge");
        // A loss leaves its flag too, although the effect then reports false.
        GameManager.CreateNewFlag(hasWon ? "wonSongwritingChallenge" : "lostSongwritingChallenge");
        return hasWon;
    }

    /// <summary>
    /// A percentage: every 5 points of average skill above 50 add 1, every level of the songwriter
    /// adds 10. Skills of 60, 70 and 80 average 70, so with level 2 it is 4 + 20 + 40 = 64. The
    /// limits keep both success and failure possible.
    /// </summary>
    internal static int CollaborationChance(int songwriting, int lyrics, int melody, int songwriterLevel) =>
        Math.Clamp(((songwriting + lyrics + melody) / 3 - 50) / 5 + 10 * songwriterLevel + 40, 20, 95);

    private static bool DetermineCollaborationSuccess(int songwriterLevel)
    {
        var player = Db.QueryFirstRecord<BandMembers>("SELECT songwriting, lyrics, melody FROM bandmembers WHERE player = 1 LIMIT 1");
        // The roll is 0 to 99, so a chance of 64 succeeds for 64 of 100 rolls. Without a player
        // row it is even odds.
        return Rand.Int(0, 100) < (player is null ? 50 : CollaborationChance(player.songwriting, player.lyrics, player.melody, songwriterLevel));
    }

    private static bool CreateCollaborationSong(string songName, int songwriterLevel, bool isSuccessful)
    {
        // Called anew for each value, so the scores differ. Level 3 gives 80 to 99, level 4 gives
        // 90 to 109 cut to 100, and a failed session 30 to 49 whatever the level.
        int Score() => isSuccessful ? Math.Min(Rand.Int(10 * songwriterLevel + 50, 10 * songwriterLevel + 70), BestScore) : Rand.Int(30, 50);
        new NewSong
        {
            Band = GameManager.bandName, Player = true, Song = songName, Genre = Attributes.genre, Subject = "Collaboration",
            WrittenQuality = Score(), Lyrics = Score(), Melody = Score(), PlayerWritten = false,
            ThemeID = Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM Themes ORDER BY RANDOM() LIMIT 1"), ThemeRating = Score(),
            SongLength = Rand.Int(120, 241), Energy = 50, IsCollaboration = true, SongwriterName = GameManager.bandName, Recorded = false,
        }.Add();
        return true;
    }

    /// <summary>
    /// Splits at the last colon, so a title may hold others: "Love: Part 2:3" gives "Love: Part 2"
    /// and 3. If no whole number follows, the text stays complete and the effect's own value is the
    /// number.
    /// </summary>
    private static (string Text, int Number) Parts(EffectData data)
    {
        var text = data.textValue ?? "";
        var at = text.LastIndexOf(':');
        return at >= 0 && int.TryParse(text[(at + 1)..].Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? (text[..at].Trim(), number) : (text, data.value);
    }
}
