/*
 * Draws traits for each catalogue label and writes them to the save's recordlabels table.
 * AddLabels does it in small batches as a coroutine and includes streaming platforms, while
 * AddRecordLabels runs straight through without them; both call AddLabel for each row. One Draws
 * object lives for a whole run and carries the first rival's traits and the count of petty labels.
 * The random order of the labels therefore matters: it decides which rival sets the pattern and
 * which labels fall under the limit.
 */
using System.Collections;

namespace KEL;

/// <summary>Every record label of the catalogue enters the save with a character of its own, drawn anew for each career.</summary>
public static partial class NewGameSetup
{
    private const int LabelsPerFrame = 5;
    /// <summary>
    /// Counts across one run; the eleventh label drawn as petty becomes professional.
    /// </summary>
    private const int MostPettyLabels = 10;
    private const int MajorLevel = 4;

    private static readonly string[] majorPlatforms = ["RevOdari", "DozuradIvudo", "ZizivEzive"];
    private static readonly string[] minorPlatforms = ["Rudido", "ZorezOruzi", "RuvozudaDid"];

    /// <summary>What the labels drawn so far mean for those still to come.</summary>
    private sealed class Draws
    {
        /// <summary>Management and professionalism of the first of the two rivals; the second gets the opposite.</summary>
        public (string Label, string Management, string Professionalism)? FirstRival { get; set; }

        /// <summary>
        /// Also counts draws that the limit turned down, so it can rise above MostPettyLabels.
        /// </summary>
        public int Petty { get; set; }
    }

    private static IEnumerator AddLabels()
    {
        var draws = new Draws();
        // Shuffled so that the limit on petty labels doesn't favour the same ones in each career.
        var labels = Shipped.Query<RecordLabels>("SELECT * FROM recordlabels ORDER BY RANDOM()");
        Log.Info($"Processing {labels.Count} record labels...");
        for (var i = 0; i < labels.Count; i++)
        {
            AddLabel(labels[i], draws, withPlatforms: true);
            // With 12 labels the routine pauses after the 5th and the 10th, and the last two
            // finish without a pause.
            if ((i + 1) % LabelsPerFrame != 0)
                continue;
            Log.Info($"Processed {i + 1}/{labels.Count} record labels...");
            yield return null;
        }
        Log.Info("Completed Adding Record Labels");
    }

    /// <summary>All labels in one go, without deals with streaming platforms: for saves from before there were such deals.</summary>
    public static void AddRecordLabels()
    {
        var draws = new Draws();
        foreach (var label in Shipped.Query<RecordLabels>("SELECT * FROM recordlabels ORDER BY RANDOM()"))
            AddLabel(label, draws, withPlatforms: false);
        Log.Info("Completed Adding Record Labels");
    }

    /// <summary>
    /// OpposeRivals comes before the petty limit, so that a trait forced on the second rival is
    /// counted too. Without platforms, those columns and the two multipliers stay out of the row,
    /// and an update leaves them as they are.
    /// </summary>
    private static void AddLabel(RecordLabels label, Draws draws, bool withPlatforms)
    {
        var row = new RowValues();
        row.Add("RecordCompanyId", label.Recid);
        row.Add("Interest", 0);
        row.Add("MinInterest", label.MinInterest);
        row.Add("RecentDeclines", 0);
        row.Add("BaseValue", label.BaseValue);
        row.Add("WorkEthic", Either("Lazy", "Hardworking"));
        row.Add("Artistic", Either("Indie", "Commercial"));
        row.Add("Budget", Either("Frugal", "Lavish"));
        var professionalism = Either("Petty", "Professional");
        var management = Either("Hands Off", "Controlling");
        if (withPlatforms)
            AddPlatforms(row, label.LabelLevel >= MajorLevel ? 2 : 1);

        (management, professionalism) = OpposeRivals(label.Label, management, professionalism, draws);
        // The counter rises only for petty labels, because the second half isn't evaluated for
        // others.
        if (professionalism == "Petty" && ++draws.Petty > MostPettyLabels)
            professionalism = "Professional";
        row.Add("Professionalism", professionalism);
        row.Add("Management", management);
        row.Add("areTraitsHidden", true);
        if (withPlatforms)
        {
            row.Add("InfluenceMultiplier", label.InfluenceMultiplier);
            row.Add("HomeVisibilityMultiplier", label.HomeVisibilityMultiplier);
        }

        if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM recordlabels WHERE Name = ?)", label.Label) == 1)
        {
            // The label's name goes last, since its question mark follows those of the
            // assignments.
            Db.Execute($"UPDATE recordlabels SET {row.Assignments} WHERE Name = ?", [.. row.Values, label.Label]);
            return;
        }
        // Added only now, because an update finds the row by this name and has no need to set it.
        row.Add("Name", label.Label);
        row.InsertInto(Db, "recordlabels");
    }

    private static void AddPlatforms(RowValues row, int majors)
    {
        // Shuffles the major platforms, takes the first one or two and adds one minor. A label of
        // level 4 thus ends up on three platforms, one of level 3 on two.
        var chosen = majorPlatforms.OrderBy(_ => Rand.Real(0, 1)).Take(majors).Append(minorPlatforms[Rand.Int(0, minorPlatforms.Length)]).ToList();
        // Writes all six columns, false ones included, so that an update also clears platforms
        // from an earlier draw.
        foreach (var platform in majorPlatforms.Concat(minorPlatforms))
            row.Add("has" + platform, chosen.Contains(platform));
    }

    /// <summary>
    /// Labels other than the two rivals get back what was drawn for them. Whichever rival comes
    /// first keeps its draw and is remembered.
    /// </summary>
    private static (string Management, string Professionalism) OpposeRivals(string label, string management, string professionalism, Draws draws)
    {
        if (label is not ("Global" or "Empire Records"))
            return (management, professionalism);
        if (draws.FirstRival is not { } first)
        {
            draws.FirstRival = (label, management, professionalism);
            return (management, professionalism);
        }
        // The second rival's own draw is discarded: after a hands-off, petty first rival it
        // becomes controlling and professional.
        return (first.Management == "Hands Off" ? "Controlling" : "Hands Off", first.Professionalism == "Petty" ? "Professional" : "Petty");
    }

    private static string Either(string first, string second) => Rand.Int(0, 2) == 0 ? first : second;
}
