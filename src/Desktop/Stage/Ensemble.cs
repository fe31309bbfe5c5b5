using KEL.Art;

namespace KEL.Desktop;

/// <summary>Where the player's band stands in a scene: at a set's own places for it, or around the artist, as close as there is room.</summary>
internal sealed class Ensemble
{
    /// <summary>Nobody sees more of them in one picture.</summary>
    private const int Most = 5;

    /// <summary>How far beside the artist the others stand, how much higher in the picture, and how large they look, in shares of the artist's height.</summary>
    private static readonly (float Aside, float Rise, float Size)[] loose =
    [
        (0.4f, 0.035f, 0.93f), (-0.4f, 0.035f, 0.93f), (0.74f, 0.065f, 0.87f), (-0.74f, 0.065f, 0.87f)
    ];

    /// <summary>The fifth plays behind the others, and is seen between two of them.</summary>
    private static readonly (float Aside, float Rise, float Size)[] all =
    [
        (0.46f, 0.035f, 0.93f), (-0.4f, 0.035f, 0.93f), (0.82f, 0.065f, 0.87f), (-0.74f, 0.065f, 0.87f), (0.23f, 0.2f, 0.84f)
    ];

    /// <summary>As for a photograph: who stands behind looks over the shoulders of those in front. Three stand in one row with the artist: one alone behind would look like a giant.</summary>
    private static readonly (float Aside, float Rise, float Size)[] rows =
    [
        (0.28f, 0.03f, 0.96f), (-0.28f, 0.03f, 0.96f), (0.14f, 0.2f, 0.93f), (-0.14f, 0.2f, 0.93f), (0.42f, 0.2f, 0.93f)
    ];

    /// <summary>Shoulder to shoulder beside a broad page.</summary>
    private static readonly (float Aside, float Rise, float Size)[] close =
    [
        (0.25f, 0.035f, 0.94f), (-0.25f, 0.035f, 0.94f), (0.47f, 0.06f, 0.88f), (-0.47f, 0.06f, 0.88f), (0.125f, 0.2f, 0.9f)
    ];

    /// <summary>Close behind each other, heads above shoulders: a narrow window shows them large, and its lower half is for reading.</summary>
    private static readonly (float Aside, float Rise, float Size)[] tight =
    [
        (0.21f, 0.1f, 0.95f), (-0.21f, 0.1f, 0.95f), (0.36f, 0.16f, 0.9f), (-0.36f, 0.16f, 0.9f), (0, 0.24f, 0.88f)
    ];

    /// <summary>Taller ones would stand with their heads in the career's figures.</summary>
    private const float TallestTight = 415;

    /// <summary>Where what stands on a backdrop's floor ends: people stand before it.</summary>
    private const float Floor = 620;

    /// <summary>How much of somebody is seen to each side of their middle.</summary>
    private const float AtEdge = 62;

    /// <summary>From somebody's middle to an elbow aside, and to the edge of their face, as shares of their height.</summary>
    private const float Elbow = 0.2f, Face = 0.11f;

    /// <summary>A set's own places lie so far apart.</summary>
    private const float Spread = 240;

    /// <summary>What stands on the floor needs the room at the edges, and is played from behind.</summary>
    private static readonly string[] onFloor = ["Drums", "Percussion", "Keyboard", "Piano", "Turntables"];

    private static readonly string[] glad = ["cheering2", "excited", "cheering", "Happy1", "thumbsUp"],
        down = ["sad", "depressed", "sad", "armsCrossed", "sad"], calm = ["casual", "handOnHip", "armsCrossed", "peace", "casual"];

    private readonly Dictionary<string, Bandmate> mates;
    private readonly bool isPlaying, isTight, isClose, inRows, isSet;
    private readonly float half, taken, buttons;

    /// <param name="half">What is seen to each side of the scene's middle.</param>
    /// <param name="taken">How much of it, from the left, the career's figures or the set need.</param>
    /// <param name="isTight">They stand close, as in a narrow window.</param>
    /// <param name="isClose">A broad page leaves them little room.</param>
    /// <param name="buttons">How wide a narrow page's buttons at the edges are, which lie over the heads.</param>
    /// <param name="others">Whoever has a place of their own there, by name.</param>
    public Ensemble(Moment moment, Company company, string? pose, string? front, float half,
        float taken, bool isTight, bool isClose, float buttons = 0, IEnumerable<object?>? others = null)
    {
        if (company == Company.Playing)
            moment = moment with { Figures = [.. moment.Figures.Select(WithInstrument)] };
        (this.half, this.taken, this.isTight, this.isClose, this.buttons, inRows, isSet) = (half, taken, isTight, isClose, buttons, moment.InRows, moment.IsSet);
        IReadOnlyList<Bandmate> band = company == Company.Alone ? [] : [.. Bandmate.All.Where(mate => others?.Contains(mate.Name) != true)];
        var mood = !string.IsNullOrEmpty(pose) ? pose : moment.Figures.LastOrDefault(stand => stand.Who == "artist")?.Pose ?? "";
        var feeling = mood.StartsWith("cheering", StringComparison.Ordinal) || mood is "excited" or "Happy1" or "thumbsUp" ? glad
            : mood is "sad" or "depressed" ? down
            : null;
        // In the wings they only wait.
        isPlaying = company == Company.Playing && feeling is null && !mood.StartsWith("breathing", StringComparison.Ordinal);
        mates = band.DistinctBy(mate => mate.Name).ToDictionary(mate => mate.Name);
        var isSeated = moment.Band is not null && company != Company.Alone && (half > Spread || band.Count == 0);
        var hasPlaces = moment.Figures.Any(IsForBand);
        IsGathered = band.Count > 0 && !isSeated && !hasPlaces;
        Figures = isSeated && moment.Band is { } seats ? Seat(moment, seats, band, front)
            : hasPlaces ? Closer(moment, band, isPlayerThere: others?.Contains(GameManager.playerName) != true)
            : !IsGathered ? Within(moment)
            : [.. (moment.Band is null ? moment.Figures : [new("artist", moment.Middle, 700, 500, "singer_2")])
                .SelectMany(stand => stand.Who == "artist" ? Around(stand, moment.Middle, Line(band), feeling ?? calm) : [stand])];
    }

    /// <summary>Everybody in the scene, the farthest first. Who is of the band stands there by name.</summary>
    public Stand[] Figures { get; }

    /// <summary>The band stands around the artist, because the scene has a place for one person only.</summary>
    public bool IsGathered { get; }

    public Person? Find(string who) => mates.TryGetValue(who, out var mate) ? Person.Of(mate.Name, mate.Gender) : null;

    /// <summary>A set may say where the band stands beside the artist: "mate1" ...</summary>
    private static bool IsForBand(Stand stand) => stand.Who.StartsWith("mate", StringComparison.Ordinal);

    /// <summary>Where a set has a singer, a player with an instrument plays it.</summary>
    private static Stand WithInstrument(Stand stand) =>
        stand.Who == "artist" && stand.Pose.StartsWith("singer", StringComparison.Ordinal) && Bandmate.PlayersInstrument != "" && Bandmate.PlayersPoses is [var pose, ..]
            ? stand with { Pose = pose } : stand;

    /// <summary>Nobody is cut off at the edge of a small window.</summary>
    private Stand[] Closer(Moment moment, IReadOnlyList<Bandmate> band, bool isPlayerThere)
    {
        var singer = moment.IsSung && Bandmate.Singer is { } voice && band.Contains(voice) ? voice : null;
        string[] line =
        [
            .. singer is not null && isPlayerThere ? ["artist"] : Array.Empty<string>(), .. band.Where(mate => mate != singer).Select(mate => mate.Name)
        ];
        var widest = moment.Figures.Where(IsForBand).Max(stand => Math.Abs(stand.X - moment.Middle));
        var closer = inRows && !isTight ? Math.Clamp((half - AtEdge) / Math.Max(widest, 1), 0, 1) : 1;
        return [.. moment.Figures.Where(stand => !IsForBand(stand) || PlaceOf(stand) <= line.Length)
            .Select(stand => IsForBand(stand) ? stand with { Who = line[PlaceOf(stand) - 1], X = moment.Middle + (stand.X - moment.Middle) * closer }
                : stand.Who == "artist" && singer is not null ? stand with { Who = singer.Name } : stand)];
    }

    /// <summary>Where the drawing leaves people free, a small window has them stand closer. In a narrow one whoever would lose half their face, also to a button, stays away.</summary>
    private Stand[] Within(Moment moment)
    {
        if (isTight)
        {
            return [.. moment.Figures.Select(stand => stand with { X = stand.Narrow ?? stand.X })
                .Where(stand => !moment.HasShadows || stand.Who == "artist" || RoomBeside(stand) > Face * stand.Height + buttons)];
        }
        if (!moment.HasShadows)
            return moment.Figures;
        var closer = moment.Figures.Select(stand => (half - Elbow * stand.Height) / Math.Max(Math.Abs(stand.X - moment.Middle), 1)).Append(1).Min();
        return [.. moment.Figures.Select(stand => stand with { X = moment.Middle + (stand.X - moment.Middle) * Math.Max(closer, 0) })];

        float RoomBeside(Stand stand) => half - Math.Abs(stand.X - moment.Middle);
    }

    /// <summary>Of a large band the same few are seen everywhere. Who plays on the floor stands at the edges, and of many the drums behind all others.</summary>
    private Bandmate[] Line(IReadOnlyList<Bandmate> band) => !isPlaying ? [.. band.Take(Most)]
        : [.. band.Take(Most).OrderBy(mate => onFloor.Contains(mate.Instrument)).ThenBy(mate => band.Count >= Most && mate.Instrument == "Drums")];

    private static int PlaceOf(Stand stand) => stand.Who[^1] - '0';

    private IEnumerable<Stand> Around(Stand artist, float middle, Bandmate[] band, string[] moods)
    {
        var (places, breadth, climb) = isTight ? (tight, taken > 0 ? 0.19f : 0.14f, 0.4f)
            : inRows ? (band.Length == 3 ? close : rows, moods == glad ? Elbow : 0.17f, 0.05f)
            : isClose ? (close, 0.16f, 0.05f)
            : (band.Length == Most ? all : loose, !isPlaying ? 0.23f : band.Max(BreadthOf), 0.05f);
        var row = places.Take(band.Length).Select(place => place.Aside).Append(0).ToArray();
        var (centre, reach) = ((row.Min() + row.Max()) / 2, (row.Max() - row.Min()) / 2 + breadth);
        var share = Math.Min(1, (half - taken / 2) / (reach * artist.Height));
        var height = Math.Min(artist.Height * share, isTight ? TallestTight : artist.Height);
        middle += Math.Max(taken - half + reach * height, 0);
        // Smaller ones stand a little farther away.
        var front = artist with { X = middle - centre * height, Height = height, Feet = artist.Feet - (artist.Height - height) * climb };
        if (isTight)
        {
            // A set's floor may end where the artist stands alone.
            var last = Floor + places.Take(band.Length).Max(place => place.Rise) * height;
            front = front with { Feet = Math.Max(front.Feet, isSet ? Math.Min(last, artist.Feet) : last) };
        }
        var isAway = Math.Abs(artist.Turn) is > 90 and < 270;
        for (var at = band.Length - 1; at >= 0; at--)
        {
            var ((aside, rise, size), mate) = (places[at], band[at]);
            yield return At(front with
            {
                Who = mate.Name,
                X = front.X + aside * height,
                Height = height * size,
                Feet = front.Feet - rise * height,
                Turn = (isAway ? 180 : 0) - MathF.Sign(aside) * 12,
                Shade = artist.Shade + (1 - size) * 0.8f,
                Pose = moods[at],
                Plays = null,
            }, mate.Instrument, at);
        }
        yield return isPlaying ? front with { Plays = ThingOf(Bandmate.PlayersInstrument) } : front;
    }

    /// <summary>The room that somebody at the edge needs. What isn't played from behind stands beside its player.</summary>
    private static float BreadthOf(Bandmate mate) =>
        ThingOf(mate.Instrument) is not { } thing ? 0.23f : !IsPlayedFromBehind(thing) ? 0.44f : mate.Instrument == "Drums" ? 0.37f : 0.3f;

    private Stand At(Stand stand, string instrument, int luck)
    {
        var poses = Bandmate.PosesAt(instrument);
        return !isPlaying || poses.Length == 0 ? stand : stand with { Pose = poses[luck % poses.Length], Plays = ThingOf(instrument) };
    }

    /// <summary>Who plays what a place is for stands there; the others fill the places that are left.</summary>
    private Stand[] Seat(Moment moment, string[] seats, IReadOnlyList<Bandmate> band, string? front)
    {
        var all = band.Prepend(new Bandmate("artist", "", Bandmate.PlayersWork)).ToList();
        var line = new Bandmate?[seats.Length];
        for (var seat = 0; seat < seats.Length; seat++)
            line[seat] = all.Find(mate => all.Count > 1 && !line.Contains(mate) && Kind(mate.Instrument) == seats[seat]);
        foreach (var mate in all.Except(line).ToArray())
        {
            if (Array.IndexOf(line, null) is >= 0 and var free)
                line[free] = mate;
        }
        // Nobody is cut off at the edge.
        var widest = moment.Figures.Max(stand => Math.Abs(stand.X - moment.Middle));
        var closer = Math.Clamp((half - 160) / Math.Max(widest, 1), 0, 1);
        return [.. moment.Figures.Select(Take).OfType<Stand>()];

        Stand? Take(Stand stand)
        {
            if (stand.Who == "front")
                return all.Find(mate => Is(mate, front)) is { } shown ? stand with { Who = shown.Name, Pose = onFloor.Contains(shown.Instrument) ? "handOnHip" : Bandmate.PosesAt(shown.Instrument).ElementAtOrDefault(0) ?? "" } : null;
            if (line[int.Parse(stand.Who) - 1] is not { } mate || Is(mate, front))
                return null;
            var seat = seats[int.Parse(stand.Who) - 1];
            var own = stand with { Who = mate.Name, X = moment.Middle + (stand.X - moment.Middle) * closer };
            // The kit of the room is for the drummer.
            return Kind(mate.Instrument) == seat ? own with { Plays = stand.Over is null ? ThingOf(mate.Instrument) : null }
                : own with { Over = null, Pose = Bandmate.PosesAt(mate.Instrument).ElementAtOrDefault(0) ?? "", Plays = ThingOf(mate.Instrument) };
        }

        static bool Is(Bandmate mate, string? name) => name is not null && (mate.Name == name || mate.Name == "artist" && name == GameManager.playerName);
        static string Kind(string instrument) =>
            instrument switch { "Banjo" => "Guitar", "Piano" or "Turntables" => "Keyboard", "Percussion" => "Drums", _ => instrument };
    }

    /// <summary>The drawing of what can't be held; a guitar hangs on its player.</summary>
    private static string? ThingOf(string instrument) => instrument is "" or "Guitar" or "Bass" or "Banjo" ? null : "plays-" + instrument.ToLowerInvariant();

    /// <summary>Whether it is played from behind; what can be carried waits beside its player.</summary>
    public static bool IsPlayedFromBehind(string thing) => Array.Exists(onFloor, instrument => thing == ThingOf(instrument));
}
