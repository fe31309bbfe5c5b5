/*
 * Decides when a song's hidden trait is marked as revealed and how the player hears of it.
 * CheckTraitReveals joins unrevealed PlayerSongTraits rows to released songs, lets ComesToLight
 * test each one, and marks rows through Reveal. Studio traits and those on other acts' songs are
 * marked without news; of the rest, at most one per call is marked and told, by a news line or
 * through TellOfTrait. Those passed over stay unrevealed, and the next call tests them again.
 */
namespace KEL;

/// <summary>A trait row that may come to light, with the chart life of its song.</summary>
public class TraitRevealCandidate
{
    /// <summary>
    /// Names the one PlayerSongTraits row to mark, as a song may have a second trait that stays
    /// hidden.
    /// </summary>
    public int RecID { get; set; }
    public int SongID { get; set; }
    public int SongTraitID { get; set; }
    public string? Song { get; set; }
    public int Weeks { get; set; }
    public int RampWeeksLeft { get; set; }
    public bool Player { get; set; }
    public bool Single { get; set; }
}

/// <summary>Hidden traits come to light once the song's life on the charts gives them away.</summary>
public static partial class DecayModel
{
    /// <summary>
    /// Higher is rarer. Null or an unknown name ranks 0, below Common.
    /// </summary>
    public static int RarityRank(string? rarity) => rarity switch
    {
        "Legendary" => 4,
        "Rare" => 3,
        "Uncommon" => 2,
        "Common" => 1,
        _ => 0,
    };

    public static void CheckTraitReveals()
    {
        try
        {
            var candidates = Db.Query<TraitRevealCandidate>("""
                SELECT t.RecID, t.SongID, t.SongTraitID, s.Song, s.Weeks, s.RampWeeksLeft, s.Player, s.Single
                FROM PlayerSongTraits t JOIN Songs s ON s.SongID = t.SongID
                WHERE COALESCE(t.IsRevealed, 0) = 0 AND s.Released = 1
                """);

            (TraitRevealCandidate Row, SongTrait Trait)? best = null;
            foreach (var row in candidates)
            {
                // A row whose trait isn't among the rollable ones, for instance because its weight
                // is 0, is passed over and stays hidden.
                if (GetRollableTraits().Find(t => t.SongTraitID == row.SongTraitID) is not { } trait || !ComesToLight(trait, row))
                    continue;
                // These are marked at once and don't compete for the one piece of news. Below,
                // only a strictly higher rank replaces the best so far, so of two Rare traits the
                // first one read wins.
                if (trait.RevealStage == "recording" || !row.Player)
                    Reveal(row);
                else if (best is null || RarityRank(trait.Rarity) > RarityRank(best.Value.Trait.Rarity))
                    best = (row, trait);
            }

            if (best is not { } found)
                return;
            Reveal(found.Row);
            // The cards tell of weeks on the air.
            if (found.Trait.Name == "Radio Darling" && !WasOnRadio(found.Row.SongID))
            {
                TurnNews.TellLine("tower-broadcast",
                    $"\"{found.Row.Song}\" turns out to be made for the radio: it's a {found.Trait.Name}. {found.Trait.EffectDescription}");
            }
            else
            {
                // The week that ends is over when the player reads of it, and the record's page counts it.
                TellOfTrait("traitReveal" + found.Trait.Name.Replace(" ", ""), found.Trait, found.Row.Song ?? "", found.Row.Weeks + 1);
            }
            Log.Info($"DecayModel: revealed hidden trait '{found.Trait.Name}' on '{found.Row.Song}' (week {GameManager.weekTotal})");
        }
        catch (Exception e)
        {
            Log.Fault("DecayModel.CheckTraitReveals failed", e);
        }
    }

    /// <summary>What cards about a trait that is heard in the studio wait for.</summary>
    public static string RecordingFlag(SongTrait trait) =>
        "traitRevealRecording" + (trait.ConditionType is "single" or "video" ? "Neutral" : trait.IsPositive ? "Positive" : "Negative");

    /// <summary>The story of a trait that the player has just found out about.</summary>
    public static void TellOfTrait(string flag, SongTrait trait, string song, int weeksCharting = 0, bool atOnce = false)
    {
        // Cards wait for the flag, such as "traitRevealSlowBurn" for Slow Burn, and the context
        // holds what their text can name. The value weeksCharting is left unset at 0, its default.
        var context = new PlaceholderContext();
        context.SetValue("songTitle", song);
        if (weeksCharting > 0)
            context.SetValue("weeksCharting", $"{weeksCharting}");
        context.SetValue("traitName", trait.Name);
        context.SetValue("traitDescription", trait.Description);
        context.SetValue("traitEffect", trait.EffectDescription);
        context.SetValue("traitBadgeImage", GetTraitBadgeResourcePath(trait));
        GameEventsManager.TempEventCheck(flag, context, ImmediateTrigger: atOnce, queueEventCard: atOnce);
    }

    /// <summary>
    /// A hidden trait without an arm here stays hidden however long its song charts. Slow Burn
    /// needs both its ramp used up and as many weeks as the ramp lasts: with a ramp of 6, week 5
    /// isn't enough.
    /// </summary>
    private static bool ComesToLight(SongTrait trait, TraitRevealCandidate song) => trait switch
    {
        { RevealStage: "recording" } => true,
        { Name: "Slow Burn" } => song.RampWeeksLeft == 0 && song.Weeks >= trait.RampWeeks,
        { Name: "Timeless" } => song.Weeks >= 26,
        { Name: "Radio Darling" } => song.Weeks >= 8 && song.Single,
        _ => false,
    };

    /// <summary>
    /// The one id is bound to ?1 in both queries. A song found only in the archive table counts
    /// too.
    /// </summary>
    private static bool WasOnRadio(int song) => Db.ExecuteScalar<bool>(
        "SELECT EXISTS (SELECT 1 FROM DiscsRadio WHERE SongID = ?1) OR EXISTS (SELECT 1 FROM DiscsRadioArchive WHERE SongID = ?1)", song);

    private static void Reveal(TraitRevealCandidate row) => Db.Execute(
        "UPDATE PlayerSongTraits SET IsRevealed = 1, RevealedWeek = ? WHERE RecID = ?", GameManager.weekTotal, row.RecID);
}
