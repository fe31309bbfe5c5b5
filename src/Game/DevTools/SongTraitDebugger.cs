/*
 * Reads and changes the traits of one song in the running career's database, and tries out the
 * roll and card code of DecayModel. Nearly all methods work on the shared songId, and those that
 * assign or announce a trait find it through traitIndex. Every public method asks Ready first,
 * since the tables belong to a career. Assigning writes the trait row and then, if wanted, has the
 * decay values worked out anew; the card methods only announce a trait and don't give it to the
 * song.
 */
using System.Text;

namespace KEL;

/// <summary>Gives a song of the running career any trait, and shows what comes of it.</summary>
public sealed class SongTraitDebugger : DeveloperTool
{
    private const string Tag = "[SongTraitDebugger] ";

    /// <summary>
    /// traitIndex counts along this list, so reordering it changes what a stored index means.
    /// FindTrait looks each name up among the rollable traits, ignoring case; a spelling that
    /// differs otherwise ends in a logged error.
    /// </summary>
    private static readonly string[] TraitNames =
    [
        "Smash Hit", "Big Splash", "Slow Burn", "Timeless", "Deep Cut", "Intricate Lyrics",
        "Radio Darling", "Collector's Item", "Sync Magnet", "Clunker", "Derivative"
    ];

    /// <summary>The song to work on.</summary>
    public int songId { get; set; }

    /// <summary>Which of the traits, from 0 on.</summary>
    public int traitIndex { get; set; }

    /// <summary>
    /// An index outside the list picks the nearest end: with eleven names, -3 gives "Smash Hit" and
    /// 50 gives "Derivative".
    /// </summary>
    public string SelectedTraitName => TraitNames[Math.Clamp(traitIndex, 0, TraitNames.Length - 1)];

    public bool clearExistingTraitsOnAssign { get; set; } = true;
    public bool reResolveDecayAfterAssign { get; set; } = true;
    public int rollQuality { get; set; } = 70;
    public int rollCount { get; set; } = 1000;

    public void ListRecentPlayerSongs()
    {
        if (!Ready())
            return;
        var text = new StringBuilder(Tag + "Recent player songs:\n");
        foreach (var song in Db.Query<Songs>("SELECT SongID, Song, Genre, RecordedQuality, Released, Single, Weeks FROM Songs WHERE Player = 1 ORDER BY SongID DESC LIMIT 15"))
            text.Append($"  #{song.SongID}  \"{song.Song}\"  {song.Genre}  Q{song.RecordedQuality}  Released={song.Released}  Single={song.Single}  Weeks={song.Weeks}\n");
        Log.Info(text.ToString());
    }

    public void ListSongTraits()
    {
        if (!Ready())
            return;
        var traits = Db.Query<int>("SELECT SongTraitID FROM PlayerSongTraits WHERE SongID = ?", songId);
        if (traits.Count == 0)
        {
            Log.Info($"{Tag}{Title()} has no traits.");
            return;
        }
        var text = new StringBuilder($"{Tag}Traits on {Title()}:\n");
        // A trait on the song that is missing from the rollable ones still gets a line, with its
        // bare id.
        foreach (var id in traits)
            text.Append($"  TraitID {id}: {(DecayModel.GetRollableTraits().Find(trait => trait.SongTraitID == id) is { } known ? $"{known.Name} ({known.Rarity}, {known.RevealStage})" : "(dormant/unknown)")}\n");
        // In SQL, joining NULL to a text makes the whole text NULL, so each column falls back to
        // an empty text. Without that, one unset value would blank the entire line.
        text.Append(Db.ExecuteScalar<string>("""
            SELECT '  Decay profile: DecayFactor=' || COALESCE(DecayFactor, '') || ' FloorCap=' || COALESCE(FloorCap, '')
                || ' RampWeeksLeft=' || COALESCE(RampWeeksLeft, '') || ' WeeksModifier=' || COALESCE(WeeksModifier, '')
            FROM Songs WHERE SongID = ?
            """, songId));
        Log.Info(text.ToString());
    }

    public void AssignTrait()
    {
        // Ready stands first so that traits are looked up only in a running career. If the name
        // isn't found, FindTrait has already logged it and nothing is written.
        if (!Ready() || FindTrait(SelectedTraitName) is not { } trait)
            return;
        // This has to come before the insert, or it would remove the new trait too. When switched
        // off, the trait is added to those the song has.
        if (clearExistingTraitsOnAssign)
            Db.Execute("DELETE FROM PlayerSongTraits WHERE SongID = ?", songId);
        Db.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID) VALUES (?, ?)", songId, trait.SongTraitID);
        Log.Info($"{Tag}Assigned '{trait.Name}' to {Title()}.");
        if (reResolveDecayAfterAssign)
            ReResolveDecayProfile();
    }

    public void ReResolveDecayProfile()
    {
        if (!Ready())
            return;
        // AssignDecayProfiles is given no song, so this row is emptied beforehand for the pass to
        // meet it without a factor.
        Db.Execute("UPDATE Songs SET PostRampDecayFactor = NULL WHERE SongID = ?", songId);
        DecayModel.AssignDecayProfiles();
        Log.Info($"{Tag}Re-resolved decay profile for {Title()} (no-op unless Released = 1).");
    }

    public void ClearTraits()
    {
        if (!Ready())
            return;
        Db.Execute("DELETE FROM PlayerSongTraits WHERE SongID = ?", songId);
        Log.Info($"{Tag}Cleared traits on {Title()}.");
    }

    public void FireRecordingCard()
    {
        if (!Ready() || FindTrait(SelectedTraitName) is not { } trait)
            return;
        // Only traits whose stage is "recording" have a card here; others get a hint and no card.
        if (trait.RevealStage != "recording")
            Log.Warn($"{Tag}'{trait.Name}' is a hidden trait - use 'Fire Chart Reveal Card' instead.");
        else
            Fire("recording", DecayModel.RecordingFlag(trait), trait);
    }

    public void FireChartRevealCard()
    {
        if (!Ready() || FindTrait(SelectedTraitName) is not { } trait)
            return;
        // The flag is the name without spaces behind a fixed start: "Slow Burn" becomes
        // "traitRevealSlowBurn".
        if (trait.Name is "Slow Burn" or "Timeless" or "Radio Darling")
            Fire("chart reveal", "traitReveal" + trait.Name.Replace(" ", ""), trait);
        else if (trait.Name == "Sync Magnet")
            Log.Warn(Tag + "Sync Magnet has no reveal card yet (reveals with the PR3 spike mechanic).");
        else
            Log.Warn($"{Tag}'{trait.Name}' is a recording-stage trait - use 'Fire Recording Card' instead.");
    }

    public void RunWeeklyTraitPasses()
    {
        if (!Ready())
            return;
        DecayModel.AssignDecayProfiles();
        DecayModel.CheckTraitReveals();
        Log.Info(Tag + "Ran AssignDecayProfiles + CheckTraitReveals.");
    }

    public void TestRollDistribution()
    {
        if (!Ready())
            return;
        var traits = DecayModel.GetRollableTraits();
        // Keeps names in the order in which they first came up, which is the order of the report.
        var counts = new OrderedDictionary<string, int>();
        var (none, stacked) = (0, 0);
        for (var roll = 0; roll < rollCount; roll++)
        {
            if (DecayModel.RollTrait(rollQuality, traits) is not { } first)
            {
                none++;
                continue;
            }
            // The first trait counts under its own name even when a second joins it, and the pair
            // then counts again. With 1000 rolls, 600 empty and 50 stacked, the single names add
            // up to 40%, and the pairs' 5% is already within that.
            Count(first.Name);
            if (DecayModel.RollSecondaryTrait(first, rollQuality, traits) is not { } second)
                continue;
            Count($"{first.Name} + {second.Name}");
            stacked++;
        }
        var text = new StringBuilder($"{Tag}{rollCount} rolls @ Q{rollQuality}:\n  (no trait): {none} ({none * 100f / rollCount:F1}%)\n");
        foreach (var (name, count) in counts)
            text.Append($"  {name}: {count} ({count * 100f / rollCount:F2}%)\n");
        Log.Info($"{text}  stacked secondaries: {stacked}");

        void Count(string name) => counts[name] = counts.GetValueOrDefault(name) + 1;
    }

    private static bool Ready()
    {
        if (GameManager.isGameActive)
            return true;
        Log.Warn(Tag + "Requires Play Mode with databases initialized.");
        return false;
    }

    private static SongTrait? FindTrait(string name)
    {
        var trait = DecayModel.GetRollableTraits().Find(trait => string.Equals(trait.Name, name, StringComparison.OrdinalIgnoreCase));
        if (trait is null)
            Log.Error($"{Tag}Trait '{name}' not found.");
        return trait;
    }

    private void Fire(string kind, string flag, SongTrait trait)
    {
        // An unknown song or an empty Weeks counts as 26 weeks; a stored 0 is raised to 1 on the
        // next line.
        var weeks = Db.ExecuteScalar<int?>("SELECT Weeks FROM Songs WHERE SongID = ?", songId) ?? 26;
        DecayModel.TellOfTrait(flag, trait, GetSongTitle(songId), Math.Max(weeks, 1), atOnce: true);
        Log.Info($"{Tag}Fired {kind} card '{flag}' for '{trait.Name}'.");
    }

    /// <summary>
    /// A null or empty title falls back to the number, so that song 12 reads "Song #12" in logs and
    /// on cards.
    /// </summary>
    private static string GetSongTitle(int id) => Songs.TitleOf(id) is { Length: > 0 } title ? title : $"Song #{id}";

    private string Title() => $"\"{GetSongTitle(songId)}\"";
}
