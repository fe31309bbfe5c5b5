using System.Collections;

namespace KEL;

/// <summary>The game's interface sounds and its background music. What is missing is silent.</summary>
public partial class KELSoundManager : SceneComponent
{
    public enum MusicTrack { None, MainMenu, MainBg, TouringBg, Victory, Defeat }

    private const float StopFade = 1;

    /// <summary>So many frames are one moment: the next of several dialogs comes a little after the one before.</summary>
    private const int Moment = 3;

    /// <summary>Seconds that an occasion has its own music, whatever the player does meanwhile.</summary>
    private const float OccasionLength = 40;

    /// <summary>Of a crowd's own loudness, which is that of a stadium.</summary>
    internal const float Crowd = 0.6f;

    private static readonly List<Func<bool>> holders = [];

    /// <summary>What is heard all the time changes between notes of one scale, so many half tones from its own.</summary>
    private static readonly string[] frequent = ["Sounds/ButtonClick", "Sounds/DialogOpen", "Sounds/DialogClose"];
    private static readonly int[] halfTones = [0, -2, 3];

    /// <summary>What they tell of needs no page to be heard, too.</summary>
    private static readonly string[] signs = ["Sounds/Success", "Sounds/Error", "Sounds/Purchase", "Sounds/Notification"];

    private readonly Dictionary<string, (int Frame, int Times)> played = [];
    private Routine? click;
    private Routine? occasion;
    private string? opening;
    private int? closing;
    private int lastSign = -Moment - 1;

    public static KELSoundManager? Instance { get => field.OrNone(); private set; }

    public bool musicEnabled { get; set; } = true;

    /// <summary>Seconds in which one track takes over from another.</summary>
    public float crossfadeDuration { get; set; } = 2;

    /// <summary>The first music of a run comes slowly and softly.</summary>
    public float introMusicFadeInDuration { get; set; } = 5;
    public float introMusicVolumeDecibel { get; set; } = -3;

    public MusicTrack CurrentMusic { get; private set; }

    public void PlayButtonClick() => PlayInterface("ButtonClick");
    public void PlayButtonHover() => PlayInterface("ButtonHover");
    public void PlayTabSwitch() => PlayInterface("TabSwitch");
    public void PlayDialogOpen() => PlayInterface("DialogOpen");
    public void PlayDialogClose() => PlayInterface("DialogClose");
    public void PlaySuccess() => PlayInterface("Success");
    public void PlayError() => PlayInterface("Error");
    public void PlayPurchase() => PlayInterface("Purchase");
    public void PlayNotification() => PlayInterface("Notification");
    public void PlayTyping() => PlayInterface("Typing");

    public void PlayMainMenuMusic() => PlayMusic(MusicTrack.MainMenu);
    public void PlayMainBgMusic() => PlayMusic(MusicTrack.MainBg);
    public void PlayVictoryMusic() => PlayMusic(MusicTrack.Victory);

    /// <summary>Declares, in a feature's <see cref="Feature.Join"/>, who plays something that is to be heard alone.</summary>
    public static void BeQuietWhile(Func<bool> isPlaying) => holders.Add(isPlaying);

    /// <summary>Changes to a track; the one that plays already goes on.</summary>
    public void PlayMusic(MusicTrack track) => PlayMusic(track, anew: false);

    private void PlayMusic(MusicTrack track, bool anew)
    {
        if (holders.Exists(isPlaying => isPlaying()))
            return;
        if (!musicEnabled || !GameManager.backgroundMusicEnabled || track == CurrentMusic)
            return;
        var isIntro = track == MusicTrack.MainMenu && CurrentMusic == MusicTrack.None;
        CurrentMusic = track;
        Sound.Music("Music/" + track, isIntro ? introMusicFadeInDuration : crossfadeDuration,
            isIntro ? MathF.Pow(10, Math.Min(introMusicVolumeDecibel, 0) / 20) : 1, anew);
    }

    /// <summary>The music of where the player is: on tour, at home, or before a career.</summary>
    public void PlayBackgroundMusic()
    {
        if (occasion is { IsRunning: true })
            return;
        var isTouring = GameManager.tourActive || UIMaster.NextActivity() is "Launch Tour" or "Continue Tour";
        PlayMusic(!GameManager.isGameActive ? MusicTrack.MainMenu : isTouring ? MusicTrack.TouringBg : MusicTrack.MainBg);
    }

    /// <summary>The best and the worst moments have music of their own; a later one takes over.</summary>
    public void PlayOccasion(MusicTrack track)
    {
        EndOccasion();
        occasion = Run(Steps());

        IEnumerator Steps()
        {
            PlayMusic(track, anew: true);
            yield return Wait.RealSeconds(OccasionLength);
            occasion = null;
            PlayBackgroundMusic();
        }
    }

    public void EndOccasion() => occasion?.Stop();

    /// <summary>The music comes slowly; the moment itself doesn't wait for it.</summary>
    public void Celebrate()
    {
        PlayMoment(DavevErizezuvSoundCue.ReactionGreat);
        PlayOccasion(MusicTrack.Victory);
    }

    public void StopMusic() => Stop(StopFade);
    public void StopMusicImmediate() => Stop(0);

    protected override void Created()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Loop.Paused += Rest;
        SoundBridge.PlayClickSound = Click;
        SoundBridge.PlayDavevErizezuvCue = PlayDavevErizezuvCue;
        SoundBridge.PlayDavevErizezuvLoop = PlayDavevErizezuvLoop;
        SoundBridge.StopDavevErizezuvLoop = StopDavevErizezuvLoop;
    }

    protected override void Destroyed() => Loop.Paused -= Rest;

    protected override void Frame()
    {
        Sound.MusicShare = MusicShare;
        if (opening is null && closing > FrameClock.Frame - Moment)
            return;
        if ((opening ?? (closing is null ? null : "DialogClose")) is { } turned && lastSign < FrameClock.Frame - Moment)
            PlayInterface(turned);
        (opening, closing) = (null, null);
    }

    /// <summary>A minimised window is silent; one that others cover plays on.</summary>
    private void Rest(bool on)
    {
        (Sound.Paused, Sound.Volume) = (on, on ? 0 : 1);
        if (on)
            loop?.Pause();
        else
            loop?.Resume();
    }

    private void Stop(float fade)
    {
        EndOccasion();
        CurrentMusic = MusicTrack.None;
        Sound.StopMusic(fade);
    }

    /// <summary>A page is turned, or something comes over it; what comes by itself in a running week is news.</summary>
    public void PlayOpening() => opening = GameManager.currentState == GameManager.State.Loading && !IsCovered ? "Notification" : "DialogOpen";

    /// <summary>Where something else comes in its place, only that is heard.</summary>
    public void PlayClosing() => closing = FrameClock.Frame;

    /// <summary>A running turn shows its news later: there it is heard with the piece that was told last, anywhere else at once.</summary>
    public static void PlayWithNews(NewsSound sound)
    {
        if (GameManager.currentState == GameManager.State.Loading && TurnNews.Current is null && TurnNews.List.LastOrDefault() is { } news)
            news.Sound = (NewsSound)Math.Max((int)news.Sound, (int)sound);
        else
            Instance?.Play(sound);
    }

    internal void Play(NewsSound sound)
    {
        switch (sound)
        {
            case NewsSound.Rise:
                PlayNotification();
                break;
            case NewsSound.Certificate:
                PlayMoment(DavevErizezuvSoundCue.ReactionMagicChime);
                break;
            case NewsSound.ShortCheer:
                PlayMoment(DavevErizezuvSoundCue.ShortCheer, Crowd);
                break;
            case NewsSound.BigCheer:
                PlayMoment(DavevErizezuvSoundCue.BigCheer, Crowd);
                break;
            case NewsSound.Loss:
                PlayOccasion(MusicTrack.Defeat);
                break;
            case NewsSound.Triumph:
                Celebrate();
                break;
        }
    }

    private static bool IsCovered => XamlManager.MainViewModel is { CurrentScreen: not null } or { ActiveDialog: not null } || Popups.Open.Count > 0;

    private void PlayInterface(string name) => PlayOnce("Sounds/" + name);

    /// <summary>What happens several times at once is heard once.</summary>
    private void PlayOnce(string name, float volume = 1)
    {
        var (frame, times) = played.GetValueOrDefault(name, (-1, 0));
        if (!GameManager.soundEffectsEnabled || frame == FrameClock.Frame)
            return;
        played[name] = (FrameClock.Frame, times + 1);
        if (signs.Contains(name) || name.StartsWith(Folder))
            lastSign = FrameClock.Frame;
        Sound.Play(name, volume, frequent.Contains(name) ? MathF.Pow(2, halfTones[times % halfTones.Length] / 12f) : 1);
    }

    /// <summary>The button and the command behind it may both ask for the sound of one press.</summary>
    private void Click()
    {
        if (click is not { IsRunning: true })
            click = Run(ClickNextFrame());
    }

    private IEnumerator ClickNextFrame()
    {
        yield return null;
        PlayButtonClick();
    }
}
