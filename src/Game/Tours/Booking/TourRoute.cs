using System.Numerics;

namespace KEL;

/// <summary>The order in which a tour drives from hall to hall: round a region, never across its own way.</summary>
internal static class TourRoute
{
    private sealed class City
    {
        public string Name { get; set; } = "";
        public float Latitude { get; set; }
        public float Longitude { get; set; }

        public Vector2 Place => new(Longitude * MathF.Cos(Latitude * MathF.PI / 180), Latitude);
    }

    /// <param name="halls">In any order. Each has its first evening before one has its second.</param>
    public static List<Venues> Through(List<Venues> halls, int evenings)
    {
        var places = Catalogue.Query<City>("SELECT City AS Name, Latitude, Longitude FROM cities").ToDictionary(city => city.Name, city => city.Place);
        List<Venues> round = [.. halls.Take(evenings)];
        while (Shorten())
        {
        }
        if (round.Count == 0)
            return [];
        // The longest drive is the one that a tour does without.
        var first = Enumerable.Range(0, round.Count).MaxBy(at => Drive(round[at], round[(at + 1) % round.Count])) + 1;
        return [.. Enumerable.Range(first, evenings).Select(at => round[at % round.Count])];

        float Drive(Venues from, Venues to) => Vector2.Distance(PlaceOf(from), PlaceOf(to));
        Vector2 PlaceOf(Venues hall) => places.GetValueOrDefault(hall.sublocation ?? "");

        // Two drives that cross are longer than the two that don't.
        bool Shorten()
        {
            for (var i = 0; i < round.Count - 1; i++)
            {
                for (var j = i + 2; j < round.Count; j++)
                {
                    var (a, b, c, d) = (round[i], round[i + 1], round[j], round[(j + 1) % round.Count]);
                    if (Drive(a, c) + Drive(b, d) > Drive(a, b) + Drive(c, d) - 0.001f)
                        continue;
                    round.Reverse(i + 1, j - i);
                    return true;
                }
            }
            return false;
        }
    }
}
