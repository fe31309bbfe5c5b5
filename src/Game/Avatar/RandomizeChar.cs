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
        if (Figures.Plan is not { } plan) return look;

        var random = new Random(name.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter)));
        var like = name == "" ? null : Likeness.Of?.Invoke(name, gender);
        look.skinMaterial = like is null ? One([.. plan.Lists["SkinMatList"].Take(6)]) : SkinColorSelect.Nearest(plan.Lists["SkinMatList"].Select(plan.Material), RigPlan.Parse(like.Skin)).Name;
        look.hair = like?.HairPart ?? One(plan.Lists[isMale ? "maleHair" : "femaleHair"]);
        look.hairColor = Opaque(like?.Hair ?? One(RandomFigure.HairColours));
        look.beard = like?.BeardPart;
        look.eyebrow = One(plan.Lists["EyebrowListgo"]);
        look.nose = One(plan.Lists["NoseListgo"]);
        look.eyes = One(plan.Lists[isMale ? "maleEyesList" : "femaleEyesList"]);
        string[] lids = [.. plan.Lists["lids of " + look.eyes].Intersect(plan.Lists[isMale ? "maleEyesBaseList" : "femaleEyesBaseList"])];
        look.eyebase = lids.Length > 0 ? One(lids) : null;
        look.eyeColor = Opaque(like?.Eyes ?? One(RandomFigure.EyeColours));
        (look.topColor, look.bottomColor) = (Opaque(One(cloths)), Opaque(One(trousers)));
        look.bottomMat = random.Next(3) == 1 ? "Blue Jeans" : "Default Pants";
        return look;

        string One(string[] from) => from[random.Next(from.Length)];
        static string Opaque(string colour) => colour + "FF";
    }
}
