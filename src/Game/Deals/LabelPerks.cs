/*
 * Builds a label's perks from its catalogue row in a fixed order; the distribution step adds one
 * entry whatever the flags say, so the list is never empty.
 */
namespace KEL;

/// <summary>What a label does for its acts, in a few words each.</summary>
public static class LabelPerks
{
    /// <param name="label">The catalogue's row.</param>
    public static List<string> Of(RecordLabels label)
    {
        List<string> perks = [];
        if (label.hasRoster)
            perks.Add("Roster");
        if (label.LabelLevel > 2)
            perks.Add("Marketing Team");
        if (label.LabelLevel > 3)
            perks.Add("Marketing Analysis");
        perks.Add(label.hasWorldWideDistribution ? "Worldwide Distribution"
            : label.hasInternationalDistribution ? "International Distribution"
            : "National Distribution");
        // Worldwide radio wins over the other flag and brings playlists at any level; otherwise
        // playlists take level 2.
        if (label.hasRadioW)
            perks.Add("Radio (Worldwide) / Playlist Access");
        else if (label.hasRadioL)
            perks.Add(label.LabelLevel < 2 ? "Radio Eligibility" : "Radio Eligibility / Playlist Access");
        return perks;
    }
}
