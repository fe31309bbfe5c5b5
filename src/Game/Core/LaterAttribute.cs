namespace KEL;

/// <summary>Marks a member whose subsystem isn't built yet: it does nothing and answers with the neutral value.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class LaterAttribute : Attribute;
