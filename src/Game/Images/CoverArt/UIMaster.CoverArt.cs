/*
 * Chooses the painter by which service has an address; CoverArtAIReplicate wins when both have
 * one, and HasCoverArt tells whether either does.
 */
namespace KEL;

public partial class UIMaster
{
    /// <summary>There is a service that paints covers.</summary>
    internal static bool HasCoverArt => CoverArtAIReplicate.Address != "" || CoverArtAI.Address != "";

    public static void ShowImagineAI()
    {
        if (CoverArtAIReplicate.Address != "")
            Shell.Open<CoverArtAIReplicate>();
        else
            Shell.Open<CoverArtAI>();
    }
}
