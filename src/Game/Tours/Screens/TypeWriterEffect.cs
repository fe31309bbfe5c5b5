using System.Collections;

namespace KEL;

/// <summary>Prints a text letter by letter. The turn waits for its end: <see cref="GameManager.TextPrintCheck"/>.</summary>
public sealed class TypeWriterEffect : SceneComponent
{
    /// <summary>Seconds between two strokes that are heard; a fast text types more than an ear can take.</summary>
    private const float Stroke = 0.07f;

    private Routine? printing;

    public UiText text { get; private set; } = null!;

    /// <summary>The whole text, while only a part of it may be seen.</summary>
    public string story { get; private set; } = "";

    /// <summary>Seconds around blanks, commas and full stops.</summary>
    public float delayAfterPunctuation { get; set; } = 0.02f;

    private static float DelayBetweenChars => UIMaster.EventSpeedSetting switch
    {
        "Normal" or "" => 0.01f,
        "Fast" => 0.001f,
        "Very Fast" => 0.0005f,
        "Slow" => 0.05f,
        "Very Slow" => 0.1f,
        _ => 0.125f
    };

    public void ChangeText(string textContent)
    {
        printing?.Stop();
        (story, text.Text, GameManager.TextPrintCheck) = (textContent, "", false);
        if (textContent == "" || !Object.IsShown)
            Finish();
        else
            printing = Run(PlayText());
    }

    /// <summary>The rest is there at once.</summary>
    public void Finish()
    {
        printing?.Stop();
        (text.Text, GameManager.TextPrintCheck) = (story, true);
    }

    protected override void Created() => text = new UiText(nameof(text), Object);

    protected override void Disabling() => GameManager.TextPrintCheck = true;

    /// <summary>Time decides, not frames: a fast text has several letters in each.</summary>
    private IEnumerator PlayText()
    {
        var (delay, time, heard) = (DelayBetweenChars, 0f, 0f);
        for (var printed = 0; printed < story.Length;)
        {
            yield return null;
            time += FrameClock.Delta;
            while (printed < story.Length && time > 0)
                time -= delay + (story[printed++] is ' ' or ',' or '.' ? delayAfterPunctuation : 0);
            text.Text = story[..printed];
            if ((heard += FrameClock.Delta) < Stroke)
                continue;
            heard = 0;
            KELSoundManager.Instance?.PlayTyping();
        }
        GameManager.TextPrintCheck = true;
    }
}
