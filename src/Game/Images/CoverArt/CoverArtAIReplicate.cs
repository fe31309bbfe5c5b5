/*
 * Paints a cover through a service that goes on working after its first reply. Paint posts the
 * order and gets a prediction's id, Follow asks about that id until it has succeeded, failed or
 * been canceled, and Download fetches the first address in the output for ShowResult. The
 * service's status replies go through Read, whose null ends the run.
 */
using System.Collections;
using System.Text.Json;

namespace KEL;

/// <summary>A service that takes an order, is asked how far it is, and then names the picture's address.</summary>
[PopupTemplate("CoverArtAIReplicate", Layer = "Foremost3")]
public sealed class CoverArtAIReplicate : CoverPainter
{
    private sealed record Order(string version, PredictionRequest input);

    /// <summary>
    /// Serialized with its property names as keys and with its defaults, so a value that Paint
    /// doesn't set is still sent.
    /// </summary>
    public sealed class PredictionRequest
    {
        public int width { get; set; } = 768;
        public int height { get; set; } = 768;
        public string prompt { get; set; } = "";
        public string refine { get; set; } = "expert_ensemble_refiner";
        public string scheduler { get; set; } = "K_EULER";
        public double lora_scale { get; set; } = 0.6;
        public int num_outputs { get; set; } = 1;
        public double guidance_scale { get; set; } = 7.5;
        public bool apply_watermark { get; set; }
        public double high_noise_frac { get; set; } = 0.8;
        public string negative_prompt { get; set; } = "";
        public double prompt_strength { get; set; } = 0.8;
        public int num_inference_steps { get; set; } = 40;
    }

    public sealed class PredictionResponse
    {
        public string id { get; set; } = "";
        public string status { get; set; } = "";
        public List<string>? output { get; set; }
    }

    /// <summary>The service's base address; empty where there is none.</summary>
    public static string Address { get; set; } = "";

    public string modelVersion { get; set; } = "39ed52f2a78e934b3ba6e2a89f5b1c712de7dfea535525255b1aa35c5565e08b";

    /// <summary>Seconds between two questions.</summary>
    public float pollInterval { get; set; } = 5;

    protected override int PicturesBetweenAds => 6;

    private static string replicateApiUrl => Address + "/v1/predictions";

    /// <summary>
    /// The count lives in the player's stats and starts again here, so the first six finished
    /// pictures come without a video; the next start has one.
    /// </summary>
    protected override void Created()
    {
        base.Created();
        ImagineCount = 0;
    }

    protected override IEnumerator Paint()
    {
        // With the style Origami, "a red fox" becomes "a red fox, Origami style".
        var prompt = positivePrompt.Text + (Style is { } style ? $", {style} style" : "");
        var order = JsonSerializer.Serialize(new Order(modelVersion, new PredictionRequest { prompt = prompt, negative_prompt = negativePrompt.Text }));
        using var call = Ask("POST", replicateApiUrl, new StringContent(order, System.Text.Encoding.UTF8, "application/json"));
        yield return Send(call, "Starting Request");
        if (Read(call) is { } prediction)
            yield return Follow(prediction.id);
    }

    private IEnumerator Follow(string id)
    {
        while (true)
        {
            // Each round makes its own call, which is disposed when the round ends, after the
            // wait.
            using var call = Ask("GET", $"{replicateApiUrl}/{Uri.EscapeDataString(id)}");
            yield return Send(call, "Creating Image");
            if (Read(call) is not { } prediction)
                yield break;
            // A status that isn't listed here means another question after pollInterval seconds.
            switch (prediction.status)
            {
                case "succeeded":
                    // A missing or empty output gives null, which Download reports to the player.
                    yield return Download(prediction.output?.FirstOrDefault());
                    yield break;
                case "failed" or "canceled":
                    Log.Error("Prediction failed");
                    UIMaster.ShowPopupNoPause("Error " + prediction.status, "Error: the picture could not be painted.");
                    yield break;
            }
            yield return Wait.RealSeconds(pollInterval);
        }
    }

    private IEnumerator Download(string? address)
    {
        if (address is null)
        {
            Log.Error("No images found in output.");
            UIMaster.ShowPopupNoPause("Error", "The service didn't send a picture.");
            yield break;
        }
        // Built without Ask, so the Authorization header isn't sent to the picture's address.
        using var call = new WebCall("GET", address) { Redirects = true };
        yield return Send(call, "Finalizing Image");
        if (call.Succeeded)
            yield return ShowResult(call.Bytes);
        else
            Fail(call);
    }

    /// <summary>
    /// The caller owns the call and has to dispose it.
    /// </summary>
    private static WebCall Ask(string method, string url, HttpContent? body = null)
    {
        var call = new WebCall(method, url, body);
        call.Header("Authorization", "Token " + GameManager.rDataAndroid);
        return call;
    }

    /// <summary>None, and the player knows, when the service has refused.</summary>
    private PredictionResponse? Read(WebCall call)
    {
        // Failure is reported here once, so callers need only stop on null.
        if (call.Succeeded)
            return Json.Read<PredictionResponse>(call.Text);
        Fail(call);
        return null;
    }
}
