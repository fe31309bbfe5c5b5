/*
 * Holds one release's choices as flat properties, one per region or platform, and answers
 * questions about them by region code or platform name. Cost and LabelCost add up the nine
 * regions, while ReleaseIn, MarketingIn and IsListedOn pick a single property. Each of these three
 * switches ends in a catch-all, so a new region or platform needs its own property and its own
 * arm, and a new region also a place in both sums. Beside it stand a lookup of streaming deals and
 * a small scaling helper.
 */
namespace KEL;

public static partial class PlayerActions
{
    /// <summary>The player's choices for one release, from the release wizard into <see cref="AddSong(ReleaseData)"/>.</summary>
    public class ReleaseData
    {
        public bool SendToRadio { get; set; }
        /// <summary>
        /// What the player pays in each region; Cost adds them up.
        /// </summary>
        public int CostUSA { get; set; }
        public int CostCanada { get; set; }
        public int CostLatinAmerica { get; set; }
        public int CostUK { get; set; }
        public int CostEurope { get; set; }
        public int CostAfrica { get; set; }
        public int CostSouthKorea { get; set; }
        public int CostJapan { get; set; }
        public int CostOceania { get; set; }
        /// <summary>
        /// The label's share for the same nine regions, kept apart so that it never enters the
        /// player's Cost.
        /// </summary>
        public int LabelCostUSA { get; set; }
        public int LabelCostCanada { get; set; }
        public int LabelCostLatinAmerica { get; set; }
        public int LabelCostUK { get; set; }
        public int LabelCostEurope { get; set; }
        public int LabelCostAfrica { get; set; }
        public int LabelCostSouthKorea { get; set; }
        public int LabelCostJapan { get; set; }
        public int LabelCostOceania { get; set; }
        public string? SelectedReleaseDate { get; set; }
        public int AlbumCampaignID { get; set; }
        /// <summary>
        /// One switch for each platform, read by name through IsListedOn.
        /// </summary>
        public bool RuveverivToggle { get; set; }
        public bool ZizivEziveToggle { get; set; }
        public bool RevOdariToggle { get; set; }
        public bool DozuradIvudoToggle { get; set; }
        public bool ZorezOruziToggle { get; set; }
        public bool RudidoToggle { get; set; }
        public bool RuvozudaDidToggle { get; set; }
        public bool DudoToggle { get; set; }
        public string? RecordTitle { get; set; }
        /// <summary>
        /// How the record comes out in each region, null until chosen. The suffixes are mostly
        /// region codes, but LA answers to the code "Local".
        /// </summary>
        public string? ReleaseUSA { get; set; }
        public string? ReleaseLA { get; set; }
        public string? ReleaseCA { get; set; }
        public string? ReleaseUK { get; set; }
        public string? ReleaseEU { get; set; }
        public string? ReleaseAF { get; set; }
        public string? ReleaseSK { get; set; }
        public string? ReleaseJP { get; set; }
        public string? ReleaseOC { get; set; }
        public int MarketingUSA { get; set; }
        public int MarketingLatinAmerica { get; set; }
        public int MarketingCanada { get; set; }
        public int MarketingUK { get; set; }
        public int MarketingEurope { get; set; }
        public int MarketingAfrica { get; set; }
        public int MarketingSouthKorea { get; set; }
        public int MarketingJapan { get; set; }
        public int MarketingOceania { get; set; }

        /// <summary>
        /// With 200 for the USA, 100 for the UK and nothing elsewhere, this is 300.
        /// </summary>
        internal int Cost => CostUSA + CostCanada + CostLatinAmerica + CostUK + CostEurope + CostAfrica + CostSouthKorea + CostJapan + CostOceania;

        internal int LabelCost => LabelCostUSA + LabelCostCanada + LabelCostLatinAmerica + LabelCostUK + LabelCostEurope + LabelCostAfrica
            + LabelCostSouthKorea + LabelCostJapan + LabelCostOceania;

        /// <summary>
        /// Africa has no arm of its own: "AF" reaches the last one, and so does a code that is
        /// unknown or misspelt.
        /// </summary>
        internal string? ReleaseIn(string region) => region switch
        {
            "Local" => ReleaseLA,
            "USA" => ReleaseUSA,
            "UK" => ReleaseUK,
            "EU" => ReleaseEU,
            "CA" => ReleaseCA,
            "OC" => ReleaseOC,
            "JP" => ReleaseJP,
            "SK" => ReleaseSK,
            _ => ReleaseAF,
        };

        /// <summary>
        /// Follows the same codes as ReleaseIn, with Africa again as the catch-all; keep the two in
        /// step.
        /// </summary>
        internal int MarketingIn(string region) => region switch
        {
            "Local" => MarketingLatinAmerica,
            "USA" => MarketingUSA,
            "UK" => MarketingUK,
            "EU" => MarketingEurope,
            "CA" => MarketingCanada,
            "OC" => MarketingOceania,
            "JP" => MarketingJapan,
            "SK" => MarketingSouthKorea,
            _ => MarketingAfrica,
        };

        /// <summary>
        /// Names are compared exactly, including case. A platform without an arm here gets the
        /// answer of DudoToggle.
        /// </summary>
        internal bool IsListedOn(MarketPlatform platform) => platform.Name switch
        {
            "Ruveveriv" => RuveverivToggle,
            "ZizivEzive" => ZizivEziveToggle,
            "DozuradIvudo" => DozuradIvudoToggle,
            "RevOdari" => RevOdariToggle,
            "ZorezOruzi" => ZorezOruziToggle,
            "Rudido" => RudidoToggle,
            "RuvozudaDid" => RuvozudaDidToggle,
            _ => DudoToggle,
        };
    }

    /// <summary>Whether a running deal with the platform covers new releases.</summary>
    public static bool hasStreamingPlatform(string platform, out bool isExclusive)
    {
        // The deal must be active and include new releases; one that covers only older songs
        // counts as no deal.
        var deal = Career.QueryFirstRecord<StreamingPlatformContracts>(
            "SELECT * FROM StreamingPlatformContracts WHERE Platform = ? AND isActive = 1 AND IncludesNew = 1", platform);
        // Without a deal the comparison with null gives false, so isExclusive is true only when
        // the method answers true.
        isExclusive = deal?.ContractType == "Exclusive";
        return deal is not null;
    }

    /// <summary>
    /// The cast cuts off the fraction instead of rounding: 1,001 streams at 0.5 give 500. The
    /// product is a float, so very large counts lose their last digits.
    /// </summary>
    public static int StreamModifier(int maxStreams, float modifier) => (int)(maxStreams * modifier);
}
