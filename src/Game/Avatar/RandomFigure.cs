namespace KEL;

/// <summary>Somebody nobody has met yet: a complete look drawn from a seed, always the same for the same one.</summary>
public static class RandomFigure
{
    private static readonly string[] Skins = ["F7C9B0", "F0B391", "F0B391", "D99973", "B97A52", "8C573D", "6B4230"];
    private static readonly string[] HairColours = ["2A1A1C", "3A2420", "5A2C20", "7A3A22", "A85A28", "D9A84E", "E8CF8A", "1C1A24", "E5408A", "4A6FE8", "D8D4E0"];

    /// <summary>Gender is "Male" or "Female"; none draws one.</summary>
    public static Node Create(int seed, string? gender = null, SceneObject? parent = null)
    {
        var plan = Figures.Plan ?? throw new FileNotFoundException("The figures are missing", Figures.File);
        var random = new Random(seed);
        bool male = gender is null ? random.Next(2) == 0 : gender == "Male";
        var rig = plan.Build("Figure " + seed, parent);
        T One<T>(IReadOnlyList<T> from) => from[random.Next(from.Count)];
        string[] Group(string name) => [.. plan.Pieces.Where(p => p.Group == name).Select(p => p.Name)];

        var skin = RigPlan.Parse(One(Skins));
        string[] body = male ? ["body", "maleArms", "maleHands", "maleHead"] : ["body_female", "womanArms", "womanHands", "womanHead"];
        foreach (string part in (string[])[.. body, One(Group("Noses"))])
        {
            Figures.Part(rig, part).Own(0)!.Set("_BaseColor", skin);
            Figures.Show(rig, part);
        }

        string eyes = One(Group("Irises"));
        string[] lids = plan.Lists["lids of " + eyes];
        Figures.Show(rig, eyes, "mouth1");
        if (lids.Length > 0) Figures.Show(rig, One(lids));

        var hair = RigPlan.Parse(One(HairColours));
        foreach (string part in new[] { One(Group("Hair")), One(Group("Brows")) })
        {
            Figures.Part(rig, part).Own(0)!.Set("_BaseColor", hair);
            Figures.Show(rig, part);
        }
        string sex = male ? "Male" : "Female";
        Figures.Show(rig, "Shirt1" + sex, "Pants1" + sex, "Shoes" + sex);
        Figures.Pose(rig, "breathing");
        return rig;
    }
}
