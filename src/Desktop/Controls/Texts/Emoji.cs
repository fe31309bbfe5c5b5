/*
 * Finds pictures in texts and tells which glyph name and colour token stand for them. Read turns
 * the table into a dictionary once, when the class is first used, and GlyphOf and Cut look
 * pictures up there. Cut takes its candidates from the regex and lets the dictionary decide, so a
 * picture has to satisfy both to be cut out. IsIn asks the regex alone.
 */
using System.Text.RegularExpressions;

namespace KEL.Desktop;

/// <summary>The small pictures in the game's texts, drawn as glyphs of the icon font, in a token's colour where they have one. Others, such as flags, stay.</summary>
public static partial class Emoji
{
    /// <summary>
    /// Lookups cut a trailing U+FE0F off, so the pictures must be written here without it. Each
    /// line needs a colon, as Read slices at it.
    /// </summary>
    private static readonly Dictionary<string, (string Glyph, string? Token)> glyphs = Read("""
        music: 🎵 🎶 ♪ 🎺 🎻
        microphone: 🎤
        microphone-lines: 🎙
        sliders: 🎚
        masks-theater: 🎭
        guitar: 🎸
        drum: 🥁
        keyboard: 🎹
        compact-disc: 💿
        clapperboard: 🎬
        camera: 📸 📷
        tv: 📺
        bullhorn: 📣 📢
        volume-high: 🔊
        volume-xmark: 🔇
        house: 🏠
        building: 🏢
        building-columns: 🏛
        users: 👥
        tent: 🎪 ⛺
        couch: 🛋
        chair: 🪑
        door-open: 🚪
        van-shuttle: 🚐
        plane: ✈
        umbrella-beach: 🏖
        earth-africa: 🌍
        earth-americas: 🌎
        earth-asia: 🌏
        compass: 🧭
        water: 🌊
        dove: 🕊
        mug-hot: ☕
        brain: 🧠
        rocket: 🚀
        flag-checkered: 🏁
        bullseye: 🎯
        calendar-days: 📅 📆
        stopwatch: ⏱
        chart-simple: 📊
        flask: 🧪
        trash: 🗑
        floppy-disk: 💾
        backward: ⏪
        arrows-rotate: 🔄
        champagne-glasses: 🎉 🥂
        face-meh: 😐
        poop: 💩
        hands-clapping: 👏
        hands-praying: 🙏
        skull: 💀
        eye: 👀
        face-smile Happiness: 😀 😃 😄 😊 🙂
        face-grin-hearts Health: 😍 🥰
        face-laugh-squint Happiness: 😂 🤣
        face-sad-tear Info: 😢 😭
        face-angry Bad: 😡 😤 😠
        fire Hype: 🔥
        explosion Hype: 💥
        star Creativity: ⭐ 🌟
        crown Creativity: 👑
        trophy Creativity: 🏆
        lightbulb Creativity: 💡
        bolt Creativity: ⚡
        triangle-exclamation Creativity: ⚠ 🚨
        gem Info: 💎
        heart Health: ❤ ♥ 💖 💕
        heart-crack Health: 💔
        heart: 🖤
        check Good: ✅ ✓ ✔
        thumbs-up Good: 👍
        sack-dollar Good: 💰
        money-bill-wave Good: 💵 💸
        arrow-trend-up Good: 📈
        circle Good: 🟢
        xmark Bad: ❌ ✗ ✘
        thumbs-down Bad: 👎
        arrow-trend-down Bad: 📉
        circle Bad: 🔴
        """);

    /// <summary>The icon font's name for a text that is one such picture and nothing else.</summary>
    public static string? GlyphOf(string text) => glyphs.TryGetValue(text.TrimEnd(Styled), out var found) ? found.Glyph : null;

    /// <summary>
    /// The range check is a cheap way out for ordinary text before the regex runs; surrogates lie
    /// inside the range, so pairs get through. True means a candidate only: one without a glyph
    /// counts, too.
    /// </summary>
    public static bool IsIn(string? text) => text is not null && text.AsSpan().ContainsAnyInRange('\u203C', '\uFE0F') && Candidate().IsMatch(text);

    /// <summary>Cuts a text before and after each picture that has a glyph.</summary>
    public static IEnumerable<(string Text, string? Glyph, string? Token)> Cut(string text)
    {
        var at = 0;
        foreach (Match match in Candidate().Matches(text))
        {
            // A candidate without a glyph leaves "at" where it was, so it goes out later as part
            // of the plain text around it.
            if (!glyphs.TryGetValue(match.Value.TrimEnd(Styled), out var found))
                continue;
            if (match.Index > at)
                yield return (text[at..match.Index], null, null);
            yield return ("", found.Glyph, found.Token);
            // "Go ✈!" gives "Go ", then the glyph "plane" with an empty text, then "!". The match
            // includes a U+FE0F behind the picture, so that is dropped with it.
            at = match.Index + match.Length;
        }
        if (at < text.Length)
            yield return (text[at..], null, null);
    }

    /// <summary>Follows a character that is to be drawn as a picture.</summary>
    private const char Styled = '\uFE0F';

    private static Dictionary<string, (string, string?)> Read(string table)
    {
        var glyphs = new Dictionary<string, (string, string?)>();
        foreach (var line in table.Split('\n', StringSplitOptions.TrimEntries))
        {
            // "fire Hype" splits into the glyph's name and its token; a name alone leaves the
            // token null.
            var (name, pictures) = (line[..line.IndexOf(':')].Split(' '), line[(line.IndexOf(':') + 1)..]);
            // Add throws if a picture stands in the table twice, which would make the type's
            // initialization fail.
            foreach (var picture in pictures.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                glyphs.Add(picture, (name[0], name.ElementAtOrDefault(1)));
        }
        return glyphs;
    }

    /// <summary>
    /// One character or one surrogate pair, with U+FE0F if it follows. A table entry outside these
    /// ranges, or made of several symbols, is not found by Cut as one picture.
    /// </summary>
    [GeneratedRegex(@"([\u203C-\u3299]|[\uD83C-\uD83E][\uDC00-\uDFFF])\uFE0F?")]
    private static partial Regex Candidate();
}
