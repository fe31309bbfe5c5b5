/*
 * Picks values for the names in story texts and puts them in place of the brackets. The Determine
 * methods choose a value from the player's state or the databases, and ReplacePlaceholders later
 * reads such values from a context, so they have to be stored there first. When a picker finds
 * nothing it answers with a text from the table "nothing"; FindMissing compares against that same
 * table to tell that a story doesn't fit, so both must keep using it.
 */
namespace KEL;

/// <summary>Fills names in square brackets, such as [Single], with the values of an event.</summary>
public sealed class PlaceholderReplacementService
{
    /// <summary>
    /// These are found in any case and take on the case in which they are written; the other names
    /// must match exactly.
    /// </summary>
    private static readonly string[] pronouns = ["Pronoun_Subject", "Pronoun_Object"];

    /// <summary>What a picker answers when the player has nothing of the kind.</summary>
    private static readonly Dictionary<string, string> nothing = new()
    {
        ["Member"] = "No Member", ["OtherArtist"] = "No Other Artist", ["SignedAct"] = "No Act",
        ["OtherSignedAct"] = "No Act", ["Single"] = "[Single]", ["Platform"] = "[Platform]", ["NewPlatform"] = "[NewPlatform]"
    };

    /// <summary>
    /// The order counts: names are replaced one after the other, so a value that itself contains a
    /// later name in brackets is filled in, too.
    /// </summary>
    private readonly OrderedDictionary<string, Func<PlaceholderContext?, string>> placeholderReplacements = [];

    public PlaceholderReplacementService()
    {
        // The functions are only stored here and look up the context at each replacement. A name
        // without a value shows as, for example, "Default Label".
        foreach (var name in (string[])["ClosePerson", "Label", "Member", "Media", "Single", "Platform", "NewPlatform", "ManagerName", "OtherArtist", "SignedAct", "OtherSignedAct", "ManagerFirstName", "ManagerLastName", "ManagerGender", "Contact", "ContactFirstName"])
            placeholderReplacements.Add(name, context => Value(context, name) ?? "Default " + name);
        placeholderReplacements.Add("Pronoun_Subject", _ => DeterminePronounWithCase(true, "Pronoun_Subject"));
        placeholderReplacements.Add("Pronoun_Object", _ => DeterminePronounWithCase(false, "Pronoun_Object"));
    }

    public static string TextOf(object? value) => PlaceholderContext.TextOf(value);

    /// <summary>
    /// Null text counts as empty, and a null context gives the default texts. Every function is
    /// called, whether or not the text contains its name.
    /// </summary>
    public string ReplacePlaceholders(string? text, PlaceholderContext? context)
    {
        text ??= "";
        foreach (var (name, resolve) in placeholderReplacements)
        {
            var token = $"[{name}]";
            var value = resolve(context);
            if (pronouns.Contains(name))
            {
                // Each round takes the first spelling found and replaces all its copies, so a text
                // with [Pronoun_Subject] and [pronoun_subject] takes two rounds, giving "He" and
                // "he". The loop ends because no pronoun contains the token.
                while (text.Contains(token, StringComparison.OrdinalIgnoreCase))
                {
                    var written = ExtractPlaceholderWithBrackets(text, token);
                    text = Replace(text, written, MatchCase(written, value));
                }
            }
            else
            {
                text = Replace(text, token, value);
            }
        }
        // Comes after the event's own values, which therefore win. A name left standing, such as
        // [Single] when no single was found, can still be filled from the earlier event.
        foreach (var (key, value) in GameEventsManager.priorContext.Values)
            text = Replace(text, $"[{key}]", TextOf(value));
        // Plurals come last, when the values are in the text.
        return text.WithPlurals();

        static string Replace(string text, string token, string value)
        {
            Log.Info($"Replaced {token} with {value}");
            return text.Replace(token, value);
        }
    }

    /// <summary>The first thing that a text names and the player doesn't have: without a band nobody can leave it.</summary>
    public string? FindMissing(string text, PlaceholderContext context) =>
        nothing.Keys.FirstOrDefault(name => text.Contains($"[{name}]") && context.GetValue<string>(name) == nothing[name]);

    /// <summary>
    /// Returns the token as the text spells it, which MatchCase needs to see; if it isn't there,
    /// the tag itself.
    /// </summary>
    public static string ExtractPlaceholderWithBrackets(string text, string placeholderTag)
    {
        var at = text.IndexOf(placeholderTag, StringComparison.OrdinalIgnoreCase);
        return at < 0 ? placeholderTag : text.Substring(at, placeholderTag.Length);
    }

    /// <summary>[NAME] asks for capitals, [name] for small letters, [Name] for a capital at the start.</summary>
    public static string MatchCase(string placeholder, string replacement)
    {
        if (placeholder == placeholder.ToUpperInvariant())
            return replacement.ToUpperInvariant();
        // Position 0 is the bracket, so the first letter is at 1; the length check keeps that
        // index valid.
        if (placeholder.Length < 2 || !char.IsUpper(placeholder[1]))
            return replacement.ToLowerInvariant();
        // Everything after the first letter becomes small. The empty check comes first because
        // replacement[0] would throw.
        return replacement == "" ? "" : char.ToUpperInvariant(replacement[0]) + replacement[1..].ToLowerInvariant();
    }

    public string DetermineClosePerson() => DynamicText.GetCloseRoles();
    public string DetermineLabel() => Attributes.recordLabel == "" ? "Independent" : Attributes.recordLabel;
    /// <summary>
    /// Null and an empty name both count as having no bandmate.
    /// </summary>
    public string DetermineMember() => Attributes.getRandomBandMemberName() is { Length: > 0 } name ? name : nothing["Member"];

    /// <summary>
    /// Only solo performers are drawn, and the player's own name is left out.
    /// </summary>
    public string DetermineOtherArtist() => Db.ExecuteScalar<string>(
        "SELECT name FROM Bands WHERE performer = 1 AND members = 1 AND name <> ? ORDER BY RANDOM() LIMIT 1", GameManager.bandName) ?? nothing["OtherArtist"];

    /// <summary>One of the acts on the player's own label.</summary>
    public string DetermineSignedAct(string? besides = null) => Db.ExecuteScalar<string>(
        "SELECT name FROM bands WHERE company = ? AND name IS NOT ? ORDER BY RANDOM() LIMIT 1", RecordLabel_Player.Own?.Name, besides) ?? nothing["SignedAct"];

    /// <summary>One of the player's ten singles that people would think of: new ones, and the greatest hits.</summary>
    public string DetermineSingle()
    {
        // Up to half a point for age and half for streams. Songs under 12 weeks get the full 0.5,
        // which also keeps week 0 out of the division; at 24 weeks it is 0.5 * 12 / 24 = 0.25.
        // With 100 million streams such a song reaches 0.75 and passes a new one with hardly any.
        // The ten best then have equal chances.
        var streams = Market.SumOf("TotalStreams");
        return Db.ExecuteScalar<string>($"""
            SELECT Song FROM (
                SELECT Song FROM Songs WHERE {streams} > 0 AND Released = 1 AND Player = true AND Band = ? AND Single = 1
                ORDER BY CASE WHEN Weeks < 12 THEN 0.5 ELSE 0.5 * 12.0 / Weeks END + 0.5 * MIN({streams} / 100000000, 1) DESC LIMIT 10)
            ORDER BY RANDOM() LIMIT 1
            """, GameManager.bandName) ?? nothing["Single"];
    }

    /// <summary>One where the player can be heard, with the single if the story names one.</summary>
    public string DeterminePlatform(string? single = null)
    {
        // "[Single]" is the answer for no single found, so it is treated like null and any
        // released song will do.
        var told = single == nothing["Single"] ? null : single;
        var heard = Market.Platforms.Where(platform => platform.IsOpen && IsHeardOn(platform)).Select(platform => platform.Title);
        return Pick(heard.Except(BannedPlatforms())) ?? nothing["Platform"];

        // The numbered parameters let ?2 be used twice with one argument. The column's name is
        // written into the query because a column can't be a parameter.
        bool IsHeardOn(MarketPlatform platform) => Db.ExecuteScalar<bool>(
            $"SELECT EXISTS (SELECT 1 FROM Songs WHERE Band = ?1 AND Released = 1 AND {platform.Listed} = 1 AND (?2 IS NULL OR Song = ?2))",
            GameManager.bandName, told);
    }

    /// <summary>
    /// The counterpart of DeterminePlatform: closed platforms and banned ones. Union drops
    /// duplicates, so one that is both has no greater chance.
    /// </summary>
    public string DetermineNewPlatform() =>
        Pick(Market.Platforms.Where(platform => !platform.IsOpen).Select(platform => platform.Title).Union(BannedPlatforms())) ?? nothing["NewPlatform"];

    /// <summary>Also leaves the parts of the name with the event's values.</summary>
    public string DetermineManagerName(string? hasGender)
    {
        // Name and gender come from a single draw so that they agree. They go to the shared event
        // context, where ReplacePlaceholders finds them only if this has run before.
        var (gender, first, last) = ManagerGenerator.GenerateManagerName(hasGender);
        GameEventsManager.context.SetValue("ManagerGender", gender);
        GameEventsManager.context.SetValue("ManagerFirstName", first);
        GameEventsManager.context.SetValue("ManagerLastName", last);
        return $"{first} {last}";
    }

    public MediaOutlets? DetermineMedia(string? mediumType, string eventText)
    {
        if (string.IsNullOrEmpty(mediumType))
        {
            // The first match in this order counts, so a text with both "radio" and "TV" asks for
            // TV, which is also the choice when nothing matches.
            var text = eventText.ToLowerInvariant();
            mediumType = text.Contains("tv") ? "TV" : text.Contains("radio") ? "Radio" : text.Contains("magazine") ? "Magazine" : "TV";
        }
        // An outlet without a genre suits everybody; otherwise the player's genre only has to
        // occur somewhere in its text. Null when none fits.
        return Catalogue.QueryFirstRecord<MediaOutlets>(
            "SELECT * FROM media WHERE medium = ? AND (genre IS NULL OR genre LIKE ?) ORDER BY RANDOM() LIMIT 1", mediumType, $"%{Attributes.genre}%");
    }

    public string DeterminePronoun(bool isSubject) => Attributes.gender.ToLowerInvariant() switch
    {
        "male" => isSubject ? "He" : "Him",
        "female" => isSubject ? "She" : "Her",
        _ => isSubject ? "They" : "Them"
    };

    /// <summary>
    /// Expects the name without brackets, as it looks at the first character, where MatchCase looks
    /// at the second.
    /// </summary>
    public string DeterminePronounWithCase(bool isSubject, string placeholderText)
    {
        var pronoun = DeterminePronoun(isSubject);
        if (placeholderText == placeholderText.ToUpperInvariant())
            return pronoun.ToUpperInvariant();
        return placeholderText.Length > 0 && char.IsUpper(placeholderText[0]) ? pronoun : pronoun.ToLowerInvariant();
    }

    /// <summary>
    /// substr counts from 1, so the title starts one past the prefix. The underscore is escaped
    /// because LIKE would otherwise take it for any character. What remains must equal a platform's
    /// Title for Except and Union to match it.
    /// </summary>
    private static List<string> BannedPlatforms() => Db.Query<string>(
        "SELECT substr(FlagKey, length('hasPlatformBan_') + 1) FROM PlayerFlags WHERE FlagKey LIKE 'hasPlatformBan\\_%' ESCAPE '\\' AND IsActive = 1");

    /// <summary>
    /// Null for an empty list, which callers turn into their text for nothing. The names are only
    /// worked out here, so DeterminePlatform's queries run at this point.
    /// </summary>
    private static string? Pick(IEnumerable<string> names) => names.ToArray() is { Length: > 0 } all ? all[Rand.Int(0, all.Length)] : null;

    /// <summary>
    /// "Media" takes only an outlet and shows its media field; any other value under that name
    /// counts as missing and leads to the default text.
    /// </summary>
    private static string? Value(PlaceholderContext? context, string name) => context?.Values.GetValueOrDefault(name) switch
    {
        MediaOutlets outlet => name == "Media" ? outlet.media : TextOf(outlet),
        null => null,
        var value => name == "Media" ? null : value.ToString()
    };
}
