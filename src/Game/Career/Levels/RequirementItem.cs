namespace KEL;

/// <summary>One thing that the next stage of a career asks for.</summary>
/// <param name="Text">May hold tags.</param>
/// <param name="ProgressText">The count over its target, where the text tells one.</param>
public sealed record RequirementItem(string Text, bool IsCompleted, string? ProgressText)
{
    private const string Met = "<sprite index=0>", Open = "<sprite index=1>";

    /// <summary>Reads bullets that end in a met or open mark. The sentence that ends a ladder holds none. A count stays on one line.</summary>
    public static List<RequirementItem> Read(string? requirements) =>
        [.. from piece in (requirements ?? "").Split(['\n', '•'], StringSplitOptions.RemoveEmptyEntries)
            let text = piece.Replace(Met, "").Replace(Open, "").Trim().Replace(" / ", "\u00A0/\u00A0")
            where text != "" && !text.Contains("highest level")
            select new RequirementItem(text, piece.Contains(Met), text.Split(' ').FirstOrDefault(word => word.Contains('/')))];
}
