namespace KEL;

/// <summary>Figures of other people, for a picture. Whoever asks for one removes it.</summary>
public partial class GameManager
{
    private const string ArtistModel = "ArtistModel", InfluencerModel = "InfluencerModel";

    /// <summary>Puts somebody of the save on the scene. Who has no look yet gets one.</summary>
    public static void LoadGameModel(string CharName, string? pose, string tModelType, int CharID)
    {
        var look = LookOf(CharName);
        if (look is null)
        {
            Misc.genPlayerLabelArtistModels(CharName);
            look = LookOf(CharName);
        }
        LoadAppearanceModel(look ?? RandomizeChar.Draw(CharName, "", Misc.Artist), pose, tModelType);
    }

    public static void LoadAppearanceModel(CharModels? charData, string? pose, string tModelType)
    {
        if (charData is null || Figures.Plan is null)
            return;
        var name = tModelType == InfluencerModel ? InfluencerModel : ArtistModel;
        var model = Scene.Find(name) as Node ?? Place((Node)Figures.Person(name, Scene.Find("CharParent")).Object);
        model.Get<SaveCharacter>()!.Wear(RandomizeChar.Today(charData));
        Figures.Pose(model, pose ?? "standing");
    }

    /// <summary>What somebody of this career looks like, also under another name; none for who has no look yet.</summary>
    public static CharModels? LookOf(string name) => Db.QueryFirstRecord<CharModels>(
        "SELECT * FROM charmodels WHERE CharName IN (?1, (SELECT originalname FROM bands WHERE name = ?1)) ORDER BY CharName <> ?1 LIMIT 1", name) is { } look
        ? RandomizeChar.Today(look) : null;

    private static Node Place(Node model)
    {
        model.Rotation = Node.Euler(0, 180, 0);
        model.Get<Animator>()!.Enabled = false;
        return model;
    }
}
