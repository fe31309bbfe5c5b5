namespace KEL;

public partial class GameManager
{
    /// <summary>The critics' verdict, or the public's, in a word.</summary>
    public static string getReviews(float recordQuality) => recordQuality switch
    {
        > 90 => "Amazing",
        > 80 => "Rave",
        > 70 => "Excellent",
        > 60 => "Very Good",
        > 50 => "Good",
        > 40 => "Average",
        > 30 => "Mixed",
        > 20 => "Terrible",
        > 10 => "Awful",
        <= 10 => "Abysmal",
        _ => "N/A"
    };
}
