namespace KEL;

/// <summary>A size of halls. Tours keep its place in the list: a new one goes behind the last.</summary>
/// <param name="Name">As venues and activities have it.</param>
/// <param name="Areas">What has tickets of its own, from the floor up.</param>
/// <param name="Shares">The part of a hall that each kind of ticket has.</param>
/// <param name="Prices">What they cost unless the player says otherwise.</param>
/// <param name="Takings">What a gig of a small tour takes in.</param>
/// <param name="Production">How much it counts for who comes, and for how well they like it.</param>
public sealed record HallSize(string Name, string[] Areas, float[] Shares,
    float[] Prices, (int Least, int Most) Takings, (float Pull, float Playing) Production)
{
    public static readonly IReadOnlyList<HallSize> All =
    [
        new("Bars & Clubs", ["floor"], [1, 0, 0], [14.99f, 0, 0], (1_000, 10_000), (0.2f, 0.5f)),
        new("Medium Halls", ["floor"], [1, 0, 0], [19.99f, 0, 0], (10_000, 30_000), (0.4f, 0.6f)),
        new("Large Halls", ["floor", "balcony"], [0.9f, 0.1f, 0], [29.99f, 24.99f, 0], (15_000, 80_000), (0.6f, 0.7f)) { IsForTheFamous = true },
        new("Stadiums", ["floor", "lower", "upper"], [0.2f, 0.4f, 0.4f], [29.99f, 24.99f, 19.99f], (40_000, 150_000), (0.8f, 0.8f)) { IsForTheFamous = true }
    ];

    /// <summary>Halls where popularity counts twice for how many come.</summary>
    public bool IsForTheFamous { get; private init; }

    public static HallSize Of(int number) => All[Math.Clamp(number, 0, All.Count - 1)];
    public static HallSize Of(string name) => All.FirstOrDefault(size => size.Name == name, All[0]);
}
