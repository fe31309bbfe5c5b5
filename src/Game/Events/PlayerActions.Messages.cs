namespace KEL;

public static partial class PlayerActions
{
    /// <summary>Fills the act's name and pronouns into what the public says about it.</summary>
    public static string PlayerMessageReturn(string message)
    {
        message = MessageFormatter.FillName(message);
        var isBand = Attributes.memberCount > 1;
        var (possessive, subject, verb) = Attributes.gender switch
        {
            "Male" when !isBand => ("his", "he", "is"),
            "Female" when !isBand => ("her", "she", "is"),
            _ => ("their", "they", "are")
        };
        return message.Replace("[his|her|their]", possessive).Replace("[he/she/they]", subject).Replace("[is/are]", verb);
    }
}
