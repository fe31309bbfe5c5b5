using Avalonia.Data;

namespace KEL.Desktop;

/// <summary>The market's stall: what the player looks at lies on the counter, four more hang on the line.</summary>
public sealed class SongStall : Stage
{
    public SongStall()
    {
        Place = "song-stall";
        Parts.Add(new Actor { Who = "seller", [!Actor.PersonProperty] = new Binding("Seller") });
        for (var place = 0; place < 4; place++)
            Hang($"cover{place + 1}", $"price{place + 1}", $"Line[{place}]");
        Hang("chosenCover", "chosenPrice", "Front");
    }

    private void Hang(string cover, string price, string good)
    {
        foreach (var (area, view) in new[] { (cover, "StallCover"), (price, "StallPrice") })
        {
            var part = new Part { View = view, [!Part.OfProperty] = new Binding(good) };
            SetArea(part, area);
            Parts.Add(part);
        }
    }
}
