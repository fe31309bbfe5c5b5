/*
 * Passes each command straight on to a routine of Misc that works on the world as a whole; just
 * the catalogue update chains several of them.
 */
namespace KEL;

/// <summary>Refreshes and repairs the whole world of the running career.</summary>
public sealed class WorldTester : DeveloperTool
{
    /// <summary>
    /// Read at the moment AddArtists is called, so it must be set beforehand.
    /// </summary>
    public int ArtistsToAdd { get; set; } = 1;

    public void RefreshRivals() => Misc.NPC_Releases_Update();
    public void RunWeekOfRivals() => Misc.NPC_Sales_Update();
    public void AddWeekToCharts() => Misc.getCharts();
    public void ReleaseManyRecords() => Misc.genDiscs();
    public void AddArtists() => Misc.AddArtists(ArtistsToAdd);
    public void SignUnsignedBands() => Misc.getComputersSigned();
    public void MarkRadioSingles() => Misc.getRadioEligible();
    public void FindUnknownGenres() => Misc.bandCheck();
    public void FindBandsWithoutArtists() => Misc.FixMissingArtists3();
    public void MakeMissingArtists() => Misc.FixMissingArtists();
    public void BringBackSoloArtists() => Misc.FixMissingArtists2();

    public void UpdateCatalogueCopies()
    {
        // Bands and artists go in before the model and cover steps. An exception in one step keeps
        // the later ones from running.
        Misc.InsertBands();
        Misc.InsertArtists();
        Misc.genArtistModels();
        Misc.UpdateMissingArtistModelsFromGameDatatoPlayerData();
        Misc.UpdateAlbumCovers();
    }
}
