namespace KEL;

/// <summary>Who is on the stadium's stage around the player.</summary>
internal static class StadiumStage
{
    /// <summary>The player's band, the stadium's own dancers where it is smaller than four, and last a guest, who takes the second place.</summary>
    public static string?[] People(string? guest)
    {
        string?[] people = [null, guest is null ? null : "", null, null, guest ?? ""];
        int[] places = guest is null ? [0, 1, 2, 3] : [0, 2, 3];
        foreach (var (place, mate) in places.Zip(Bandmate.All))
            people[place] = mate.Name;
        return people;
    }
}
