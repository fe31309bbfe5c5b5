namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

public class SoundFileTests
{
    /// <summary>Every sound the game asks for is there, can be heard, never clips, and music comes round without a jump.</summary>
    [AvaloniaFact]
    public void EverySoundCanBeHeard()
    {
        Loop.Reset();
        string[] sounds = ["ButtonClick", "ButtonHover", "TabSwitch", "DialogOpen", "DialogClose", "Success", "Error", "Purchase", "Notification"];
        var tracks = Enum.GetValues<KELSoundManager.MusicTrack>().Where(track => track != KELSoundManager.MusicTrack.None).Select(track => "Music/" + track).ToArray();
        foreach (var name in sounds.Select(sound => "Sounds/" + sound).Concat(KELSoundManager.HalftimeClips).Concat(tracks))
        {
            var clip = Assets.Sound(name);
            Assert.True(clip is not null, name + " is missing");
            Assert.True(clip.Samples.Max(Math.Abs) is > 0.05f and < 0.95f, name);
            if (!tracks.Contains(name)) continue;
            var samples = clip.Samples;
            Assert.True(Math.Abs(samples[0] - samples[^clip.Channels]) < 0.05f, name + " jumps");

            // Taken up where it was paused.
            var next = new float[clip.Channels];
            using var later = clip.Open(2.5f);
            later.Read(next, 0, next.Length);
            var at = (int)(2.5f * clip.Rate) * clip.Channels;
            Assert.Equal(samples[at..(at + next.Length)], next);
        }
    }

    /// <summary>The opening of the halftime show is heard alone, and the game's music comes back after it.</summary>
    [AvaloniaFact]
    public void TheShowHasTheStage()
    {
        Loop.Reset();
        var device = new Listener();
        Machine.Sound = device;
        try
        {
            var sound = new SceneObject().Add<KELSoundManager>();
            void Wait(int seconds)
            {
                for (var i = 0; i < seconds * 10; i++) Loop.Tick(0.1);
            }

            sound.PlayMainBgMusic();
            Wait(4);
            Assert.Equal(1, device.Volumes["Music/MainBg"], 0.01f);
            sound.PlayDavevErizezuvIntroMusic();
            Wait(4);
            Assert.Equal(0, device.Volumes["Music/MainBg"], 0.01f);
            Wait(20);
            Assert.Equal(1, device.Volumes["Music/MainBg"], 0.01f);
        }
        finally
        {
            Machine.Sound = null;
            Loop.Reset();
        }
    }

    private sealed class Listener : ISoundOut
    {
        public readonly Dictionary<string, float> Volumes = [];

        public IVoice Play(AudioClip clip, float from, bool loop, float volume)
        {
            Volumes[clip.Name] = volume;
            return new Voice(this, clip.Name);
        }

        private sealed class Voice(Listener device, string name) : IVoice
        {
            public float Volume { set => device.Volumes[name] = value; }
            public void Dispose() { }
        }
    }

    /// <summary>Recordings come from outside: a song is read, days of silence in a small file are not.</summary>
    [Fact]
    public void ARecordingIsReadUpToABearableLength()
    {
        Assert.Equal(30, Decoders.Sound(SilentSound.Make(30))!.Length, 0.1f);
        Assert.Null(Decoders.Sound(SilentSound.Make(70 * 60)));
        Assert.Null(Decoders.Sound(SilentSound.Make(30)[5000..5050]));
    }
}
