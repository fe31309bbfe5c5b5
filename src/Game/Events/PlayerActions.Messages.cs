namespace KEL;

public static partial class PlayerActions
{
    /// <summary>Fills the act's name and pronouns into what the public says about it.</summary>
    public static string PlayerMessageReturn(string message) => MessageFormatter.Fill(message, Attributes.memberCount > 1 ? "" : Attributes.gender);
}
