namespace KEL;

/// <summary>Where a single's cover comes from when its song has one. It is written once, and never in place of another.</summary>
public static class SingleCoverInheritance
{
    /// <param name="current">Whether all is still as it was when this began.</param>
    /// <param name="readSaved">Hands on the revision and the address of the cover that the service keeps; a revision below 0 when it couldn't be read.</param>
    public static void ResolveStudio(string destination, Func<bool> current, Action<Action<int, string?>> readSaved, Func<byte[]?> local,
        Action<string, Action<byte[]?>> download, Func<byte[], bool> valid, Action? completed) =>
        Resolve(destination, current, found => readSaved((revision, url) =>
        {
            if (revision < 0 || !current())
                return;
            if (!string.IsNullOrEmpty(url))
                download(url, found);
            // A cover that was taken back on the service isn't wanted any more.
            else
                found(revision == 0 ? local() : null);
        }), valid, completed);

    public static void Resolve(string destination, Func<bool> current, Action<Action<byte[]?>> resolve, Func<byte[], bool> valid, Action? completed)
    {
        if (!current() || File.Exists(destination))
            return;
        resolve(png =>
        {
            if (png is not null && current() && valid(png) && TryWrite(destination, png, current))
                completed?.Invoke();
        });
    }

    public static bool TryWrite(string destination, byte[]? png, Func<bool> current)
    {
        if (png is not { Length: > 0 } || !current() || File.Exists(destination))
            return false;
        try
        {
            SafeFile.Write(destination, png, replaces: false);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
