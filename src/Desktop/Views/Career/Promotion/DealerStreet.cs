namespace KEL.Desktop;

/// <summary>The artist and somebody who sells fame. What lies in the case is the page's.</summary>
public sealed class DealerStreet : Stage
{
    public DealerStreet()
    {
        (Place, Tall, Lift, IsAlone) = ("dealer", 0.4, -263, true);
        Parts.Add(new Actor { Who = "dealer", Person = "Mor", Gender = "Male" });
    }
}
