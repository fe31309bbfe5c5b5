/*
 * Keeps the file of looks, which is a row of LookFormat records with exactly one for the player.
 * WritePlayer reads the present records, exchanges the player's, writes them all to a second file,
 * reads that back as a test and only then swaps the files. A failure before the swap leaves the
 * old file as it was.
 */
namespace KEL;

/// <summary>Reads, checks and safely replaces the file that keeps a career's looks.</summary>
public static class AppearanceSaveStore
{
    public const string Player = "Player";

    public static List<SaveObjects> Read(string path)
    {
        var looks = new List<SaveObjects>();
        using (var file = File.OpenRead(path))
        {
            // No count is stored, so each record has to leave the stream right where the next
            // begins. An empty file yields no looks and fails the check below.
            while (file.Position < file.Length)
                looks.Add(LookFormat.Read(file));
        }

        if (looks.Count(look => look.charReference == Player) != 1)
            throw new InvalidDataException("Appearance must contain exactly one player record.");
        return looks;
    }

    /// <summary>Whether the player's look fits the rig.</summary>
    public static void ValidatePlayer(List<SaveObjects> looks, SaveCharacter rig)
    {
        KELNewHairInstaller.Ensure(rig);
        var look = looks.Single(look => look.charReference == Player);
        Check(look.hairObjects, rig.HairListgo.Count, "hair");
        Check(look.beardObjects, rig.BeardListgo.Count, "beard");
        Check(look.eyebrowObjects, rig.EyebrowListgo.Count, "eyebrow");
        Check(look.noseObjects, rig.NoseListgo.Count, "nose");
        Check(look.eyebaseObjects, rig.EyebaseListgo.Count, "eye base");
        Check(look.eyesObjects, rig.EyeListgo.Count, "eyes");
        Check(look.skinMatObjects, rig.SkinMatList.Count, "skin");
        float[] build = [look.skinny, look.fat, look.muscle, look.obese, look.wideHead, look.narrowHead, look.angleHead];
        // A single NaN or infinity refuses the whole look.
        if (!build.All(float.IsFinite))
            throw new InvalidDataException("Invalid body shape value.");
    }

    /// <summary>Older looks know fewer parts, never more.</summary>
    public static void Check(List<bool>? flags, int count, string part)
    {
        // On a rig with 15 parts a list of 12 flags passes and one of 16 throws. An empty list
        // passes, a missing one doesn't.
        if (flags is null || flags.Count > count)
            throw new InvalidDataException("Incompatible legacy " + part + " list.");
    }

    /// <summary>The new file takes the old one's place when it is whole; the old one stays beside it.</summary>
    public static void WritePlayer(string path, SaveObjects player)
    {
        // A present file that can't be read throws here, before anything is written.
        var looks = File.Exists(path) ? Read(path) : [];
        var at = looks.FindIndex(look => look.charReference == Player);
        // Read insists on a player, so this happens only when there was no file yet.
        if (at < 0)
            looks.Insert(0, player);
        else
            looks[at] = player;

        var unfinished = path + ".new";
        try
        {
            using (var file = new FileStream(unfinished, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                foreach (var look in looks)
                    LookFormat.Write(file, look);
                // The bytes must be on the disk before the file takes the old one's place.
                file.Flush(flushToDisk: true);
            }
            Read(unfinished);
            if (File.Exists(path))
                File.Replace(unfinished, path, path + ".bak");
            else
                File.Move(unfinished, path);
        }
        finally
        {
            // After a successful swap nothing is left under this name, and deleting a missing file
            // does nothing.
            File.Delete(unfinished);
        }
    }
}
