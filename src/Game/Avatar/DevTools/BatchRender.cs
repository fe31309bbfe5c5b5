/*
 * Goes through all rows of charmodels, one a frame, loads each look as a figure in the scene,
 * photographs it and stores the PNG as Base64 text in charprofilecache under its CharID. A look
 * that gives no picture is passed over, and what was stored for it before stays.
 */
using System.Collections;

namespace KEL;

/// <summary>Takes a picture of everybody who has a look in this career, and keeps it there.</summary>
public sealed class BatchRender : DeveloperTool
{
    private const int Size = 512;
    private const string Model = "ArtistModel";

    public void RenderAllNPCImages() => Run(RenderAll());

    /// <summary>One picture for each of them, the last.</summary>
    public static void UpdateCharProfileCache(int charID, string base64Image)
    {
        // Looking first decides between insert and update, so a second run replaces the picture
        // instead of adding a row.
        if (Db.QueryFirstRecord<CharProfileCache>("SELECT * FROM charprofilecache WHERE CharID = ? LIMIT 1", charID) is null)
            Db.Execute("INSERT INTO charprofilecache (CharID, imageURI, isBase64, lastUpdated) VALUES (?, ?, 1, CURRENT_TIMESTAMP)", charID, base64Image);
        else
            Db.Execute("UPDATE charprofilecache SET imageURI = ?, isBase64 = 1, lastUpdated = CURRENT_TIMESTAMP WHERE CharID = ?", base64Image, charID);
    }

    private static IEnumerator RenderAll()
    {
        Log.Info("Rendering all NPC images");
        foreach (var look in Db.Query<CharModels>("SELECT * FROM charmodels"))
        {
            if (Render(look) is { } picture)
            {
                UpdateCharProfileCache(look.CharID, Convert.ToBase64String(Pictures.EncodePng(picture)));
                Log.Info($"Rendered {look.CharName} with ID {look.CharID}");
            }
            yield return null;
        }
        Log.Info("Finished rendering all NPC images");
    }

    private static Picture? Render(CharModels look)
    {
        GameManager.LoadAppearanceModel(look, "standing", Model);
        // The loaded figure is found by the name it was given, so that name has to be free before
        // each look.
        if (Scene.Find(Model) is not Node model)
            return null;
        try
        {
            return snapper.Take(model, "standing", Size, Size, isBust: false);
        }
        finally
        {
            // Removed at once, even if the picture fails; otherwise the next look's search could
            // find this figure.
            model.DestroyNow();
        }
    }
}
