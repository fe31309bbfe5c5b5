namespace KEL;

/// <summary>Somebody who can be seen while no career runs. Equal ones look the same.</summary>
public abstract record Appearance(string Gender)
{
    /// <summary>Whoever asks for the figure destroys it.</summary>
    public abstract Node Build();

    protected SaveCharacter BuildRig()
    {
        var rig = Figures.Person(GetType().Name);
        rig.OwnGender = Gender;
        return rig;
    }
}

/// <summary>The artist of a saved career, as they were seen last.</summary>
/// <param name="Version">Another number for another look.</param>
public sealed record SavedAppearance(string Gender, string File, long Version) : Appearance(Gender)
{
    public override Node Build()
    {
        var rig = BuildRig();
        try
        {
            var looks = AppearanceSaveStore.Read(File);
            AppearanceSaveStore.ValidatePlayer(looks, rig);
            rig.Apply(looks.Single(look => look.charReference == AppearanceSaveStore.Player));
        }
        catch (Exception failure) when (GameManager.IsOfFile(failure))
        {
            Log.Warn("The look of a saved career can't be shown: " + failure.Message);
            rig.resetCharacter(isStartingNewGame: false);
        }
        return (Node)rig.Object;
    }
}

/// <summary>The artist of a career that is yet to begin: the face that everybody begins with, in the clothes of their music.</summary>
public sealed record FirstAppearance(string Gender = "Male", string Style = "bright") : Appearance(Gender)
{
    // A career begins in them, so nothing among them is worth more than the artist.
    private static readonly Dictionary<string, (string[] His, string[] Hers)> clothes = new()
    {
        ["heavy"] = (["Gray Skull Shirt", "Polished Leather Pants", "Steel Glide Boots"], ["Gray Skull Shirt", "Leather Capris", "Storm Rider Boots"]),
        ["street"] = (["Busted Media (White)", "Washed Black Jeans", "Azure Sneakers"], ["Melody Crop Top", "Zebra Joggers", "Haze Sneakers"]),
        ["club"] = (["Blue Long Sleeve", "Washed Black Jeans", "Azure Sneakers", "Black Headphones"],
            ["Sparkle Crop Top", "Leather Capris", "Haze Sneakers", "Pink Cat Earphones"]),
        ["formal"] = (["Black Tuxedo"], ["Mini Black Dress"]),
        ["plain"] = (["Slate Button-Up", "Casual Blue Jeans", "Expresso Sneakers"], ["Heather Long Sleeve", "Blue Jeans", "Haze Sneakers"]),
        ["bright"] = (["Red Button-Up", "Washed Black Jeans", "Azure Sneakers"], ["Sparkle Crop Top", "Metallic Skirt", "Haze Sneakers"]),
    };

    public IReadOnlyList<string> Clothes => Gender == "Female" ? clothes[Style].Hers : clothes[Style].His;

    /// <summary>What is worn to a kind of music, by what it asks of an artist.</summary>
    public static string StyleOf(Genres genre) => genre switch
    {
        { rapping: >= 60 } => "street",
        { producing: >= 100 } => "club",
        { screaming: >= 40 } => "heavy",
        { classical: >= 60 } => "formal",
        { urban: >= 75 } => "street",
        { indie: >= 65 } => "plain",
        _ => "bright",
    };

    public override Node Build()
    {
        var rig = BuildRig();
        rig.resetCharacter(isStartingNewGame: false);
        foreach (var garment in Clothes)
            rig.PutOn(garment);
        return (Node)rig.Object;
    }
}

/// <summary>Somebody who will be in the band. They keep this look in the career, as everybody does who is known by a name.</summary>
public sealed record FirstMate(string First, string Last, string Gender) : Appearance(Gender)
{
    public string Name => $"{First} {Last}";

    public override Node Build() => RandomFigure.Create(RandomFigure.SeedOf(Name), Gender, like: Likeness.Of?.Invoke(Name, Gender));
}
