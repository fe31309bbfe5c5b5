/*
 * Describes record labels, their traits and their links to genres. RecordLabels and
 * RecordLabel_Player share much of their shape but are unrelated types, so a property added to one
 * does not appear on the other; RecordLabelInfo repeats a small part of both. Most members only
 * store a value. The exceptions are labelSize, which presents the Size text as a LabelSize, and
 * Own, which queries the recordlabels table on each access and returns a row whose isPlayerOwned
 * is 1, or null. Callers that need Own more than once should keep the result in a local, both to
 * save queries and to work on one object.
 */
namespace KEL;

public partial class RecordLabels
{
    public int Recid { get; set; }
    public string? Size { get; set; }
    public string? Adjective { get; set; }
    /// <summary>
    /// A new object starts at level 1 rather than the usual int default of 0.
    /// </summary>
    public int LabelLevel { get; set; } = 1;
    public string Label { get; set; } = "";
    public string? State { get; set; }
    public string? CountryState { get; set; }
    public string? City { get; set; }
    public string Location { get; set; } = "";
    public string? Address { get; set; }
    public string? KWelcome { get; set; }
    public bool AnyStyle { get; set; }
    /// <summary>
    /// Popularity is kept per region, but the order here (USA, Local, UK, EU, CA, AF, SK, JP, OC)
    /// differs from the hasSales and hasStreaming groups below. Match regions by suffix, not by
    /// position.
    /// </summary>
    public float PopUSA { get; set; }
    public float PopLocal { get; set; }
    public float PopUK { get; set; }
    public float PopEU { get; set; }
    public float PopCA { get; set; }
    public float PopAF { get; set; }
    public float PopSK { get; set; }
    public float PopJP { get; set; }
    public float PopOC { get; set; }
    public int BaseValue { get; set; }
    public float MinInterest { get; set; }
    /// <summary>
    /// A typed view of Size with no storage of its own, so the two cannot disagree. Reading it
    /// parses the text again, and changing Size directly changes what it returns.
    /// </summary>
    public LabelSize labelSize
    {
        // Enum.Parse is case-sensitive here: "National" gives LabelSize.National, while "national"
        // throws an ArgumentException, as does text that names no member.
        get => Enum.Parse<LabelSize>(Size ?? "");
        // Stores the member's name, not its number, so LabelSize.Global is kept as "Global" and
        // reads back through the getter.
        set => Size = value.ToString();
    }
    public int Reputation { get; set; }
    /// <summary>
    /// This group has PromoLatinAmerica where the popularity, sales and streaming groups have a
    /// Local entry. Code that builds names from a region suffix will find no PromoLocal.
    /// </summary>
    public int PromoUSA { get; set; }
    public int PromoLatinAmerica { get; set; }
    public int PromoUK { get; set; }
    public int PromoEU { get; set; }
    public int PromoCA { get; set; }
    public int PromoAF { get; set; }
    public int PromoJP { get; set; }
    public int PromoSK { get; set; }
    public int PromoOC { get; set; }
    /// <summary>
    /// Both multipliers start at 1, so multiplying by one that was not set changes nothing; the
    /// ordinary default of 0 would wipe out the product.
    /// </summary>
    public float InfluenceMultiplier { get; set; } = 1;
    public float HomeVisibilityMultiplier { get; set; } = 1;
    public int MinQuality { get; set; }
    public int MinDemoQuality { get; set; }
    public int rowid { get; set; }
    public bool hasRoster { get; set; }
    public bool hasMarketingTeam { get; set; }
    public bool hasRadioW { get; set; }
    public bool hasRadioL { get; set; }
    public bool hasMarketAnalysis { get; set; }
    /// <summary>
    /// The three distribution flags are independent: setting hasWorldWideDistribution does not turn
    /// on the national or international one, so a check for wide reach has to look at each flag it
    /// cares about.
    /// </summary>
    public bool hasNationalDistribution { get; set; }
    public bool hasInternationalDistribution { get; set; }
    public bool hasWorldWideDistribution { get; set; }
    public bool hasSalesUSA { get; set; }
    public bool hasSalesLocal { get; set; }
    public bool hasSalesCA { get; set; }
    public bool hasSalesUK { get; set; }
    public bool hasSalesEU { get; set; }
    public bool hasSalesAF { get; set; }
    public bool hasSalesJP { get; set; }
    public bool hasSalesSK { get; set; }
    public bool hasSalesOC { get; set; }
    /// <summary>
    /// Streaming flags mirror the hasSales group suffix for suffix but are stored separately, so a
    /// label can have one in a region without the other.
    /// </summary>
    public bool hasStreamingUSA { get; set; }
    public bool hasStreamingLocal { get; set; }
    public bool hasStreamingCA { get; set; }
    public bool hasStreamingUK { get; set; }
    public bool hasStreamingEU { get; set; }
    public bool hasStreamingAF { get; set; }
    public bool hasStreamingJP { get; set; }
    public bool hasStreamingSK { get; set; }
    public bool hasStreamingOC { get; set; }
    public string Name { get; set; } = "";
    public int RecordCompanyId { get; set; }
    public float Interest { get; set; }
    public int RecentDeclines { get; set; }
    public string? WorkEthic { get; set; }
    public string? Artistic { get; set; }
    public string? Budget { get; set; }
    public string? Professionalism { get; set; }
    public string? Management { get; set; }
    /// <summary>
    /// Only a flag: the trait texts above stay readable when it is true, so the code that shows
    /// them has to check it.
    /// </summary>
    public bool areTraitsHidden { get; set; }
    /// <summary>
    /// Tells a relationship that stands at 0 from none at all, since the float below cannot be
    /// null.
    /// </summary>
    public bool hasRelationship { get; set; }
    public float Relationship { get; set; }
    /// <summary>
    /// The only one of these seven flags that starts as true; a newly built label has it until
    /// something sets it to false.
    /// </summary>
    public bool hasRuveveriv { get; set; } = true;
    public bool hasZizivEzive { get; set; }
    public bool hasDozuradIvudo { get; set; }
    public bool hasRudido { get; set; }
    public bool hasZorezOruzi { get; set; }
    public bool hasRuvozudaDid { get; set; }
    public bool hasRevOdari { get; set; }
}

public partial class RecordLabel_Player
{
    public int Recid { get; set; }
    public string Name { get; set; } = "";
    public string? PlayerGenres { get; set; }
    public int RecordCompanyId { get; set; }
    /// <summary>
    /// A long, so a balance can pass the int limit of 2,147,483,647. Copying it into an int needs a
    /// cast that may cut the value.
    /// </summary>
    public long Finances { get; set; }
    public float Interest { get; set; }
    public float MinInterest { get; set; }
    public int RecentDeclines { get; set; }
    public int BaseValue { get; set; }
    public string? WorkEthic { get; set; }
    public string? Artistic { get; set; }
    public string? Budget { get; set; }
    public string? Professionalism { get; set; }
    public string? Management { get; set; }
    public bool areTraitsHidden { get; set; }
    public bool hasRelationship { get; set; }
    public float Relationship { get; set; }
    /// <summary>
    /// Starts as true here as in RecordLabels, so the two types agree for a label built in code.
    /// </summary>
    public bool hasRuveveriv { get; set; } = true;
    public bool hasZizivEzive { get; set; }
    public bool hasDozuradIvudo { get; set; }
    public bool hasRevOdari { get; set; }
    public bool hasZorezOruzi { get; set; }
    public bool hasRudido { get; set; }
    public bool hasRuvozudaDid { get; set; }
    /// <summary>
    /// A new object counts as "NPC" owned until this is set. Own does not look at OwnerType or
    /// OwnerID but only at isPlayerOwned, so a change of ownership that leaves the flag alone does
    /// not change which label Own finds.
    /// </summary>
    public string OwnerType { get; set; } = "NPC";
    public int OwnerID { get; set; }
    public int LabelXP { get; set; }
    public int LabelLevel { get; set; } = 1;
    public int LabelReputation { get; set; }
    public string? Specialization { get; set; }
    public bool isPlayerOwned { get; set; }
    /// <summary>
    /// Plain text here, without the LabelSize view that RecordLabels offers; code that wants the
    /// enum has to parse it.
    /// </summary>
    public string? Size { get; set; }
    public string? Adjective { get; set; }
    public string? State { get; set; }
    public string? CountryState { get; set; }
    public string? City { get; set; }
    public string Location { get; set; } = "";
    public string? Address { get; set; }
    public string? KWelcome { get; set; }
    public bool AnyStyle { get; set; }
    public float PopUSA { get; set; }
    public float PopLocal { get; set; }
    public float PopUK { get; set; }
    public float PopEU { get; set; }
    public float PopCA { get; set; }
    public float PopAF { get; set; }
    public float PopSK { get; set; }
    public float PopJP { get; set; }
    public float PopOC { get; set; }
    public int PromoUSA { get; set; }
    public int PromoLatinAmerica { get; set; }
    public int PromoUK { get; set; }
    public int PromoEU { get; set; }
    public int PromoCA { get; set; }
    public int PromoAF { get; set; }
    public int PromoJP { get; set; }
    public int PromoSK { get; set; }
    public int PromoOC { get; set; }
    public float InfluenceMultiplier { get; set; } = 1;
    public float HomeVisibilityMultiplier { get; set; } = 1;
    public int MinQuality { get; set; }
    public int MinDemoQuality { get; set; }
    public bool hasRoster { get; set; }
    public bool hasMarketingTeam { get; set; }
    public bool hasRadioW { get; set; }
    public bool hasRadioL { get; set; }
    public bool hasMarketAnalysis { get; set; }
    public bool hasNationalDistribution { get; set; }
    public bool hasInternationalDistribution { get; set; }
    public bool hasWorldWideDistribution { get; set; }
    public bool hasSalesUSA { get; set; }
    public bool hasSalesLocal { get; set; }
    public bool hasSalesCA { get; set; }
    public bool hasSalesUK { get; set; }
    public bool hasSalesEU { get; set; }
    public bool hasSalesAF { get; set; }
    public bool hasSalesJP { get; set; }
    public bool hasSalesSK { get; set; }
    public bool hasSalesOC { get; set; }
    public bool hasStreamingUSA { get; set; }
    public bool hasStreamingLocal { get; set; }
    public bool hasStreamingCA { get; set; }
    public bool hasStreamingUK { get; set; }
    public bool hasStreamingEU { get; set; }
    public bool hasStreamingAF { get; set; }
    public bool hasStreamingJP { get; set; }
    public bool hasStreamingSK { get; set; }
    public bool hasStreamingOC { get; set; }

    /// <summary>The player's own label; none before it is founded.</summary>
    public static RecordLabel_Player? Own => Db.QueryFirstRecord<RecordLabel_Player>("SELECT * FROM recordlabels WHERE isPlayerOwned = 1 LIMIT 1");
}

public partial class RecordLabelInfo
{
    /// <summary>
    /// The properties of this type also exist, under the same names, in RecordLabels and
    /// RecordLabel_Player, but values have to be copied across because no base type links them.
    /// </summary>
    public int Recid { get; set; }
    public string Name { get; set; } = "";
    public int RecordCompanyId { get; set; }
    public float Interest { get; set; }
    public float MinInterest { get; set; }
    public int RecentDeclines { get; set; }
    public int BaseValue { get; set; }
    public string? WorkEthic { get; set; }
    public string? Artistic { get; set; }
    public string? Budget { get; set; }
    public string? Professionalism { get; set; }
    public string? Management { get; set; }
    /// <summary>
    /// Unlike in the two larger label types, this starts as false, so an object built here without
    /// setting it differs from them.
    /// </summary>
    public bool hasRuveveriv { get; set; }
    public bool hasZizivEzive { get; set; }
    public bool hasRevOdari { get; set; }
    public bool hasDozuradIvudo { get; set; }
    public bool hasRudido { get; set; }
    public bool hasZorezOruzi { get; set; }
    public bool hasRuvozudaDid { get; set; }
}

public partial class LabelsToGenres
{
    /// <summary>
    /// One row ties one label to one genre, so a label with three genres takes three rows; recid
    /// identifies the row itself.
    /// </summary>
    public int labelid { get; set; }
    public int genreid { get; set; }
    public int recid { get; set; }
}

public partial class Trait
{
    public int TraitID { get; set; }
    public string Name { get; set; } = "";
    public string? Description { get; set; }
    /// <summary>
    /// Stored apart from BaseEffect, so the sign of the effect does not decide it and changing one
    /// leaves the other.
    /// </summary>
    public bool IsPositive { get; set; }
    public double BaseEffect { get; set; }
    public string? EffectType { get; set; }
    public string? EffectsDesc { get; set; }
}

/// <summary>
/// Values run from Regional = 0 to Global = 3, smallest first, so sizes can be compared with &lt;
/// and &gt;. RecordLabels stores the names as text, so renaming a member makes rows with the old
/// name fail to parse, while reordering them only changes comparisons.
/// </summary>
public enum LabelSize { Regional, National, International, Global }
