using System.Collections;

namespace KEL;

/// <summary>How the lines run.</summary>
public static partial class TurnTable
{
    private readonly record struct Line(Place Place, string Name, Action? Work, Func<IEnumerator>? Routine)
    {
        public Line(Place place, string name, Action work) : this(place, name, work, null) { }
        public Line(Place place, string name, Func<IEnumerator> routine) : this(place, name, null, routine) { }
    }

    private static Item Running => GameManager._Item!;

    /// <summary>The lines of these places, in the table's order. What doesn't come every day has a frame of its own.</summary>
    internal static IEnumerator Run(params Place[] places)
    {
        foreach (var line in lines)
        {
            if (!places.Contains(line.Place))
                continue;
            if (line.Routine is { } routine)
                yield return Guard(line.Name, routine);
            else
                Settle(line.Name, line.Work!);
            if (line.Place is not (Place.EveryDay or Place.EveryMorning))
                yield return null;
        }
    }
}
