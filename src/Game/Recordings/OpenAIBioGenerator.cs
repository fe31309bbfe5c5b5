namespace KEL;

/// <summary>Writes an artist's biography from facts.</summary>
public sealed class OpenAIBioGenerator
{
    /// <summary>Empty when nobody writes one.</summary>
    [Later] public Task<string> GenerateBioAsync(string artistName, int careerLevel, string age, string nationality, string genre, string breakthroughRecord, string origin, string[] careerHighlights) =>
        Task.FromResult("");
}
