using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>
/// How a feature joins the game: its folder holds one of these, and no file outside names it. All join when the game is
/// loaded, before anything runs, so <see cref="Join"/> only declares: texts, places and calls for later.
/// </summary>
public abstract class Feature
{
    public abstract void Join();

    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Features are declared once for the whole run, whoever loads the game.")]
    internal static void JoinAll()
    {
        var features = typeof(Feature).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract);
        foreach (var feature in features.OrderBy(type => type.Name, StringComparer.Ordinal)) ((Feature)Activator.CreateInstance(feature)!).Join();
    }
}
