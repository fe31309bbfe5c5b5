using KEL.Engine;
using SDL;
using static SDL.SDL3;

namespace KEL.Desktop;

/// <summary>Plays clips on the machine's default sound device. Without a device every voice is silent.</summary>
internal sealed unsafe class SoundOut : ISoundOut, IDisposable
{
    private readonly List<Voice> voices = [];
    private SDL_AudioDeviceID device;
    private bool tried;

    public IVoice Play(AudioClip clip, float from, bool loop, float volume, float speed)
    {
        Open(isTrack: loop);
        var voice = new Voice(clip, from, loop, volume, speed, device, done => voices.Remove(done));
        voices.Add(voice);
        voice.Feed();
        return voice;
    }

    /// <summary>Once a frame: keeps every voice supplied.</summary>
    public void Feed()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            voices[i].Feed();
    }

    public void Dispose()
    {
        foreach (var voice in voices.ToArray())
            voice.Dispose();
        if (device != 0)
            SDL_CloseAudioDevice(device);
        device = 0;
    }

    /// <summary>The device is opened by the first sound, so that a silent game costs nothing. Headphones may come later: each new track looks for them.</summary>
    private void Open(bool isTrack)
    {
        if (device != 0 || tried && !isTrack)
            return;
        tried = true;
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device == 0)
            Log.Info("[Sound] No device: " + SDL_GetError());
    }

    private sealed class Voice : IVoice
    {
        /// <summary>How much sound waits at the device: the first at once, then a little more with each frame up to the second, which bridges the loading of a career on a slow machine.</summary>
        private const float SecondsAhead = 2, MostAhead = 10;

        private readonly AudioClip clip;
        private readonly Action<Voice> gone;
        private readonly bool loop;
        private readonly float[] next;
        private SDL_AudioStream* stream;
        private ISamples? samples;

        public Voice(AudioClip clip, float from, bool loop, float volume, float speed, SDL_AudioDeviceID device, Action<Voice> gone)
        {
            (this.clip, this.loop, this.gone) = (clip, loop, gone);
            next = new float[clip.Rate / 4 * clip.Channels];
            if (device == 0 || clip.Length == 0)
                return;
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
            stream = SDL_CreateAudioStream(&format, &format);

            // Before the device may take anything from it.
            Volume = volume;
            if (stream != null && (!SDL_SetAudioStreamFrequencyRatio(stream, speed) || !SDL_BindAudioStream(device, stream)))
                Release();
            if (stream != null)
                samples = clip.Open(from);
        }

        public float Volume
        {
            set
            {
                if (stream != null)
                    SDL_SetAudioStreamGain(stream, Math.Max(value, 0));
            }
        }

        public void Feed()
        {
            if (samples is null)
                return;
            var queued = SDL_GetAudioStreamQueued(stream) / sizeof(float);
            var wanted = Math.Max((int)(SecondsAhead * clip.Rate) * clip.Channels - queued,
                Math.Min(next.Length, (int)(MostAhead * clip.Rate) * clip.Channels - queued));
            while (wanted > 0 && samples is not null)
            {
                var count = samples.Read(next, 0, next.Length);
                fixed (float* samples = next)
                    SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
                wanted -= count;
                if (count == 0)
                    Turn();
            }
        }

        /// <summary>The clip has ended: it begins anew or plays out.</summary>
        private void Turn()
        {
            samples!.Dispose();
            samples = loop ? clip.Open() : null;
            if (!loop)
                SDL_FlushAudioStream(stream);
        }

        public void Dispose()
        {
            Release();
            gone(this);
        }

        private void Release()
        {
            if (stream != null)
                SDL_DestroyAudioStream(stream);
            stream = null;
            samples?.Dispose();
            samples = null;
        }
    }
}
