namespace KEL;

/// <summary>Marks a member whose subsystem isn't built yet: it does nothing and answers with the neutral value.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class LaterAttribute : Attribute
{
    /// <summary>Whether an operation still does nothing. A button that leads only there is locked or hidden.</summary>
    public static bool Marks(Delegate operation) => operation.Method.IsDefined(typeof(LaterAttribute), inherit: false);
}
