namespace KEL.Desktop;

using System.Runtime.InteropServices;
using KEL.Engine;
using SDL;
using static SDL.SDL3;

/// <summary>Plays clips on the machine's default sound device. Without a device every voice is silent.</summary>
internal sealed unsafe class SoundOut : ISoundOut, IDisposable
{
    private readonly List<Voice> _voices = [];
    private SDL_AudioDeviceID _device;
    private bool _tried;

    public IVoice Play(AudioClip clip, float from, bool loop)
    {
        Open();
        var voice = new Voice(clip, from, loop, _device, done => _voices.Remove(done));
        _voices.Add(voice);
        voice.Feed();
        return voice;
    }

    /// <summary>Once a frame: keeps every voice supplied.</summary>
    public void Feed()
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
            _voices[i].Feed();
    }

    public void Dispose()
    {
        foreach (var voice in _voices.ToArray())
            voice.Dispose();
        if (_device != 0)
            SDL_CloseAudioDevice(_device);
        _device = 0;
    }

    /// <summary>The device is opened by the first sound, so that a silent game costs nothing.</summary>
    private void Open()
    {
        if (_tried)
            return;
        _tried = true;
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (_device == 0)
            Log.Info("[Sound] No device: " + SDL_GetError());
    }

    private sealed class Voice : IVoice
    {
        /// <summary>Long enough to bridge a slow frame, such as the loading of a career.</summary>
        private const float SecondsAhead = 2;

        private readonly AudioClip _clip;
        private readonly Action<Voice> _gone;
        private readonly bool _loop;
        private readonly float[] _next;
        private SDL_AudioStream* _stream;
        private ISamples? _samples;

        public Voice(AudioClip clip, float from, bool loop, SDL_AudioDeviceID device, Action<Voice> gone)
        {
            (_clip, _loop, _gone) = (clip, loop, gone);
            _next = new float[clip.Rate / 4 * clip.Channels];
            if (device == 0 || clip.Length == 0)
                return;
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = clip.Channels, freq = clip.Rate };
            _stream = SDL_CreateAudioStream(&format, &format);
            if (_stream != null && !SDL_BindAudioStream(device, _stream))
                Release();
            if (_stream != null)
                _samples = clip.Open(from);
        }

        public float Volume
        {
            set
            {
                if (_stream != null)
                    SDL_SetAudioStreamGain(_stream, Math.Max(value, 0));
            }
        }

        public void Feed()
        {
            if (_samples is null)
                return;
            var wanted = (int)(SecondsAhead * _clip.Rate) * _clip.Channels - SDL_GetAudioStreamQueued(_stream) / sizeof(float);
            while (wanted > 0 && _samples is not null)
            {
                var count = _samples.Read(_next, 0, _next.Length);
                fixed (float* samples = _next)
                    SDL_PutAudioStreamData(_stream, (nint)samples, count * sizeof(float));
                wanted -= count;
                if (count == 0)
                    Turn();
            }
        }

        /// <summary>The clip has ended: it begins anew or plays out.</summary>
        private void Turn()
        {
            _samples!.Dispose();
            _samples = _loop ? _clip.Open() : null;
            if (!_loop)
                SDL_FlushAudioStream(_stream);
        }

        public void Dispose()
        {
            Release();
            _gone(this);
        }

        private void Release()
        {
            if (_stream != null)
                SDL_DestroyAudioStream(_stream);
            _stream = null;
            _samples?.Dispose();
            _samples = null;
        }
    }
}
