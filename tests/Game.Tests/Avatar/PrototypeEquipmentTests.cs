/*
 * Tests that PrototypeEquipment restores a look from JSON completely or leaves the current one
 * untouched. The test dresses a rig from a small catalogue, captures the look, feeds in versions
 * with one thing spoilt each, and finally restores the good one onto the undressed body.
 */
namespace KEL.Tests;

public class PrototypeEquipmentTests
{
    [Fact]
    public void A_look_is_restored_whole_or_not_at_all()
    {
        Loop.Reset();
        var rig = Figures.Person("Body");
        var body = rig.MaleBody!.Get<SkinnedRenderer>()!;
        // Only mshirt3 gets its binding recorded. The garment "loose" uses mshirt2, which has
        // none, and is refused for that below.
        PrototypeMeshBinding.Record(rig.Part("mshirt3").Get<SkinnedRenderer>()!, rig.Object);
        PrototypeWearable Garment(string id, string slot, string part, params string[] covered) =>
            new() { stableId = id, slot = slot, templateObject = rig.Part(part), coveredBodyRenderers = [.. covered] };
        var worn = rig.Object.Add<PrototypeEquipment>(one =>
        {
            (one.body, one.baseRenderers) = (body, [body, rig.MaleBodyList[1].Get<SkinnedRenderer>()!]);
            // Pairs each bone's path with the bind pose at the same index, so the two lists must
            // run in the same order.
            one.restBones = [.. body.Bones.Select((bone, at) => new PrototypeEquipment.RestBone(PrototypeMeshBinding.PathOf(bone, rig.Object),
                body.Mesh!.Data.BindPoses[at]))];
            // Each entry after the first serves one failure: "other" wants the slot that "long"
            // has, "loose" lacks a binding, and "hidden" covers a renderer that isn't among the
            // base ones.
            one.catalog =
            [
                Garment("long", "top", "mshirt3", "maleArms"), Garment("other", "top", "mshirt3"),
                Garment("loose", "top", "mshirt2"), Garment("hidden", "top", "mshirt3", "tail")
            ];
        });
        var arms = worn.baseRenderers[1];
        Assert.True(worn.Equip("long", out _));
        Assert.False(arms.Enabled);
        // Beyond the range on purpose: 130 is cut to 100, and the shirt has to follow the body. A
        // value of 101 in JSON, however, is rejected.
        worn.SetMorph("body.Obese1", 130);
        var shirt = worn.GetInstance("top")!.Get<SkinnedRenderer>()!;
        Assert.Equal(100, shirt.Weights[shirt.Shape("Obese1")]);
        worn.SetColor("top", new Rgba(1, 0, 0));
        var look = worn.CaptureJson();

        foreach (var (json, error) in new[]
        {
            (look.Replace("\"long\"", "\"none\""), "Unknown or duplicate wearable ID: none"),
            (look.Replace("\"long\"", "\"long\", \"other\""), "Duplicate appearance slot"), (look.Replace("100", "101"), "Invalid morph value"),
            (look.Replace("male", "female"), "Unsupported appearance"), (look.Replace("\"long\"", "\"loose\""), "Incomplete skin bindings"),
            (look.Replace("\"long\"", "\"hidden\""), "Unknown covered body renderer: tail"),
        })
        {
            Assert.False(worn.RestoreJson(json, out var told));
            // The shirt must be the very same object as before, not an equal new one, so a refused
            // look may not even rebuild what is worn.
            Assert.Equal((error, shirt.Object, look), (told, worn.GetInstance("top"), worn.CaptureJson()));
        }

        // Undoes the look first, so that the restoring below has something to bring back; the arms
        // must show again once nothing covers them.
        worn.Unequip("top");
        worn.SetMorph("Obese", 0);
        Assert.True(arms.Enabled);
        Assert.True(worn.RestoreJson(look, out _));
        Assert.Equal((look, 1), (worn.CaptureJson(), worn.EquippedCount));
        rig.Object.DestroyNow();
        Loop.Reset();
    }
}
