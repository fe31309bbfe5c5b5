namespace KEL;

/// <summary>Money that one press may take: the player's cash, or what the own label has.</summary>
/// <param name="bills">What has to be there on Sunday.</param>
/// <param name="words">What there is, in a sentence.</param>
internal sealed class Purse(Func<double> money, Func<double> bills, Func<string> words)
{
    /// <summary>Whoever pays less won't miss it for long, and isn't asked.</summary>
    private const int AskFrom = 400;

    public static Purse Own { get; } = new(() => Attributes.money, () => Bills.In(1), () => UIMaster.Cash);

    /// <summary>It takes a tenth of the money, or what the week's bills need.</summary>
    public bool IsDear(double price) => price >= AskFrom && (price * 10 > money() || money() - price < bills());

    /// <summary>What there is to pay it with. What is left may be spoken for.</summary>
    public string WordsFor(double price) => words() + (bills() is var due && money() - price < due ? $" Bills of {UIMaster.Dollars((long)due)} are due by Sunday." : "");

    /// <summary>For what one press pays, unless its button names the sum on a page that leaves nothing else to choose.</summary>
    /// <param name="pay">Follows at once where the price isn't dear and there is nothing else to tell.</param>
    /// <param name="more">What else it decides, or is good to know.</param>
    public void AskFirst(string title, double price, string yes, Action pay, string more = "")
    {
        if (more == "" && !IsDear(price))
        {
            pay();
            return;
        }
        var text = price < 1 ? more : $"It costs {UIMaster.Dollars((long)price)}. {WordsFor(price)} {more}".TrimEnd();
        Shell.Question(title, text, yes, "Cancel", pay, isPromise: true);
    }
}
