/*
 * Builds award entries from a category and a contender. OfAct and OfRelease both start from Of,
 * which fills the common fields with the current game year and takes the contender's sortField as
 * the rating. Each then sets what differs through a with-expression, and null texts become empty
 * strings on the way.
 */
namespace KEL;

public static partial class Awards
{
    /// <summary>An entry of the pass, before it becomes a row of <see cref="Nominees"/>.</summary>
    public sealed record NomineeData
    {
        public string Award { get; init; } = "";
        public string Awardshow { get; init; } = "";
        public int Year { get; init; }
        public string Nominee { get; init; } = "";
        public bool Winner { get; init; }
        public float Rating { get; init; }
        public string DiscTitle { get; init; } = "";
        public string DiscFormat { get; init; } = "";

        /// <summary>Everybody on a record, each name between commas; an act stands alone, without any.</summary>
        public string Collaborators { get; init; } = "";

        /// <summary>The nomination was paid for.</summary>
        public bool Payola { get; init; }

        /// <summary>
        /// DiscTitle and DiscFormat keep their empty defaults here, because the act itself is
        /// nominated.
        /// </summary>
        internal static NomineeData OfAct(Awardcategories award, Discs act, bool isWinner) =>
            Of(award, act, isWinner) with { Collaborators = act.Artist ?? "" };

        internal static NomineeData OfRelease(Awardcategories award, Discs disc, bool isWinner, IEnumerable<string?> names)
        {
            // The names "A", null and "B" give ",A,B,", so a search for ",A," can only hit a whole
            // name. When no name is left the result is empty, not ",,".
            var credited = string.Join(',', names.Where(name => !string.IsNullOrEmpty(name)));
            return Of(award, disc, isWinner) with
            {
                DiscTitle = disc.Title ?? "",
                DiscFormat = disc.DiscFormat ?? "",
                Collaborators = credited == "" ? "" : $",{credited},"
            };
        }

        private static NomineeData Of(Awardcategories award, Discs contender, bool isWinner) => new()
        {
            Award = award.Award ?? "", Awardshow = award.Awardshow ?? "", Year = GameManager.year,
            Nominee = contender.Artist ?? "", Winner = isWinner, Rating = contender.sortField
        };
    }
}
