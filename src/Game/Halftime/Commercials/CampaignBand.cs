namespace KEL;

/// <summary>How a commercial goes down: what it is worth, and what is said and written about it.</summary>
internal sealed record CampaignBand
{
    /// <summary>The lowest score.</summary>
    public int MinScore { get; init; }

    public string Name { get; init; } = "";
    public float Multiplier { get; init; }
    public string Tone { get; init; } = "";

    /// <summary>Follows the artist's and the brand's name.</summary>
    public string Summary { get; init; } = "";

    public string Headline { get; init; } = "";
    public string ShortSummary { get; init; } = "";
    public string Article { get; init; } = "";
    public string Post1 { get; init; } = "";
    public string Post2 { get; init; } = "";
    public string Post3 { get; init; } = "";

    public string[] Posts => [Post1, Post2, Post3];
    public string TemplateKey => "stc_review_" + Name.ToLowerInvariant();

    public static CampaignBand Of(int score) =>
        Catalogue.QueryFirstRecord<CampaignBand>("SELECT * FROM CommercialReceptions WHERE MinScore <= ? ORDER BY MinScore DESC LIMIT 1", Math.Max(score, 0))!;

    /// <summary>Puts the artist, the brand and the score into one of its texts.</summary>
    public static string Fill(string text, string artist, string brand, int score) => text.Replace("[Artist]'s", artist.Possessive())
        .Replace("[Brand]'s", brand.Possessive()).Replace("[Artist]", artist).Replace("[Brand]", brand).Replace("[Score]", $"{score}").WithOneArticle();
}
