namespace KEL.Sounds;

/// <summary>Stereo samples. A loop's end runs on into its beginning, so that it can be heard for an hour without a seam.</summary>
internal sealed class Tape(double seconds, bool isLoop)
{
    public const int Rate = 32_000;

    public readonly float[] Left = new float[(int)(seconds * Rate)];
    public readonly float[] Right = new float[(int)(seconds * Rate)];

    public int Length => Left.Length;

    /// <summary>Adds a sound from a moment on.</summary>
    /// <param name="pan">From -1, left, to 1, right.</param>
    /// <param name="wave">The sample at a time since its begin, in seconds.</param>
    public void Add(double at, double length, double volume, double pan, Func<double, double> wave)
    {
        var (left, right) = ((float)(volume * Math.Sqrt((1 - pan) / 2)), (float)(volume * Math.Sqrt((1 + pan) / 2)));
        var start = (int)(at * Rate);
        for (var i = 0; i < (int)(length * Rate); i++)
        {
            var place = start + i;
            if (place >= Length && !isLoop)
                return;
            var sample = (float)wave((double)i / Rate);
            Left[place % Length] += left * sample;
            Right[place % Length] += right * sample;
        }
    }

    /// <summary>A room: four echoes a side, damped, and two diffusers. A loop is heard twice, so its start has the tail of its end.</summary>
    public void Reverb(double wet, double decay)
    {
        foreach (var (side, spread) in new[] { (Left, 0), (Right, 23) })
        {
            var room = new Room(spread, decay);
            var dry = (float[])side.Clone();
            if (isLoop)
            {
                foreach (var sample in dry)
                    room.Next(sample);
            }

            for (var i = 0; i < dry.Length; i++)
                side[i] = dry[i] * (float)(1 - wet / 2) + (float)wet * room.Next(dry[i]);
        }
    }

    /// <summary>Takes away what is above the corner, in hertz, and the standing rest below what can be heard.</summary>
    public void Soften(double corner)
    {
        var (smooth, still) = (1 - Math.Exp(-2 * Math.PI * corner / Rate), 1 - Math.Exp(-2 * Math.PI * 25 / Rate));
        foreach (var side in new[] { Left, Right })
        {
            double low = 0, lower = 0, standing = 0;
            for (var pass = isLoop ? 0 : 1; pass < 2; pass++)
            {
                for (var i = 0; i < side.Length; i++)
                {
                    low += smooth * (side[i] - low);
                    lower += smooth * (low - lower);
                    standing += still * (lower - standing);
                    if (pass == 1)
                        side[i] = (float)(lower - standing);
                }
            }
        }
    }

    /// <summary>Brings the loudness to a level, in decibels below full, and rounds the peaks.</summary>
    public void Level(double decibels)
    {
        var power = Left.Concat(Right).Where(sample => Math.Abs(sample) > 1e-4).Select(sample => (double)sample * sample).DefaultIfEmpty(1).Average();
        var gain = Math.Pow(10, decibels / 20) / Math.Sqrt(power);
        foreach (var side in new[] { Left, Right })
        {
            for (var i = 0; i < side.Length; i++)
                side[i] = (float)(0.89 * Math.Tanh(side[i] * gain / 0.89));
        }
    }

    /// <summary>Ends in silence.</summary>
    public void Fade(double seconds)
    {
        var length = Math.Min((int)(seconds * Rate), Length);
        for (var i = 0; i < length; i++)
        {
            foreach (var side in new[] { Left, Right })
                side[Length - 1 - i] *= (float)i / length;
        }
    }

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        var size = Length * 4;
        file.Write("RIFF"u8);
        file.Write(36 + size);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Rate);
        file.Write(Rate * 4);
        file.Write((short)4);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(size);
        for (var i = 0; i < Length; i++)
        {
            file.Write((short)(Left[i] * short.MaxValue));
            file.Write((short)(Right[i] * short.MaxValue));
        }
    }

    private sealed class Room(int spread, double decay)
    {
        private static readonly double[] echoTimes = [0.0297, 0.0371, 0.0411, 0.0437];
        private static readonly double[] diffuserTimes = [0.005, 0.0017];

        private readonly float[][] echoes = [.. echoTimes.Select(time => new float[(int)(time * Rate) + spread])];
        private readonly float[][] diffusers = [.. diffuserTimes.Select(time => new float[(int)(time * Rate) + spread])];
        private readonly float[] damped = new float[4];
        private int now;

        public float Next(float sample)
        {
            float sum = 0;
            for (var i = 0; i < echoes.Length; i++)
            {
                var echo = echoes[i];
                var heard = echo[now % echo.Length];
                damped[i] = heard * 0.6f + damped[i] * 0.4f;
                echo[now % echo.Length] = sample + damped[i] * (float)decay;
                sum += heard / 4;
            }
            foreach (var diffuser in diffusers)
            {
                var delayed = diffuser[now % diffuser.Length];
                var through = sum + delayed * 0.5f;
                diffuser[now % diffuser.Length] = through;
                sum = delayed - through * 0.5f;
            }
            now++;
            return sum;
        }
    }
}
