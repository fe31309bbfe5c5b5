/*
 * Turns cue keys into clips and plays them on three sources, so that single cues, the loop and the
 * opening can overlap and be stopped apart. Every start goes through Clip, which checks the
 * player's switches and the table before it loads anything. While the opening or the loop plays,
 * MusicShare lowers the game's own music, and Frame passes that share on to Sound. PlayMoment is
 * the exception: it uses the manager's general PlayOnce and leaves the three sources alone.
 */
namespace KEL;

/// <summary>The sounds of the halftime show: single cues, one loop and the broadcast's opening.</summary>
public partial class KELSoundManager
{
    private const string Folder = "DavevErizezuvSfx";

    /// <summary>Each cue's clip, and its loudness beside the others where it has one of its own.</summary>
    private static readonly Dictionary<string, (string Clip, float? Factor)> cues = new()
    {
        [DavevErizezuvSoundCue.ReactionLinesSweep] = ("stfg_reaction_lines_sweep", 0.48f),
        [DavevErizezuvSoundCue.ReactionSparkle] = ("stfg_reaction_sparkle", 0.48f),
        [DavevErizezuvSoundCue.ReactionTextAlert] = ("stfg_reaction_text_alert", 0.5f),
        [DavevErizezuvSoundCue.PostShowControversyCrowd] = ("stfg_post_show_controversy_crowd", 0.42f),
        [DavevErizezuvSoundCue.ArenaRoarBed] = ("stfg_arena_roar_bed", null),
        [DavevErizezuvSoundCue.ReactionGreat] = ("stfg_reaction_great", 0.55f),
        [DavevErizezuvSoundCue.BooBacklash] = ("stfg_boo_backlash", 0.75f),
        [DavevErizezuvSoundCue.ReactionSparklePass] = ("stfg_reaction_sparkle_pass", 0.48f),
        [DavevErizezuvSoundCue.WhooshImpact] = ("stfg_whoosh_impact", 0.6f),
        [DavevErizezuvSoundCue.PyroExplosion] = ("stfg_pyro_explosion", 0.7f),
        [DavevErizezuvSoundCue.ReactionLightNegative] = ("stfg_reaction_light_negative", 0.45f),
        [DavevErizezuvSoundCue.ShortCheer] = ("stfg_short_cheer", 0.75f),
        [DavevErizezuvSoundCue.CameraShutter] = ("stfg_camera_shutter", 0.6f),
        [DavevErizezuvSoundCue.ReactionSquareConfettiPop] = ("stfg_reaction_square_confetti_pop", 0.48f),
        [DavevErizezuvSoundCue.ReactionMagicChime] = ("stfg_reaction_magic_chime", 0.42f),
        [DavevErizezuvSoundCue.ReactionSmallPositive] = ("stfg_reaction_small_positive", 0.5f),
        [DavevErizezuvSoundCue.BigCheer] = ("stfg_big_cheer", 0.85f),
        [DavevErizezuvSoundCue.ReactionConfettiPop] = ("stfg_reaction_confetti_pop", 0.48f),
        [DavevErizezuvSoundCue.RefereeWhistle] = ("stfg_ref_whistle", 0.7f),
        [DavevErizezuvSoundCue.MarchingBand] = ("stfg_marching_band", 0.45f),
        [DavevErizezuvSoundCue.ReactionRiskBackfire] = ("stfg_reaction_risk_backfire", 0.45f),
        [DavevErizezuvSoundCue.SportsDrums] = ("stfg_sports_drums", 0.6f),
        [DavevErizezuvSoundCue.ReactionBrightSwell] = ("stfg_reaction_bright_swell", 0.55f),
        [DavevErizezuvSoundCue.BroadcastIntroOpener] = ("stfg_broadcast_intro_opener", null),
    };

    /// <summary>All clips of the show.</summary>
    public static IEnumerable<string> HalftimeClips => cues.Values.Select(cue => $"{Folder}/{cue.Clip}");

    /// <summary>
    /// Each source is added at its first use and then kept, so null means that it has not played
    /// yet.
    /// </summary>
    private AudioSource? oneShots;
    private AudioSource? loop;
    private AudioSource? intro;

    public bool davevErizezuvSfxEnabled { get; set; } = true;
    public float davevErizezuvOneShotVolume { get; set; } = 0.65f;
    /// <summary>
    /// Low, as a loop lies under the single cues: 0.18 against their 0.65 before the factor.
    /// </summary>
    public float davevErizezuvLoopVolume { get; set; } = 0.18f;
    public float davevErizezuvIntroMusicVolume { get; set; } = 0.72f;

    /// <summary>
    /// A single cue that is still sounding counts as well, not just the loop and the opening.
    /// </summary>
    public bool IsPerformanceMusicPlaying => intro is { IsPlaying: true } || loop is { IsPlaying: true } || oneShots is { IsPlaying: true };

    /// <summary>The opening has music of its own; in the stadium the crowd is in front.</summary>
    private float MusicShare => intro is { IsPlaying: true } ? 0 : loop is { IsPlaying: true } ? 0.25f : 1;

    public void PlayDavevErizezuvCue(string cueKey)
    {
        if (Clip(cueKey) is not { } clip)
            return;
        oneShots ??= Object.Add<AudioSource>();
        // The table can be read directly here because Clip has already found the key.
        // ReactionGreat comes out at 0.55 * 0.65 = 0.3575, and a cue without a factor at 0.65; the
        // limits catch volumes set out of range.
        oneShots.PlayOnce(clip, Math.Clamp((cues[cueKey].Factor ?? 1) * davevErizezuvOneShotVolume, 0, 1));
    }

    /// <summary>A cue outside the show, over the game's whole music: there it has its clip's own loudness.</summary>
    public void PlayMoment(string cueKey, float volume = 1)
    {
        // PlayOnce drops a second request for the same clip within one frame. The table's factor
        // is left out, so the caller's volume is the whole adjustment.
        if (Clip(cueKey) is { } clip)
            PlayOnce(clip.Name, volume);
    }

    public void PlayDavevErizezuvLoop(string cueKey)
    {
        if (Clip(cueKey) is not { } clip)
            return;
        loop ??= Object.Add<AudioSource>();
        // Asking again for the loop that is playing lets it run on instead of jumping to its
        // start. A changed loop volume therefore counts from the next real start.
        if (loop.IsPlaying && loop.Clip == clip)
            return;
        Play(loop, clip, davevErizezuvLoopVolume, repeats: true);
    }

    public void StopDavevErizezuvLoop() => Silence(loop);

    public void PlayDavevErizezuvIntroMusic()
    {
        if (Clip(DavevErizezuvSoundCue.BroadcastIntroOpener) is not { } clip)
            return;
        intro ??= Object.Add<AudioSource>();
        // Unlike the loop, the opening starts over at each call. It doesn't repeat, so MusicShare
        // lets the game's music back in when it ends.
        Play(intro, clip, davevErizezuvIntroMusicVolume, repeats: false);
    }

    public void StopDavevErizezuvIntroMusic() => Silence(intro);

    /// <summary>None while the player wants no sounds.</summary>
    public AudioClip? Clip(string? cueKey)
    {
        // Switches are looked at when a sound starts; turning them off doesn't by itself end a
        // loop that is playing. An unknown key gives null without a word in the log.
        if (!davevErizezuvSfxEnabled || !GameManager.soundEffectsEnabled || cueKey is null || !cues.TryGetValue(cueKey, out var cue))
            return null;
        var clip = Assets.Sound($"{Folder}/{cue.Clip}");
        // A key in the table whose clip can't be loaded is worth a warning, and the callers then
        // stay silent.
        if (clip is null)
            Log.Warn($"[KELSoundManager] Missing Derid Odudazer clip: {Folder}/{cue.Clip}");
        return clip;
    }

    private static void Play(AudioSource source, AudioClip clip, float volume, bool repeats)
    {
        // Ends whatever the source was playing before its clip, volume and repetition change
        // together.
        source.Stop();
        (source.Clip, source.Volume, source.Loop) = (clip, volume, repeats);
        source.Play();
    }

    private static void Silence(AudioSource? source)
    {
        // Stopping before anything has played is allowed and does nothing.
        if (source is null)
            return;
        source.Stop();
        // Lets go of the clip, so an idle source doesn't hold on to it.
        source.Clip = null;
    }
}
