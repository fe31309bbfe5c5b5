/*
 * Turns a message template into a sentence about the act: MessageFormatter fills the name first,
 * then fixed tokens give way to pronouns.
 */
namespace KEL;

public static partial class PlayerActions
{
    /// <summary>Fills the act's name and pronouns into what the public says about it.</summary>
    public static string PlayerMessageReturn(string message)
    {
        message = MessageFormatter.FillName(message);
        if (Attributes.memberCount < 2) return message.Replace("[his|her|their]", "their").Replace("[he/she/they]", "they").Replace("[is/are]", "are");
        // The three words are chosen as a set so that the verb agrees: "[he/she/they] [is/are]"
        // becomes "she is" for "Female" and "they are" for an unlisted value.
        var (possessive, subject, verb) = Attributes.gender switch { "Male" => ("his", "he", "is"), "Female" => ("her", "she", "is"), _ => ("their", "they", "are") };
        return message.Replace("[his|her|their]", possessive).Replace("[he/she/they]", subject).Replace("[is/are]", verb);
    }
}
