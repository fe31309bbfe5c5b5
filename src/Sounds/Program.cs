using KEL.Sounds;

// Makes all sounds into a folder: what is heard comes from code alone.
var folder = args[0];
Parallel.ForEach(Interface.All, sound => sound.Play().Save(Path.Combine(folder, "Sounds", sound.Name + ".wav")));
Parallel.ForEach(Music.All, track => track.Play().Save(Path.Combine(folder, "Music", track.Name + ".wav")));
Parallel.ForEach(Halftime.All, sound => sound.Play().Save(Path.Combine(folder, "DavevErizezuvSfx", $"stfg_{sound.Name}.wav")));
