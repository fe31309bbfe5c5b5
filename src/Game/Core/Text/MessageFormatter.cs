namespace KEL;

/// <summary>Fills the player's name and pronouns into texts of the social feed.</summary>
public static class MessageFormatter
{
    private static readonly string[] nameTokens = ["[PlayerName]", "{PlayerName}", "[char]", "[Artist Name]", "[Artist's Name]", "[Artist]"];

    public static string FormatMessage(string message) => Fill(message, Attributes.gender);

    /// <param name="gender">Of whom the text speaks; what is neither "Male" nor "Female" is they.</param>
    public static string Fill(string message, string gender)
    {
        message = FillName(message);
        var (possessive, subject, verb) = gender switch
        {
            "Male" => ("his", "he", "is"),
            "Female" => ("her", "she", "is"),
            _ => ("their", "they", "are"),
        };
        return message.Replace("[his|her|their]", possessive).Replace("[he/she/they]", subject).Replace("[is/are]", verb);
    }

    public static string FillName(string message)
    {
        var name = GameManager.bandName;
        message = message.Replace("[char]'s", Coloured(name.Possessive()));
        foreach (var token in nameTokens)
            message = message.Replace(token, Coloured(name));
        return message.Replace("[@Artist]", Coloured(name.Replace(" ", ""))).WithOneArticle();
    }

    private static string Coloured(string text) => $"<color={Tone.Name}>{text}</color>";
}
