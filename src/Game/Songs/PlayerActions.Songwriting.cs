/*
 * Checks the form, finds the writer and their skills, settles length, energy and quality, and then
 * stores the song. All of this runs in one transaction, and a refusal shows a message and answers
 * 0. Quality has three sources: a bought song brings its own, an order draws on the hired writer's
 * craft and the player's creativity, and any other song draws on its writer's skills. Whoever
 * wants the lyrics request and the result card as well calls NewSongWrittenFromMetadata; WriteSong
 * only writes.
 */
namespace KEL;

/// <summary>Turns the choices of a songwriting screen into a written, not yet recorded song of the player's band.</summary>
public static partial class PlayerActions
{
    internal const string WriteAlone = "Write Songs (solo)";

    /// <summary>The creativity that a song takes.</summary>
    public const int WritingEffort = 5;

    /// <summary>How much less than their best a writer may put in.</summary>
    internal const int EffortSpread = 25;

    /// <summary>What lyrics or melody count for in their half of a song; the rest is songwriting.</summary>
    private const float SpecialShare = 0.6f;

    /// <summary>Who stands on a song that was ordered.</summary>
    internal const string HiredWriter = "A hired writer";

    /// <summary>Who writes a song, and with which skills.</summary>
    private sealed record SongWriter(float Lyrics, float Melody, float Songwriting, float EnergySkill, bool IsPlayer)
    {
        public string? DisplayName { get; init; }
        /// <summary>
        /// 0 means that no songwriter is involved, and likewise for the team below; both decide
        /// whether the song is a collaboration and which follow-up records are written.
        /// </summary>
        public int SongwriterID { get; init; }
        public int TeamID { get; init; }
        public bool IsCollaboration => SongwriterID > 0 || TeamID > 0;
    }

    /// <summary>
    /// Lyrics and melody are whole numbers for the song's row, while Written keeps its fraction.
    /// </summary>
    private sealed record SongQualities(int Lyrics, int Melody, float Written);

    /// <summary>Writes the song and shows its card. Answers with its id, or 0 when a message says why there is none.</summary>
    public static int NewSongWrittenFromMetadata(SongwritingMetadata? metadata)
    {
        // Missing metadata also comes back as 0, so past the check below it can't be null. The
        // lyrics request and the card wait until the transaction is over.
        var songID = WriteSong(metadata);
        if (songID == 0)
            return 0;
        LyricsOrder.AskForLyrics(songID, metadata!);
        ShowSongCard(songID, metadata!);
        return songID;
    }

    internal static void ShowSongCard(int songID, SongwritingMetadata metadata)
    {
        // The values are read back from the stored song, so the card shows the title as trimmed
        // and the qualities as kept.
        var song = Db.QueryFirstRecord<Songs>("SELECT Song, Lyrics, Melody, WrittenQuality FROM Songs WHERE SongID = ?", songID)!;
        ShowSongResultsPopup(song.Song, song.Lyrics, song.Melody, (int)MathF.Round(song.WrittenQuality),
            metadata.Theme ?? "", metadata.Topic ?? "", metadata.Genre ?? "", OrderOf(metadata) is null ? metadata.Songwriter ?? "" : HiredWriter);
    }

    /// <summary>For those who show the song themselves. One that can't be kept takes no ideas either.</summary>
    internal static int WriteSong(SongwritingMetadata? metadata) => Db.InTransaction(() => Write(metadata));

    /// <summary>
    /// Every refusal comes before the first change, so a rejected form costs no creativity and
    /// leaves no song. Keep new checks above the point where creativity is taken.
    /// </summary>
    private static int Write(SongwritingMetadata? metadata)
    {
        if (metadata is null)
        {
            Log.Error("[PlayerActions] Cannot create song - metadata is null");
            return 0;
        }

        var title = (metadata.Title ?? "").Trim();
        var theme = metadata.Theme ?? "";
        var topic = metadata.Topic ?? "";
        var genre = metadata.Genre ?? "";

        // The row is needed for more than the check: its id is stored with the song and finds the
        // theme's current rating.
        var themeRow = Catalogue.QueryFirstRecord<Theme>("SELECT * FROM themes WHERE ThemeName = ? LIMIT 1", theme);
        if (themeRow is null)
            return Refuse("Theme Required", "There was an error associated with this theme. Please try again.");
        if (title == "")
            return Refuse("Title Required", "The field is blank. You must give the song a title.");
        if (string.IsNullOrWhiteSpace(topic))
            return Refuse("Song Subject Required", "The subject is blank. You must give the song a subject.");
        // Compares the trimmed title, the same text that is stored, so spaces around a title don't
        // get a second song past this check.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Band = ? AND Song = ?", GameManager.bandName, title) > 0)
            return Refuse("Duplicate Title", "You already have a record with this name.");

        // The reason is only of use when no writer is found; a song that names no writer counts as
        // the player's own.
        if (FindWriter(metadata.Writer, metadata.Energy, out var missing) is not { } writer)
            return Refuse("Error", missing);
        var isPurchase = metadata.Writer is { Kind: MakerKind.Seller };
        // Null for a song without a named writer, even while an order is running, so a story's
        // song in that week isn't taken for the ordered one.
        var order = OrderOf(metadata);
        var isOrder = order is not null;

        // The length is drawn anew for each song, also for a bought one, and must be known before
        // the quality because long and short songs carry energy differently.
        var seconds = CalculateSongLength(metadata.SongLength, genre);
        // A bought song keeps the energy it was made with, or 50 if none is given; others draw a
        // number from the range of the chosen level.
        var energy = isPurchase ? metadata.OriginalEnergy ?? 50 : ConvertEnergyLevelToInt(metadata.Energy);
        // Bought qualities are taken over as they are, without dice or multipliers.
        var quality = isPurchase ? BoughtQualities(metadata) : RollQualities(metadata, writer, order, genre, energy, seconds);
        // An order is somebody else's week of work; every other song takes ideas, also a bought one.
        if (!isOrder)
            Attributes.AddToCreativity(-WritingEffort);

        // The rating is stored with the song, as it stands at the time of writing.
        var themeRating = ThemeRatingNow(themeRow.ThemeID);
        var songID = new NewSong
        {
            Band = GameManager.bandName, Player = true, Song = title, Genre = genre, Subject = topic, ThemeID = themeRow.ThemeID, ThemeRating = themeRating,
            SongLength = seconds, Energy = energy, WrittenQuality = quality.Written, Lyrics = quality.Lyrics,
            Melody = quality.Melody, PlayerWritten = writer.IsPlayer && !isOrder, IsCollaboration = writer.IsCollaboration,
            SongwriterID = writer.SongwriterID > 0 ? writer.SongwriterID : null, SongwriterName = isOrder ? HiredWriter : writer.DisplayName,
        }.Add();

        // The last argument is true for songs that came from a seller or a hired writer.
        StatsHooks.Tell(new SongWritten(songID, title, genre, themeRating, quality.Written, isPurchase || isOrder));
        // Comes after the quality is rolled, so this song is judged by the relationship as it was
        // before, and its result then changes the relationship.
        if (writer.SongwriterID > 0)
            UpdateSongwriterRelationship(writer.SongwriterID, quality.Written);
        // Records which team wrote the song, since the song's own row gets no team id here.
        if (writer.TeamID > 0)
            Db.Execute("INSERT INTO TeamSongs (TeamID, SongID) VALUES (?, ?)", writer.TeamID, songID);
        return songID;
    }

    /// <summary>
    /// Null or blank becomes empty. Stars at the very start go first, then the spaces around the
    /// rest, so "⭐ Name" becomes "Name".
    /// </summary>
    public static string NormalizeSongwriterDisplayName(string? songwriterName) =>
        string.IsNullOrWhiteSpace(songwriterName) ? "" : songwriterName.TrimStart('⭐').Trim();

    public static void ShowSongResultsPopup(string songTitle, int lyricsQuality, int melodyQuality, int overallQuality,
        string theme, string topic, string genre, string songwriter)
    {
        Loop.Call(() =>
        {
            // Looks the song up by title and band because the caller passes no id. The newest
            // wins, and the popup gets -1 when none is found.
            var found = Db.ExecuteScalar<int>(
                "SELECT SongID FROM Songs WHERE Song = ? AND Band = ? ORDER BY SongID DESC LIMIT 1", songTitle, GameManager.bandName);
            // A story that brought the song is told to its end first.
            if (XamlManager.MainViewModel is { ActiveDialog: EventCardDialogViewModel } main)
                main.ShowDialogQueued(Show, "SongResults");
            else
                Show();

            // Shared by both branches above, so that a queued popup shows just what an immediate
            // one would.
            void Show() => XamlManager.ShowSongResultsPopup(songTitle, lyricsQuality, melodyQuality, overallQuality, theme, topic, genre, songwriter,
                found > 0 ? found : -1);
        }, "[PlayerActions] Error showing song results popup");
    }

    /// <summary>
    /// Answers 0, the sign for "no song", so that a check can show its message and leave in one
    /// statement.
    /// </summary>
    internal static int Refuse(string title, string message)
    {
        UIMaster.ShowPopupNoPause(title, message);
        return 0;
    }

    /// <summary>
    /// Picks any one of the theme's trend rows, so a theme with several can give different ratings;
    /// without a row it is 50.
    /// </summary>
    private static int ThemeRatingNow(int themeID) =>
        Db.QueryFirstRecord<ThemeTrend>("SELECT * FROM ThemeTrends WHERE ThemeID = ? ORDER BY RANDOM() LIMIT 1", themeID)?.ThemeRating ?? 50;

    /// <summary>
    /// Answers null when nobody fits, with the reason in missing. Without a maker the player writes
    /// with skills of 0, so such a song's effort is 1 and its quality comes from the lowest ranges.
    /// A seller's zeros have no effect, because bought songs skip the roll.
    /// </summary>
    private static SongWriter? FindWriter(Maker? maker, EnergyLevel energy, out string missing)
    {
        missing = "Songwriter not found.";
        return maker?.Kind switch
        {
            null => new(0, 0, 0, 0, true) { DisplayName = GameManager.bandName },
            MakerKind.Seller => new(0, 0, 0, 0, false) { DisplayName = maker.Name },
            MakerKind.Team => FindTeam(maker, energy, out missing),
            MakerKind.Songwriter => FindSongwriter(maker, energy),
            _ => FindMember(maker.Name, energy)
        };
    }

    /// <summary>
    /// The member's player flag decides whether the song counts as written by the player.
    /// </summary>
    private static SongWriter? FindMember(string name, EnergyLevel energy) =>
        Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers WHERE name = ? LIMIT 1", name) is { } member
            ? new(member.lyrics, member.melody, member.songwriting, GetEnergySkillForLevel(member, energy), member.player)
            {
                DisplayName = Credits.Of(member.name)
            }
            : null;

    /// <summary>
    /// An id above 0 decides alone; the name, whatever its case, is used only when the id is 0.
    /// Either way the songwriter must pass the condition for known contacts.
    /// </summary>
    private static SongWriter? FindSongwriter(Maker maker, EnergyLevel energy) =>
        Db.QueryFirstRecord<SongwriterDetailsQuery>($"""
            SELECT * FROM Songwriters
            WHERE (SongwriterID = ?1 OR ?1 = 0 AND TRIM(FirstName || ' ' || LastName) = TRIM(?2) COLLATE NOCASE) AND {ContactRow.IsKnown}
            """, maker.Id, maker.Name) is { } met
            ? new(met.LyricsSkill, met.MelodySkill, met.SongwritingSkill, GetEnergySkillFromTypedObject(met, energy), false)
            {
                SongwriterID = met.SongwriterID, DisplayName = met.FirstName + " " + met.LastName
            }
            : null;

    /// <summary>
    /// Looks up by id first and by name only when the id is 0, and accepts only songwriter teams.
    /// The reason is set here for both ways of failing.
    /// </summary>
    private static SongWriter? FindTeam(Maker maker, EnergyLevel energy, out string missing)
    {
        missing = "";
        var teamID = Db.ExecuteScalar<int>(
            "SELECT TeamID FROM Teams WHERE (TeamID = ?1 OR ?1 = 0 AND LOWER(TRIM(TeamName)) = LOWER(TRIM(?2))) AND TeamType = 'Songwriter' LIMIT 1",
            maker.Id, maker.Name);
        if (teamID == 0)
        {
            missing = "Team not found.";
            return null;
        }

        var members = Db.Query<SongwriterDetailsQuery>("""
            SELECT s.* FROM TeamMembers tm JOIN Songwriters s ON s.SongwriterID = tm.MemberEntityID
            WHERE tm.TeamID = ? AND tm.MemberType = 'Songwriter'
            """, teamID);
        // A team without listed songwriters falls back on its band, turned into the same type so
        // that the averages below work for both.
        if (members.Count == 0)
            members = TeamData.BandIn(teamID).ConvertAll(SongwriterDetailsQuery.Of);
        if (members.Count == 0)
        {
            missing = "Team has no members.";
            return null;
        }

        // Skills are averaged, not added up, so a weak member pulls the team down and a bigger
        // team isn't better by itself.
        return new SongWriter(Mean(member => member.LyricsSkill), Mean(member => member.MelodySkill), Mean(member => member.SongwritingSkill),
            MathF.Round(Mean(member => GetEnergySkillFromTypedObject(member, energy))), false)
        {
            TeamID = teamID,
            DisplayName = "Team: " + Db.ExecuteScalar<string>("SELECT TeamName FROM Teams WHERE TeamID = ?", teamID),
        };

        float Mean(Func<SongwriterDetailsQuery, float> skill) => members.Average(skill);
    }

    /// <summary>The order that a song of this week is written on. The last activity stays on the hub after its turn, so its tag counts only while a turn runs.</summary>
    internal static Item? Commission =>
        GameManager.currentState == GameManager.State.Loading && GameManager._Item is { ItemTag: "Buy Song" } item ? item : null;

    /// <summary>The song of a story names no writer, and nobody ordered it.</summary>
    private static Item? OrderOf(SongwritingMetadata song) => song.Writer is null ? null : Commission;

    /// <summary>
    /// Runs from 0.9 at skill 0 to 1.15 at skill 100; a skill of 40 is neutral, as 0.4 * 0.25 + 0.9
    /// = 1.
    /// </summary>
    internal static float EnergySkillFactor(float skill) => skill / 100 * 0.25f + 0.9f;

    /// <summary>What somebody can put into the words, or into the music.</summary>
    internal static float WritingSkill(float special, float songwriting) => SpecialShare * special + (1 - SpecialShare) * songwriting;

    /// <summary>What goes into the words and the music of an order: the writer's craft, and the player's ideas.</summary>
    internal static (float Lyrics, float Melody) OrderedSkill(float craft)
    {
        // The player's ideas weigh more in the words than in the music. With chemistry 1, craft 80
        // and creativity 40, the words get 40 + 20 = 60 and the music 56 + 12 = 68.
        var (chemistry, creativity) = (Attributes.BandChemistry(), Attributes.UsableCreativity);
        return (chemistry * (0.5f * craft + 0.5f * creativity), chemistry * (0.7f * craft + 0.3f * creativity));
    }

    /// <summary>
    /// A value that the song doesn't bring counts as 50.
    /// </summary>
    private static SongQualities BoughtQualities(SongwritingMetadata song) => new(
        Math.Clamp(song.OriginalLyrics ?? 50, 0, 100), Math.Clamp(song.OriginalMelody ?? 50, 0, 100), song.OriginalWrittenQuality ?? 50);

    /// <summary>
    /// Works in three steps: a base skill for words and music, a random roll on each, and one
    /// common factor for length, energy and outcome.
    /// </summary>
    private static SongQualities RollQualities(SongwritingMetadata song, SongWriter writer, Item? order, string genre, int energy, int seconds)
    {
        float lyricBase, melodyBase;

        if (order is not null)
        {
            (lyricBase, melodyBase) = OrderedSkill(order.tVar);
        }
        else
        {
            // Only a single songwriter has a relationship that counts; band members and teams get
            // a neutral 1.
            var closeness = writer.SongwriterID > 0 ? GetRelationshipQualityMultiplier(GetSongwriterRelationshipValue(writer.SongwriterID)) : 1;
            // Chemistry and closeness scale words and music alike. Lyrics of 80 with songwriting
            // of 50 give 0.6 * 80 + 0.4 * 50 = 68 before this.
            var shape = Attributes.BandChemistry() * closeness;
            (lyricBase, melodyBase) = (WritingSkill(writer.Lyrics, writer.Songwriting) * shape, WritingSkill(writer.Melody, writer.Songwriting) * shape);
        }

        // A base of 60 gives an effort between 36 and 61, which may fall into the second or the
        // third row of quality ranges. The lower bound stops at 0, and the added 1 keeps the
        // effort above it.
        var lyricRoll = ProbablisticQuality(Rand.Real(Math.Max(lyricBase - EffortSpread, 0), lyricBase) + 1);
        // Rolled apart from the lyrics, so one song can have strong words and weak music.
        var melodyRoll = ProbablisticQuality(Rand.Real(Math.Max(melodyBase - EffortSpread, 0), melodyBase) + 1);

        var lengthFactor = GetGenreLengthMultiplier(genre, song.SongLength);
        // At energy 100, a song of 90 seconds gets 1.08 and one of 210 seconds gets 0.92; at 150
        // seconds energy makes no difference.
        var decayFactor = CalculateEnergyDecayMultiplier(energy, seconds);
        var matchFactor = CalculateEnergyMatchMultiplier(energy, genre);
        var skillFactor = EnergySkillFactor(writer.EnergySkill);
        // Limits what a story can do: 1.38 passes unchanged, while 2 counts as 1.5.
        var outcomeFactor = Math.Clamp(song.QualityMultiplier, 0.5f, 1.5f);
        // The product is limited again, because several good or bad factors at once would
        // otherwise add up to more than intended by each limit alone.
        var factor = Math.Clamp(skillFactor * lengthFactor * decayFactor * matchFactor * outcomeFactor, 0.5f, 1.8f);
        Log.Info($"[PlayerActions] Quality Multipliers - GenreLength: {lengthFactor}, EnergyDecay: {decayFactor}, EnergyMatch: {matchFactor}, EnergySkill: {skillFactor} (skill={writer.EnergySkill}), Outcome: {outcomeFactor}, Final: {factor}");

        // The factor can lift a roll above 100: 80 * 1.3 = 104 is cut to 100.
        var lyrics = Math.Clamp(lyricRoll * factor, 0, 100);
        var melody = Math.Clamp(melodyRoll * factor, 0, 100);
        // The written quality is the mean of the unrounded halves: 70.4 and 71.4 are kept as 70
        // and 71, but give 70.9.
        return new SongQualities((int)MathF.Round(lyrics), (int)MathF.Round(melody), Math.Clamp((lyrics + melody) / 2, 0, 100));
    }
}
