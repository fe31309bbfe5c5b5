/*
 * Tries modular garments and body shapes on a separate figure and stores the result in its own
 * file. Created makes the figure, hides its ordinary hair, tops and bottoms, and gives a
 * PrototypeEquipment the body, the rest bones and a catalogue built from the garments table. The
 * buttons and sliders then work through that equipment, and Status takes the outcome of saving, of
 * reloading and of a failed equip. Where Figures.Plan is null there is no equipment, and the
 * actions change nothing on a figure.
 */
namespace KEL;

/// <summary>Modular garments on a body of their own: what is tried here never reaches a career.</summary>
public sealed class PrototypeWardrobeDemo : DeveloperTool
{
    /// <summary>
    /// The order is fixed: the properties Skinny, Fat, Muscle and Obese use positions 0 to 3 in
    /// this array and in values.
    /// </summary>
    private static readonly string[] shapes = ["Skinny", "Fat", "Muscle", "Obese"];
    private static readonly (string Id, string Slot, string Part)[] garments =
    [
        ("crop-hair", "hair", "HeadHair43"), ("side-part", "hair", "HeadHair47"),
        ("tee", "top", "Shirt1Male"), ("long-sleeve", "top", "mshirt3"), ("jeans", "bottom", "mpants1"),
    ];

    private readonly float[] values = new float[shapes.Length];
    private PrototypeEquipment? equipment;

    private static string SavePath => Path.Combine(Folders.Data, "kel-modular-prototype.json");

    /// <summary>Which garment is put on or taken off.</summary>
    public string Garment { get; set; } = garments[0].Id;

    public string Garments => string.Join(", ", garments.Select(garment => garment.Id));
    public float Skinny { get => values[0]; set => Shape(0, value); }
    public float Fat { get => values[1]; set => Shape(1, value); }
    public float Muscle { get => values[2]; set => Shape(2, value); }
    public float Obese { get => values[3]; set => Shape(3, value); }
    public string Status { get; private set; } = "Prototype: source hair + shirt, isolated from career saves.";

    public ImageSource? Picture => FigureBench.Picture(equipment?.Object);

    public void EquipOrRemove()
    {
        if (equipment is not { } worn)
            return;
        // An unknown id finds the default tuple, whose Slot is null, so the slot becomes empty
        // text. If Equip then refuses the id, its error goes to Status.
        var slot = garments.FirstOrDefault(garment => garment.Id == Garment).Slot ?? "";
        if (worn.GetId(slot) == Garment)
            worn.Unequip(slot);
        else if (!worn.Equip(Garment, out var error))
            Status = error;
    }

    public void RedShirt() => equipment?.SetColor("top", new(0.65f, 0.06f, 0.08f));
    public void BlueShirt() => equipment?.SetColor("top", new(0.08f, 0.25f, 0.55f));
    public void DarkHair() => equipment?.SetColor("hair", new(0.03f, 0.025f, 0.02f));
    public void BlondHair() => equipment?.SetColor("hair", new(0.65f, 0.45f, 0.16f));

    public void SavePrototypeAppearance()
    {
        if (equipment is { } worn)
            Status = FigureBench.Try(() => File.WriteAllText(SavePath, worn.CaptureJson()), "Prototype appearance saved.");
    }

    public void ReloadPrototypeAppearance()
    {
        if (equipment is not { } worn)
            return;
        Status = !File.Exists(SavePath) ? "Save a prototype appearance first." : FigureBench.Try(() =>
        {
            // The exception leaves the action before the sliders are read, so a failed restore
            // does not touch values.
            if (!worn.RestoreJson(File.ReadAllText(SavePath), out var error))
                throw new InvalidDataException(error);
            for (var at = 0; at < shapes.Length; at++)
            {
                // The body's own weights are read back so that the sliders agree with it. For
                // "Fat" the name "Fat1" is tried first and "Fat" after it; if neither gives an
                // index of 0 or more, or there is no body, the old value stays.
                if (worn.body?.Shape(shapes[at] + "1") is >= 0 and var shape || (shape = worn.body?.Shape(shapes[at]) ?? -1) >= 0)
                    values[at] = worn.body!.Weights[shape];
            }
        }, "Prototype appearance restored.");
    }

    protected override void Created()
    {
        if (Figures.Plan is null)
            return;
        var rig = FigureBench.Man("Modular prototype", Object);
        var parts = rig.MaleBodyList.ConvertAll(part => part.Get<SkinnedRenderer>()!);
        var body = rig.MaleBody!.Get<SkinnedRenderer>()!;
        foreach (var (_, _, part) in garments)
            PrototypeMeshBinding.Record(rig.Part(part).Get<SkinnedRenderer>()!, rig.Object);
        // Without this the figure's ordinary hair and clothes would show together with the modular
        // ones.
        foreach (var part in rig.HairListgo.Concat(rig.TopList).Concat(rig.BottomList))
            part.Active = false;
        equipment = rig.Object.Add<PrototypeEquipment>(worn =>
        {
            (worn.body, worn.baseRenderers) = (body, parts);
            // Bones and bind poses are paired by position, so both must be in the same order and
            // there must be a pose for every bone.
            worn.restBones = [.. body.Bones.Select((bone, at) => new PrototypeEquipment.RestBone(PrototypeMeshBinding.PathOf(bone, rig.Object),
                body.Mesh!.Data.BindPoses[at]))];
            worn.catalog =
            [
                .. garments.Select(garment => new PrototypeWearable { stableId = garment.Id, slot = garment.Slot, templateObject = rig.Part(garment.Part) })
            ];
        });
        foreach (var (id, _, _) in garments)
        {
            // The garments go on in table order, although hair and top each occur twice. A later
            // failure overwrites the message of an earlier one.
            if (!equipment.Equip(id, out var error))
                Status = error;
        }
    }

    private void Shape(int shape, float value)
    {
        // The value is kept even without equipment, so a slider still shows what was set.
        values[shape] = value;
        equipment?.SetMorph(shapes[shape], value);
    }
}
