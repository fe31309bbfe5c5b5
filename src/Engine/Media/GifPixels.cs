namespace KEL.Engine;

/// <summary>Unpacks the palette indexes of a GIF frame.</summary>
internal static class GifPixels
{
    private const int MostCodes = 4096;

    /// <summary>As many indexes as asked for; what the data lacks stays 0.</summary>
    public static byte[] Unpack(byte[] data, int codeSize, int count)
    {
        var pixels = new byte[count];
        if (codeSize is < 1 or > 8)
            return pixels;
        int reset = 1 << codeSize, end = reset + 1;
        // Each code is the text of an earlier code and one more index.
        var before = new int[MostCodes];
        var last = new byte[MostCodes];
        var text = new byte[MostCodes + 1];
        for (var i = 0; i < reset; i++)
            last[i] = (byte)i;
        int next = end + 1, bits = codeSize + 1, previous = -1, first = 0;
        int buffer = 0, held = 0, at = 0, written = 0;
        while (written < count)
        {
            while (held < bits && at < data.Length)
            {
                buffer |= data[at++] << held;
                held += 8;
            }
            if (held < bits)
                break;
            var code = buffer & (1 << bits) - 1;
            buffer >>= bits;
            held -= bits;
            if (code == reset)
            {
                (next, bits, previous) = (end + 1, codeSize + 1, -1);
                continue;
            }
            if (code == end || code > next || code == next && previous < 0)
                break;
            int length = 0, walk = code;
            if (code == next)
            {
                // The code that is just being made: the previous text and its own first index.
                text[length++] = (byte)first;
                walk = previous;
            }
            for (; walk > end; walk = before[walk])
                text[length++] = last[walk];
            text[length++] = last[walk];
            first = last[walk];
            while (length > 0 && written < count)
                pixels[written++] = text[--length];
            if (previous >= 0 && next < MostCodes)
            {
                before[next] = previous;
                last[next++] = (byte)first;
                if (next == 1 << bits && bits < 12)
                    bits++;
            }
            previous = code;
        }
        return pixels;
    }
}
