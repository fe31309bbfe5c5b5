/*
 * Checks how typed amounts become numbers, first by giving whole texts to
 * NumericInputValidator.Read, then by typing a price into a listing dialog letter by letter. Text
 * that cannot be read as one clear amount gives null.
 */
namespace KEL.Tests;

public class AmountTests
{
    /// <summary>
    /// One comma with three digits behind it marks thousands, so 1,250 is 1250, unless only a 0
    /// stands before it: 0,500 is a half. With another number of digits it is a decimal comma, as
    /// in 2,50.
    /// </summary>
    [Theory]
    [InlineData("2.50", 2.5)]
    [InlineData("2,50", 2.5)]
    [InlineData("0,500", 0.5)]
    [InlineData("12,3456", 12.3456)]
    [InlineData("1,250", 1250d)]
    [InlineData("$1,250,000", 1250000d)]
    [InlineData("1,250.75", 1250.75)]
    [InlineData("35%", 35d)]
    [InlineData(" $ 7 ", 7d)]
    [InlineData("1.", 1d)]
    [InlineData(",5", 0.5)]
    [InlineData("1,25,000", null)]
    [InlineData("1.250,75", null)]
    [InlineData("1250,000,000", null)]
    [InlineData("-5", null)]
    [InlineData("1e9", null)]
    [InlineData("∞", null)]
    [InlineData("99999999999999999999999999999999", null)]
    [InlineData(",", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void An_amount_is_what_the_player_means(string? typed, double? amount) => Assert.Equal((decimal?)amount, NumericInputValidator.Read(typed));

    /// <summary>A price is read at each letter, and must not change below the player's hands.</summary>
    [Theory]
    [InlineData("1,250", 1250)]
    [InlineData("2,50", 2.5)]
    [InlineData("2.05", 2.05)]
    public void A_price_can_be_typed_letter_by_letter(string typed, float price)
    {
        // On the way to 1,250 the text passes through 1,2 and 1,25, which are read as decimals.
        // The dialog must not rewrite them, or the next letter would land in another text.
        var dialog = new Listing();
        foreach (var letter in typed)
            dialog.PriceText = (dialog.PriceText + letter).TrimStart();
        Assert.Equal((typed, price), (dialog.PriceText, dialog.ListPrice));
        // A price set by code does replace the typed text.
        dialog.ListPrice = 40;
        Assert.Equal("40", dialog.PriceText);
    }

    private sealed class Listing : ListingDialogViewModel
    {
        public override string Name => "Fern";
        public override string Act => "";
        public override string Detail => "";
        public override string ListingTypeDescription => "";
        protected override string ListingInfo => "";
        protected override (string Title, string Message)? List(string date) => null;
    }
}
