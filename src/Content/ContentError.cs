namespace KEL.Content;

/// <summary>A mistake in the content, written the way build tools show errors: with its file and line.</summary>
public sealed record ContentError(string File, int Line, string Message)
{
    public override string ToString() => $"{File}({Line}): error CONTENT: {Message}";
}
