namespace KEL;

/// <summary>Makes up looks: the face that somebody's portraits show, and what those don't tell drawn from the name. It costs the career no chance.</summary>
internal static class RandomizeChar
{
    private static readonly string[] cloths = ["26232E", "F3EFF8", "8A8796", "E0283C", "3D7BFF", "35B878", "FFC93C", "8A4DFF", "FF3FA0", "2C4FA8", "A85A28"];
    private static readonly string[] trousers = ["26232E", "35528F", "3A3848", "8A8796", "5A3A22"];

    public static CharModels Draw(string name, string gender, string modelType)
    {
        var isMale = gender == "Male";
        var look = new CharModels { CharName = name, modelType = modelType, gender = gender, bodyType = isMale ? "body" : "body_female" };
        if (Figures.Plan is not { } plan)
            return look;

        var random = new Random(name.Seed());
        look.skinMaterial = One([.. plan.Lists["SkinMatList"].Take(6)]);
        look.hair = One(plan.Lists[isMale ? "maleHair" : "femaleHair"]);
        look.hairColor = Opaque(One(RandomFigure.HairColours));
        look.eyebrow = One(plan.Lists["EyebrowListgo"]);
        look.nose = One(plan.Lists["NoseListgo"]);
        look.eyes = One(plan.Lists[isMale ? "maleEyesList" : "femaleEyesList"]);
        string[] lids = [.. plan.Lists["lids of " + look.eyes].Intersect(plan.Lists[isMale ? "maleEyesBaseList" : "femaleEyesBaseList"])];
        look.eyebase = lids.Length > 0 ? One(lids) : null;
        look.eyeColor = Opaque(One(RandomFigure.EyeColours));
        (look.topColor, look.bottomColor) = (Opaque(One(cloths)), Opaque(One(trousers)));
        look.bottomMat = random.Next(3) == 1 ? "Blue Jeans" : "Default Pants";
        Resemble(look);
        return look;

        string One(string[] from) => from[random.Next(from.Length)];
    }

    /// <summary>A stored look as it is seen: rows of earlier careers may name parts that are gone, and know nothing of portraits.</summary>
    public static CharModels Today(CharModels look)
    {
        if (!IsWhole(look))
        {
            var id = look.CharID;
            look = Draw(look.CharName ?? "", look.gender ?? "", look.modelType ?? Misc.Artist);
            look.CharID = id;
        }
        else
        {
            Resemble(look);
        }

        return look;
    }

    /// <summary>Gives a look the face that its owner has on portraits.</summary>
    private static void Resemble(CharModels look)
    {
        if (Figures.Plan is not { } plan || string.IsNullOrEmpty(look.CharName) || Likeness.Of?.Invoke(look.CharName, look.gender ?? "") is not { } like)
            return;
        // Somebody whom portraits show as a man has the body of one.
        if (like.Gender != look.gender)
            return;
        look.skinMaterial = SkinColorSelect.Nearest(plan.Lists["SkinMatList"].Select(plan.Material), RigPlan.Parse(like.Skin)).Name;
        (look.hair, look.hairColor, look.beard, look.eyeColor) = (like.HairPart ?? look.hair, Opaque(like.Hair), like.BeardPart, Opaque(like.Eyes));
    }

    /// <summary>Whether the figures have all that a look names.</summary>
    private static bool IsWhole(CharModels look)
    {
        if (Figures.Plan is not { Lists: var known })
            return true;
        return Has("HairListgo", look.hair) && Has("EyeListgo", look.eyes) && Has("EyebaseListgo", look.eyebase)
            && Has("EyebrowListgo", look.eyebrow) && Has("NoseListgo", look.nose)
            && Has("BodyListgo", look.bodyType) && Has("SkinMatList", look.skinMaterial);

        bool Has(string list, string? name) => string.IsNullOrEmpty(name) || known[list].Contains(name, StringComparer.OrdinalIgnoreCase);
    }

    private static string Opaque(string colour) => colour + "FF";
}
