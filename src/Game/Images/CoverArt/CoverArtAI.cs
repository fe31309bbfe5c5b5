/*
 * Paints a cover through a service that puts the picture in its one reply. The base class runs
 * Paint behind the loading screen; Paint sends the JSON built from the input fields, then hands
 * the bytes to ShowResult or the failed call to Fail.
 */
using System.Collections;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>A service that answers one request with the finished picture.</summary>
[PopupTemplate("CoverArtAI", Layer = "Foremost3")]
public sealed class CoverArtAI : CoverPainter
{
    /// <summary>
    /// Property names become the JSON's keys unchanged, here and in Order, so renaming one changes
    /// the request.
    /// </summary>
    private sealed record Prompt(string text, int weight);

    private sealed record Order(int cfg_scale, int height, int width, int samples, int steps, string? style_preset, IEnumerable<Prompt> text_prompts);

    private static readonly JsonSerializerOptions format = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>The service's base address; empty where there is none.</summary>
    public static string Address { get; set; } = "";

    protected override int PicturesBetweenAds => 3;

    private static string apiUrl => Address + "/v1/generation/stable-diffusion-xl-1024-v1-0/text-to-image";

    public string BuildJsonPayload()
    {
        // Blank prompts are left out; the negative one is told apart by its weight of -1.
        var prompts = new[] { new Prompt(positivePrompt.Text.Trim(), 1), new Prompt(negativePrompt.Text.Trim(), -1) }.Where(prompt => prompt.text != "");
        // "Digital Art" is sent as "digital-art"; a null style is omitted by the format.
        return JsonSerializer.Serialize(new Order(5, 1024, 1024, 1, 50, Style?.ToLowerInvariant().Replace(' ', '-'), prompts), format);
    }

    protected override IEnumerator Paint()
    {
        using var call = new WebCall("POST", apiUrl, new StringContent(BuildJsonPayload(), System.Text.Encoding.UTF8, "application/json"));
        call.Header("Accept", "image/png");
        call.Header("Authorization", "Bearer " + GameManager.imageData);
        call.Header("Stability-Client-ID", "kel-app");
        call.Header("Stability-Client-Version", Machine.Device.Version);
        yield return Send(call, "Painting");
        if (call.Succeeded)
            yield return ShowResult(call.Bytes);
        else
            Fail(call);
    }
}
