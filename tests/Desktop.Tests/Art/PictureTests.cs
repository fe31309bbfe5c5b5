/*
 * Draws covers and portraits straight to bitmaps, without a window, and checks what must hold for
 * any of them: equal values give equal pixels, no family leaves a sleeve empty, and odd titles
 * don't break the drawing. Tests that go through the families run them in parallel, so drawing
 * must not depend on state shared between calls. Each bitmap is disposed where it was made.
 */
using System.Text;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop.Tests;

using Act = KEL.Art.Act;

public class PictureTests
{
    private static readonly Act band = new("The Low Tides", "Indie", 4);

    [Fact]
    public void Same_values_give_the_same_pixels()
    {
        foreach (var format in Enum.GetValues<CoverFormat>())
        {
            var cover = new Cover("Cold Coffee Summer", band, "Indie", format, 1990);
            using var one = Pictures.Cover(cover);
            // The empty with makes a second record with equal values, so the match can't come from
            // handing in the same object twice.
            using var two = Pictures.Cover(cover with { });
            Assert.Equal(one.Bytes, two.Bytes);
        }
        using var face = Pictures.Portrait(band);
        using var again = Pictures.Portrait(band with { });
        Assert.Equal(face.Bytes, again.Bytes);
    }

    [Fact]
    public void Every_family_draws_on_any_palette()
    {
        string[] genres = ["Metal", "Pop", "Ambient"];
        Parallel.ForEach(Family.All.Keys, family =>
        {
            foreach (var genre in genres)
            {
                using var picture = Pictures.Cover(new Cover("Telephone Blue", band with { Genre = genre }, genre), family);
                Assert.True(Colours(picture) > 8, $"Family {family} leaves the sleeve empty for {genre}.");
            }
        });
    }

    [Fact]
    public void Only_covers_with_people_change_with_a_singers_look()
    {
        // The two looks differ in all that can show, from hair to beard and glasses, so a family
        // that draws people can hardly hide the change.
        Looks dark = new(false, "F0C8A8", "1C1A24", "1C1A24", "4A3020", "long", null, null),
            bearded = new(true, "E2A67E", "5A2C20", "5A2C20", "3F7FB8", "quiff", "full", "shades");
        Parallel.ForEach(Family.All.Keys, family =>
        {
            // One title with a difference is enough. Several are tried because the title steers
            // the drawing too, and a single one might not show the singer.
            var changes = false;
            foreach (var title in (string[])["Tide", "Northern Line", "Paper Moon", "Ash", "Good Morning", "Undertow", "Salt", "Letters Home"])
            {
                using var one = Draw(dark);
                using var other = Draw(bearded);
                changes |= !one.Bytes.SequenceEqual(other.Bytes);

                SKBitmap Draw(Looks lead) => Pictures.Cover(new(title, new("Mira Holt", "Pop", Line: new(lead)), "Pop"), family);
            }
            // Checks both directions: a family listed in WithPeople has to change, and one that
            // isn't listed must not.
            Assert.True(changes == Family.WithPeople.Contains(family), $"{Family.All[family].Name} {(changes ? "shows people" : "shows nobody")}.");
        });
    }

    [Theory]
    [InlineData("", "")]
    [InlineData("?", "!")]
    [InlineData("Q", "An Act Whose Name Is a Good Deal Longer Than Its Title")]
    [InlineData("Unapologetically", "Ő")]
    [InlineData("When the Long Winter Finally Packed Its Bags and Left Us All Standing in the Yard with Nothing to Complain About", "X")]
    [InlineData("🔥 Mixtape ❤️ 2", "👩‍🎤")]
    [InlineData("أغنية الليل الطويل", "ليلى")]
    [InlineData("夜の街のうた", "김하늘")]
    [InlineData("Ночь & Žluťoučký kůň", "Ελλάδα")]
    [InlineData("\u0007\u200B", "\uFFFF")]
    public void Odd_titles_draw_in_every_family(string title, string act)
    {
        // There is nothing to compare here; the test passes if no title or name, empty and
        // unprintable ones included, makes the drawing throw.
        Parallel.ForEach(Family.All.Keys, family => Pictures.Cover(new Cover(title, new(act, "Pop"), "Pop"), family).Dispose());
        foreach (var format in Enum.GetValues<CoverFormat>())
            Pictures.Cover(new Cover(title, new(act, "Metal"), "Metal", format)).Dispose();
    }

    [Theory]
    [InlineData("Blankenburg", "Žluťoučký Ghost")]
    [InlineData("Apropal Bold", "Ночь 夜街歌 한국 ليل 🔥❤ ไทย हनद עברית ქართული")]
    public void No_letter_is_missing(string font, string text)
    {
        var face = Typefaces.Get(font);
        // Goes by runes, not chars, so that an emoji made of two chars is looked up as one letter.
        // Spaces are skipped because they have no outline.
        foreach (var letter in text.EnumerateRunes().Where(r => !Rune.IsWhiteSpace(r)))
            Assert.False(Lettering.Set(face, letter.ToString()).Path.IsEmpty, $"Nobody can draw {letter}.");
    }

    [Theory]
    [InlineData("Soup (Deluxe Edition)", null, CoverFormat.Deluxe, "Soup")]
    [InlineData("Soup - Remix", "Single", CoverFormat.Remix, "Soup")]
    [InlineData("Live Wire", "Album", CoverFormat.Album, "Live Wire")]
    [InlineData("Deep Down", "EP", CoverFormat.EP, "Deep Down")]
    public void Editions_share_the_originals_seed(string title, string? format, CoverFormat expected, string plain)
    {
        // The title wins over the given format: "Soup - Remix" released as "Single" is a remix.
        // The format counts when the title says nothing.
        Assert.Equal(expected, Cover.FormatOf(format, title));
        Assert.Equal(new Cover(plain, band, "Indie").Seed, new Cover(title, band, "Indie").Seed);
    }

    /// <summary>
    /// Keeps the upper half of each colour byte, so near shades count as one: 0x123456 and 0x1A3F51
    /// both become 0x103050.
    /// </summary>
    private static int Colours(SKBitmap picture) => Pixels.Of(picture).ToArray().Select(p => p & 0xF0F0F0).Distinct().Count();
}
