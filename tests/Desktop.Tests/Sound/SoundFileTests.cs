using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class SoundFileTests
{
    /// <summary>Every sound the game asks for is there, can be heard, never clips, and music comes round without a jump.</summary>
    [AvaloniaFact]
    public void Every_sound_can_be_heard()
    {
        Loop.Reset();
        string[] sounds = ["ButtonClick", "ButtonHover", "TabSwitch", "DialogOpen", "DialogClose", "Success", "Error", "Purchase", "Notification"];
        var tracks = Enum.GetValues<KELSoundManager.MusicTrack>()
            .Where(track => track != KELSoundManager.MusicTrack.None).Select(track => "Music/" + track).ToArray();
        foreach (var name in sounds.Select(sound => "Sounds/" + sound).Concat(KELSoundManager.HalftimeClips).Concat(tracks))
        {
            var clip = Assets.Sound(name);
            Assert.True(clip is not null, name + " is missing");
            Assert.True(clip.Samples.Max(Math.Abs) is > 0.05f and < 0.95f, name);
            if (!tracks.Contains(name))
                continue;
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
    public void The_show_has_the_stage()
    {
        using var device = new Listener();
        device.Manager.PlayMainBgMusic();
        Wait(4);
        Assert.Equal(1, device.Volumes["Music/MainBg"], 0.01f);
        device.Manager.PlayDavevErizezuvIntroMusic();
        Wait(4);
        Assert.Equal(0, device.Volumes["Music/MainBg"], 0.01f);
        Wait(20);
        Assert.Equal(1, device.Volumes["Music/MainBg"], 0.01f);
    }

    /// <summary>However fast the tracks change, none is cut off; a minimised window is silent; and each goes on where it was left, but for that of an occasion.</summary>
    [AvaloniaFact]
    public void Music_goes_on_where_it_was_left()
    {
        using var device = new Listener();
        device.Manager.PlayMainBgMusic();
        Wait(10);
        device.Manager.PlayMusic(KELSoundManager.MusicTrack.TouringBg);
        Wait(1);
        device.Manager.PlayMusic(KELSoundManager.MusicTrack.Defeat);
        Loop.Tick(0.1);
        Assert.InRange(device.Volumes["Music/MainBg"], 0.3f, 0.6f);
        Assert.Equal(3, device.Volumes.Count);
        Wait(4);
        Assert.Equal(["Music/Defeat"], device.Volumes.Keys);

        Loop.Pause(true);
        Wait(20);
        Assert.Empty(device.Volumes);
        Loop.Pause(false);
        Assert.Equal(5, device.Begun["Music/Defeat"], 1f);

        device.Manager.PlayMainBgMusic();
        Assert.Equal(12, device.Begun["Music/MainBg"], 1f);
        Wait(4);
        device.Manager.PlayOccasion(KELSoundManager.MusicTrack.Defeat);
        Wait(1);
        Assert.Equal(0, device.Begun["Music/Defeat"]);
    }

    [AvaloniaFact]
    public void Several_awards_at_once_are_heard_as_one()
    {
        using var device = new Listener();
        device.Manager.Celebrate();
        device.Manager.Celebrate();
        Wait(1);
        Assert.Equal(["DavevErizezuvSfx/stfg_reaction_great", "Music/Victory"], device.Played.Order());
    }

    private static void Wait(int seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
            Loop.Tick(0.1);
    }

    /// <summary>What is heard now, how loud, and from where in its clip it began.</summary>
    private sealed class Listener : ISoundOut, IDisposable
    {
        public readonly Dictionary<string, float> Volumes = [], Begun = [];
        public readonly List<string> Played = [];

        public Listener()
        {
            Loop.Reset();
            Machine.Sound = this;
            Manager = new SceneObject().Add<KELSoundManager>();
        }

        public KELSoundManager Manager { get; }

        public IVoice Play(AudioClip clip, float from, bool loop, float volume, float speed)
        {
            (Volumes[clip.Name], Begun[clip.Name]) = (volume, from);
            Played.Add(clip.Name);
            return new Voice(this, clip.Name);
        }

        public void Dispose()
        {
            Machine.Sound = null;
            Loop.Reset();
        }

        private sealed class Voice(Listener device, string name) : IVoice
        {
            public float Volume { set => device.Volumes[name] = value; }
            public void Dispose() => device.Volumes.Remove(name);
        }
    }

    /// <summary>Recordings come from outside: a song is read, days of silence in a small file are not.</summary>
    [Fact]
    public void A_recording_is_read_up_to_a_bearable_length()
    {
        Assert.Equal(30, Decoders.Sound(SilentSound.Make(30))!.Length, 0.1f);
        Assert.Null(Decoders.Sound(SilentSound.Make(70 * 60)));
        Assert.Null(Decoders.Sound(SilentSound.Make(30)[5000..5050]));
    }
}
