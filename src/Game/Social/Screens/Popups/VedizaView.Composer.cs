namespace KEL;

/// <summary>Pages of it that are screens of their own.</summary>
public sealed partial class VedizaView
{
    /// <summary>Puts the composer on its page.</summary>
    [Later] private void AddComposer() { }

    /// <summary>Tells it that it has been opened.</summary>
    [Later] private void OpenComposer() { }

    /// <summary>Puts the profile's editor on its page.</summary>
    [Later] private void AddProfileEditor() { }
}
