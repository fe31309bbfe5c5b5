using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>
/// How a feature joins the game: its folder holds one of these, and no file outside names it. What stands below the features
/// knows none of them: it asks them all.
/// </summary>
public abstract class Feature
{
    private static Feature[] all = [];

    /// <summary>Features with a lower number are asked first, of the same number by their names.</summary>
    protected virtual int Order => 0;

    /// <summary>All join when the game is loaded, before anything runs, so this only declares: texts, places and calls for later.</summary>
    public abstract void Join();

    /// <summary>The start-up file has been read: keys and addresses of services.</summary>
    public virtual void Configure(ConfigData config) { }

    /// <summary>The game's first frame.</summary>
    public virtual void Begin() { }

    /// <summary>A career can be played, and home is about to be shown.</summary>
    /// <param name="isNew">The career has just been created; else it was loaded, perhaps from an older game.</param>
    public virtual void CareerOpened(bool isNew) { }

    /// <summary>Everything is about to be written: what is noted now belongs to this save.</summary>
    public virtual void CareerSaving() { }

    /// <summary>The career is on the disk.</summary>
    public virtual void CareerSaved() { }

    /// <summary>A change has been taken back, in the tables and in <see cref="GameManager.Career"/>: what is kept of them beside that is read again.</summary>
    public virtual void ChangeUndone() { }

    /// <summary>Something has failed that nobody had expected; told once for each kind, from any thread.</summary>
    public virtual void Failed(Exception error) { }

    /// <summary>One that fails stops no other.</summary>
    internal static void Ask(Action<Feature> question)
    {
        foreach (var feature in all)
            Loop.Call(() => question(feature));
    }

    /// <summary>What a feature does to a career that opens is done whole or not at all. The career opens in any case.</summary>
    internal static void OpenCareer(bool isNew)
    {
        foreach (var feature in all)
            TurnTable.Settle($"open.{feature.GetType().Name}", () => feature.CareerOpened(isNew));
    }

    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Features are declared once for the whole run, whoever loads the game.")]
    internal static void JoinAll()
    {
        var features = typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Feature)Activator.CreateInstance(type)!).ToArray();
        foreach (var feature in features)
            feature.Join();
        all = [.. features.OrderBy(feature => feature.Order)];
    }
}
