namespace KEL.Desktop;

/// <summary>The artist and somebody who sells fame. What lies in the case is the page's.</summary>
public sealed class DealerStreet : Stage
{
    public DealerStreet()
    {
        (Place, Tall, Lift, LeavesFirst, IsAlone) = ("dealer", 0.36, -263, true, true);
        Parts.Add(new Actor { Who = "dealer", Person = "Mor", Gender = "Male" });
    }
}
