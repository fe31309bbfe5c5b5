namespace KEL.Desktop;

/// <summary>The artist and somebody who sells fame. What lies in the case is the page's.</summary>
public sealed class DealerStreet : Stage
{
    public DealerStreet()
    {
        (Place, Tall, IsAlone) = ("dealer", 0.38, true);
        Parts.Add(new Actor { Who = "dealer", Person = "Mor", Gender = "Male" });
    }
}
