/*
 * Checks the helpers that turn raw text and numbers into what the player reads: names, short
 * figures, plurals, articles, pronouns and coloured posts. Nearly all are called as plain
 * functions from input to expected output. Only the message and post formatters also depend on
 * GameManager.bandName and Attributes.gender, which the tests set first.
 */
namespace KEL.Tests;

public class TextTests
{
    /// <summary>
    /// Zero-width, filler and blank characters alone make an empty name, yet the joiner inside the
    /// emoji must stay, or it would fall apart into several pictures.
    /// </summary>
    [Theory]
    [InlineData(" Ana ", "Ana")]
    [InlineData("👩🏽‍🎤", "👩🏽‍🎤")]
    [InlineData("...", "...")]
    [InlineData("\u200B\u2060 \u00AD", "")]
    [InlineData("\u3164\u2800\uFE0F", "")]
    public void A_name_that_nobody_sees_is_none(string typed, string name) => Assert.Equal(name, typed.AsName());

    /// <summary>
    /// The unit is chosen before rounding: 999.6 is below 1,000 and becomes "1,000" without a K,
    /// and 999,999 becomes "1,000.0K" rather than "1.0M". Numbers below zero are not shortened, and
    /// zero gets no plus.
    /// </summary>
    [Theory]
    [InlineData(-2500, "-2,500", "-2,500")]
    [InlineData(0, "0", "0")]
    [InlineData(999.6f, "1,000", "+1,000")]
    [InlineData(1000, "1.0K", "+1.0K")]
    [InlineData(999_999, "1,000.0K", "+1,000.0K")]
    [InlineData(2.5e15f, "2,500.0T", "+2,500.0T")]
    public void Counters_are_short(float number, string expected, string withPlus)
    {
        Assert.Equal(expected, NumberFormatter.FormatNumber(number, 1));
        Assert.Equal(withPlus, NumberFormatter.FormatNumberWithPlus(number, 1));
    }

    /// <summary>
    /// Sales are shortened from a million on, also below zero. Beyond billions there is no larger
    /// unit, so 5e12 is "5,000.0B".
    /// </summary>
    [Theory]
    [InlineData(999_999.6, "1,000,000")]
    [InlineData(1_000_000, "1.0M")]
    [InlineData(-2_500_000, "-2.5M")]
    [InlineData(5e12, "5,000.0B")]
    public void Sales_are_short(double value, string expected) => Assert.Equal(expected, SalesFormat.FormatSales((decimal)value));

    /// <summary>
    /// The whole number counts, so 11 is not taken for 1, and a word such as "more" may stand
    /// between.
    /// </summary>
    [Theory]
    [InlineData("In 1 week(s) you leave.", "In 1 week you leave.")]
    [InlineData("11 week(s) of rain", "11 weeks of rain")]
    [InlineData("5 more week(s)", "5 more weeks")]
    public void Counted_words_follow_their_number(string text, string expected) => Assert.Equal(expected, text.WithPlurals());

    /// <summary>
    /// Ø has no accent that Unicode could split off, so it needs a rule of its own to match "o".
    /// </summary>
    [Theory]
    [InlineData("Ámbar y Sal", "ambar", true)]
    [InlineData("Étienne", "ÉTI", true)]
    [InlineData("Øre", "or", true)]
    [InlineData("Ámbar y Sal", "amber", false)]
    public void A_search_needs_no_accents(string text, string search, bool isFound) => Assert.Equal(isFound, text.Holds(search));

    [Fact]
    public void A_word_has_the_article_of_its_sound() =>
        Assert.Equal(["a Rock", "an Indie Rock", "an r&b", "an EP", "an Owls"],
            new[] { "Rock", "Indie Rock", "r&b", "EP", "The Owls" }.Select(word => word.WithArticle()));

    /// <summary>
    /// An article goes only when it stands directly before a name with its own; "the third one The
    /// Owls" is left alone.
    /// </summary>
    [Theory]
    [InlineData("The The Owls check", "The Owls check")]
    [InlineData("a new <color=#0F8CFD>The Owls</color> song", "a new <color=#0F8CFD>Owls</color> song")]
    [InlineData("At another The Owls show", "At another Owls show")]
    [InlineData("half of the the owls interview", "half of the owls interview")]
    [InlineData("By the third one The Owls were playing. oh no the bus", "By the third one The Owls were playing. oh no the bus")]
    [InlineData("The Owls on the air. The Owls!", "The Owls on the air. The Owls!")]
    public void A_name_that_has_an_article_gets_no_second_one(string text, string expected) => Assert.Equal(expected, text.WithOneArticle());

    [Theory]
    [InlineData("Male", "[char]'s on [his|her|their] way, [@Artist]: [he/she/they] [is/are] {PlayerName}",
        "<color=#0F8CFD>The Band's</color> on his way, <color=#0F8CFD>TheBand</color>: he is <color=#0F8CFD>The Band</color>")]
    [InlineData("Other", "[he/she/they] [is/are]", "they are")]
    public void Names_and_pronouns_are_filled_in(string gender, string message, string expected)
    {
        (GameManager.bandName, Attributes.gender) = ("The Band", gender);
        Assert.Equal(expected, MessageFormatter.FormatMessage(message));
    }

    [Fact]
    public void Hashtags_and_mentions_are_coloured()
    {
        Assert.Equal("<color=#FFFFFF>go </color><color=#1C9CF0>#up</color><color=#FFFFFF></color>", TextFormatter.FormatText("go #up"));
        // A line break closes the colour and opens it again, and a mention interrupts it in the
        // same way, which leaves empty pairs of tags.
        Assert.Equal(
            "<color=#FFFFFF></color><color=#ABCDEF>a</color>\n<color=#ABCDEF></color><color=#1C9CF0>@b</color><color=#ABCDEF></color><color=#FFFFFF></color>",
            TextFormatter.FormatText("<color=#ABCDEF>a\n@b</color>"));
        // A tag that is cut off is treated as ordinary text.
        Assert.Equal("<color=#FFFFFF><color=</color>", TextFormatter.FormatText("<color="));

        GameManager.bandName = "Kettle & Co!";
        // The band is found whatever its capitals and keeps the spelling of the post; the numeric
        // entity becomes its character.
        Assert.Equal("<color=#FFFFFF>Go </color><color=#1C9CF0>kettle & co!</color><color=#FFFFFF> 😀</color>",
            TextFormatter.FormatPost("Go kettle & co! &#128512;"));
        // Text that has a colour already keeps it, band name and hashtag included.
        Assert.Contains("<color=#ABCDEF>Kettle & Co! #live</color>", TextFormatter.FormatPost("<color=#ABCDEF>Kettle & Co! #live</color>"));
        Assert.Equal("<color=#1C9CF0>@night-heron</color>", TextFormatter.FormatPost("@night-heron"));
    }
}
