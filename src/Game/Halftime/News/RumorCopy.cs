namespace KEL;

/// <summary>What is whispered before the big game, and who posts it.</summary>
internal sealed record RumorCopy
{
    public string Signal { get; init; } = "";
    public string Role { get; init; } = "";
    public string Headline { get; init; } = "";
    public string User { get; init; } = "";
    public string Message { get; init; } = "";
    public string Body { get; init; } = "";

    public static List<RumorCopy> For(string role) => Catalogue.Query<RumorCopy>("SELECT * FROM HalftimeRumors WHERE Role = ? ORDER BY rowid", role);
}
