/*
 * Answers the chart routes, both the older ones and those under chartsv2, from one calculation.
 * Records yields the sample records, scaled by region and period, and then what careers have
 * uploaded; Rank filters and orders them and finds the place that each had a period earlier. The
 * handlers then only choose region, kind and period and put the places into the shape that their
 * route answers with. Charts are worked out anew for each request, so a new upload counts at once.
 * A period is a number throughout: 0 is the latest, 1 the one before.
 */
using System.Text.Json;

namespace KEL.Backend;

/// <summary>The charts of all players: forty records of others, and whatever careers have uploaded.</summary>
public sealed class PlayerCharts : RouteGroup
{
    /// <summary>
    /// Periods is how many dates can be asked for; Longest is where a chart is cut off.
    /// </summary>
    private const int Periods = 5, Longest = 100;

    /// <summary>
    /// Fixed rather than taken from the clock, so week numbers and period keys are the same on
    /// whatever day this runs.
    /// </summary>
    private static readonly DateTime latest = new(2026, 3, 2);

    /// <summary>The share of a record's sales that a region has.</summary>
    private static readonly Dictionary<string, double> regions = new()
    {
        ["US"] = 0.38, ["UK"] = 0.12, ["EU"] = 0.17, ["CA"] = 0.07, ["OC"] = 0.05, ["JP"] = 0.07, ["SK"] = 0.04, ["AF"] = 0.04, ["Local"] = 0.06,
    };

    /// <summary>
    /// The resource must be embedded under exactly this name. The JSON names have to match the
    /// parameters of Sample, upper and lower case included, as the default options are strict about
    /// it.
    /// </summary>
    private readonly List<Sample> samples = JsonSerializer.Deserialize<List<Sample>>(typeof(PlayerCharts).Assembly.GetManifestResourceStream("charts.json")!)!;

    /// <summary>Nothing has been published yet.</summary>
    public bool IsNew { get; set; }

    /// <summary>
    /// The two "me" routes go through On and the others through OnOpen; Own reads request.User,
    /// which the open routes do without.
    /// </summary>
    protected override void Join()
    {
        OnOpen("GET /covers/{name}", request => new Answer(200, Cover(request.Values["name"]), "image/png"));
        OnOpen("GET /charts/live", request =>
        {
            // Asking for streaming overrules the format, so that chart mixes singles, EPs and
            // albums.
            var isStreaming = request.Values["streaming"] == "true";
            return new { chart = Rank(request.Values["type"], isStreaming ? "Streaming" : request.Values["format"]).Select(entry => Live(entry.Record)) };
        });
        OnOpen("GET /charts/artists", request => new { artists = Rank(request.Values["type"], "Artists").Select(entry => Artist(entry.Record)) });
        // The week is counted by days of the year: 2 March is day 61, and 61 / 7 + 1 gives week 9.
        // The route below finds its period by the same sum, so the two must change together.
        OnOpen("GET /charts/weekly/available",
            _ => new { weeks = Dates(7).Select(date => new { week = date.DayOfYear / 7 + 1, year = date.Year, chart_date = Day(date) }) });
        OnOpen("GET /charts/weekly", request =>
        {
            // FindIndex gives -1 for a week that isn't offered, and Max turns that into 0, the
            // latest chart.
            var period = Math.Max(0, Dates(7).ToList()
                .FindIndex(date => $"{date.DayOfYear / 7 + 1} {date.Year}" == $"{request.Values["week"]} {request.Values["year"]}"));
            // Made into a list so that the count and the entries come from one calculation.
            var chart = Rank("Global", request.Values["format"], period).ToList();
            return new { chart_date = Day(latest.AddDays(-7 * period)), count = chart.Count, chart = chart.Select(Weekly) };
        });

        // Live and latest are the same chart here, the one of period 0.
        OnOpen("GET /chartsv2/live", request => Ranking(request, 0));
        OnOpen("GET /chartsv2/latest", request => Ranking(request, 0));
        OnOpen("GET /chartsv2/by-period", request => Ranking(request, PeriodOf(request)));
        OnOpen("GET /chartsv2/history", request => new { snapshots = Keys(request).Select(key => new { period_key = key, entry_count = samples.Count }) });
        // The place of a key in Keys is also its number of periods ago, so i can go straight to
        // Own. Only the asking player's records are counted.
        On("GET /chartsv2/me/history", request => new
        {
            snapshots = Keys(request).Select((key, i) => new { period_key = key, snapshot_at = key + "T06:00:00Z", my_entry_count = Own(request, i).Count() }),
        });
        // Own filters after the ranking, so a position is the place among all records and not
        // among the player's own.
        On("GET /chartsv2/me/by-period", request => new { period_key = request.Values["period_key"], chart = Own(request, PeriodOf(request)) });
    }

    private static string Day(DateTime date) => date.ToString("yyyy-MM-dd");

    /// <summary>
    /// Newest first, and a day apart only for the scope "daily": daily keys begin 2026-03-02,
    /// 2026-03-01, weekly ones 2026-03-02, 2026-02-23.
    /// </summary>
    private static IEnumerable<string> Keys(Request request) => Dates(request.Values["scope"] == "daily" ? 1 : 7).Select(Day);

    /// <summary>
    /// For weekly keys, 2026-02-16 gives 2. A key that isn't among the five gives the latest
    /// period, so the result can be used as an index into Keys.
    /// </summary>
    private static int PeriodOf(Request request) => Math.Max(0, Keys(request).ToList().IndexOf(request.Values["period_key"]));

    private static IEnumerable<DateTime> Dates(int days) => Enumerable.Range(0, Periods).Select(period => latest.AddDays(-days * period));

    /// <summary>A plain picture in a colour of its name.</summary>
    internal static byte[] Cover(string name)
    {
        var picture = new Picture(8, 8);
        // From 0 to 6, and the same for the same name: "AB" is 65 + 66 = 131, which leaves 5, so
        // red is 0.7 and blue 0.3.
        var hue = name.Sum(letter => letter) % 7;
        // i % 8 is the column and i / 8 the row. The whole-number division comes first, so green
        // rises by 0.05 from row to row and is even within one.
        for (var i = 0; i < 64; i++)
            picture[i % 8, i / 8] = new Rgba(0.2f + hue * 0.1f, 0.3f + i / 8 * 0.05f, 0.8f - hue * 0.1f);
        return Pictures.EncodePng(picture);
    }

    /// <summary>All that was sold in a region, the best first, with the places of the period before.</summary>
    /// <param name="period">So many periods ago; sales were others then.</param>
    /// <param name="isRanking">The rankings of players count the streams of all records alike.</param>
    private IEnumerable<Place> Rank(string region, string kind, int period = 0, bool isRanking = false)
    {
        if (IsNew)
            return [];
        // Not cut off at Longest: a record that climbs from place 120 to 90 is "up" and not "new".
        // One that wasn't there gives -1 + 1 = 0, which Place reads as new.
        var before = Ordered(period + 1).Select(record => record.Key).ToList();
        // Evaluated lazily, so going through the result twice would rank twice; callers that also
        // need the count make a list first.
        return Ordered(period).Take(Longest).Select((record, i) => new Place(i + 1, before.IndexOf(record.Key) + 1, record));

        IEnumerable<Record> Ordered(int ago)
        {
            // EPs have no chart of their own and stand among the albums. Streaming and artists
            // take in every format.
            var records = Records(region, ago)
                .Where(record => kind is "Streaming" or "Artists" || record.Format == kind || kind == "Album" && record.Format == "EP");
            if (kind == "Artists")
            {
                // One entry for each band, with its figures added up. The band's name becomes the
                // key, so that the place before is found by band; the remaining fields are those
                // of its first record.
                records = records.GroupBy(record => record.Band).Select(band => band.First() with
                {
                    Key = band.Key,
                    Units = band.Sum(record => record.Units),
                    Streams = band.Sum(record => record.Streams),
                    AllUnits = band.Sum(record => record.AllUnits),
                    AllStreams = band.Sum(record => record.AllStreams),
                });
            }

            // An album with 1000 units and 150000 streams is worth 2000 in the rankings but 1100
            // by Points, where album streams weigh a tenth. The sort is stable, so on a tie the
            // samples stay ahead of the uploads.
            return records.OrderByDescending(record => kind == "Streaming" ? record.Streams : isRanking ? record.Units + record.Streams / 150 : record.Points);
        }
    }

    private IEnumerable<Record> Records(string region, int period)
    {
        // The shares of the regions add up to 1, so "GlobalExc" is all but the US. Another name
        // must be a key of regions, or the lookup throws.
        var share = region switch { "Global" => 1, "GlobalExc" => 1 - regions["US"], _ => regions[region] };
        foreach (var sample in samples)
        {
            // Sales swing between 0.6 and 1.4 times the share, by the length of the title and the
            // period. That moves records between periods, yet the same request gives the same
            // chart again.
            var part = share * (1 + 0.4 * Math.Sin(sample.title.Length * 3 + period));
            // The lifetime figures leave the swing out, so they don't change from period to
            // period.
            yield return new(sample.title, "other-" + sample.player, sample.title, sample.band, sample.genre,
                sample.format, sample.player, sample.deluxe, sample.hasCover, sample.weeks, (long)(sample.units * part),
                (long)(sample.streams * part), (long)(sample.units * share * sample.weeks), (long)(sample.streams * share * sample.weeks));
        }
        // Uploads are the same in whatever period is asked for. Their regions are kept apart, so
        // the global chart takes them all and "GlobalExc" those outside the US.
        var uploads = Server.Get<Uploads>().Sales
            .Where(sale => region == "Global" || region == "GlobalExc" && sale.Key.Region != "US" || sale.Key.Region == region);
        // A disc has one entry for each region it sold in; together they make one record, or it
        // would stand in the chart several times.
        foreach (var record in uploads.GroupBy(sale => (sale.Key.Game, sale.Key.Disc), sale => sale.Value))
        {
            // Title, artist, genre and format are read from the first region only.
            var told = record.First();
            // The weeks are repeated in each region, so their sum is divided by the number of
            // regions: 4 weeks in three regions are 12 / 3 = 4. Units and streams really do add
            // up.
            yield return new($"{record.Key}", record.Key.Game, Text("title"), Text("artist"), Text("genre"),
                Text("format"), "you", null, false, (int)Sum("weeks_since_release") / record.Count(),
                Sum("last_week_units_sold"), Sum("last_week_streams"), Sum("total_units_sold"), Sum("total_streams"));

            string Text(string name) => Uploads.Text(told, name);
            // The figures are kept as text and must be whole numbers, as long.Parse throws on
            // others.
            long Sum(string name) => record.Sum(region => long.Parse(Uploads.Text(region, name)));
        }
    }

    /// <summary>
    /// For the total, 150 streams make one sale whatever the format; the division drops the rest,
    /// so 149 streams add nothing.
    /// </summary>
    private object Live(Record record) => new
    {
        game_id = record.Game,
        title = record.Title,
        band_name = record.Band,
        disc_genre = record.Genre,
        format = record.Format,
        username = record.Player,
        is_deluxe = record.Deluxe is not null,
        deluxe_alias = record.Deluxe,
        weeks_since_release = record.Weeks,
        cover_art_url = record.CoverAddress,
        last_week_units_sold = record.Units,
        last_week_streams = record.Streams,
        digital_units_sold = record.AllUnits,
        physical_units_sold = 0,
        total_streams = record.AllStreams,
        calculated_total_sales = record.AllUnits + record.AllStreams / 150,
    };

    /// <summary>
    /// Meant for the summed records that Rank gives for "Artists"; chart_sort_key is Points, by
    /// which that chart was ordered.
    /// </summary>
    private object Artist(Record record) => new
    {
        game_id = record.Game,
        band_name = record.Band,
        genre = record.Genre,
        username = record.Player,
        total_sales = record.AllUnits,
        total_streams = record.AllStreams,
        chart_sort_key = record.Points,
        calculated_total_sales = record.AllUnits + record.AllStreams / 150,
        cover_art_url = "",
    };

    private static object Weekly(Place place) => new
    {
        position = place.Now,
        last_week_position = place.Before,
        movement = place.Movement,
        peak_position = place.Peak,
        weeks_on_chart = place.Record.Weeks,
        weekly_units_sold = place.Record.Units,
        weekly_streams = place.Record.Streams,
        total_units_sold = place.Record.AllUnits,
        total_streams = place.Record.AllStreams,
        title = place.Record.Title,
        band_name = place.Record.Band,
        genre = place.Record.Genre,
        is_deluxe = place.Record.Deluxe is not null,
        deluxe_alias = place.Record.Deluxe,
        game_id = place.Record.Game,
        username = place.Record.Player,
    };

    /// <summary>
    /// Translates the family in the request into the kinds that the other Rank knows. An unknown or
    /// missing family gets the singles.
    /// </summary>
    private IEnumerable<Place> Rank(Request request, int period) => Rank(request.Values["region"], request.Values["family"] switch
    {
        "albums" => "Album",
        "streaming" => "Streaming",
        "artists" => "Artists",
        _ => "Single",
    }, period, isRanking: true);

    private object Ranking(Request request, int period)
    {
        var chart = Rank(request, period).ToList();
        // ElementAt throws beyond the last key; the routes pass 0 or what PeriodOf gives, which
        // stays within them. Before anything is published there is no period, so the key is empty
        // like the chart.
        var key = IsNew ? "" : Keys(request).ElementAt(period);
        return new
        {
            period_key = key,
            period_start = IsNew ? "" : key + "T00:00:00Z",
            entry_count = chart.Count,
            chart = chart.Select(place => new
            {
                position = place.Now,
                last_period_position = place.Before,
                movement = place.Movement,
                peak_position = place.Peak,
                weeks_on_chart = place.Record.Weeks,
                entity_type = "release",
                entity_key = place.Record.Key,
                game_id = place.Record.Game,
                title = place.Record.Title,
                band_name = place.Record.Band,
                genre = place.Record.Genre,
                period_units_sold = place.Record.Units,
                period_streams = place.Record.Streams,
                lifetime_units_sold = place.Record.AllUnits,
                lifetime_streams = place.Record.AllStreams,
                metadata = new { username = place.Record.Player, is_deluxe = place.Record.Deluxe is not null, deluxe_alias = place.Record.Deluxe },
                artist_appearance = Look(place.Record),
            }),
        };
    }

    /// <summary>Those of the careers that the asking player has uploaded.</summary>
    private IEnumerable<object> Own(Request request, int period) => Rank(request, period)
        .Where(place => Server.Get<Uploads>().Owners.GetValueOrDefault(place.Record.Game) == request.User!.Uid).Select(place => new
        {
            position = place.Now,
            entity_type = "release",
            entity_key = place.Record.Key,
            title = place.Record.Title,
            band_name = place.Record.Band,
            lifetime_units_sold = place.Record.AllUnits,
            lifetime_streams = place.Record.AllStreams,
        });

    /// <summary>What an artist's player has uploaded; some of the others have a look too.</summary>
    private object? Look(Record record)
    {
        // If no look belongs to the game, FirstOrDefault gives an empty pair whose Value is null,
        // and the pattern fails. A player's own look therefore goes before the made-up one.
        if (Server.Get<Uploads>().Appearances.FirstOrDefault(look => look.Key.Game == record.Game).Value is { } uploaded)
            return uploaded;
        // The length of the name decides, so a band keeps its answer: seven letters give none,
        // eight give the look below.
        var number = record.Band.Length;
        return number % 2 == 1 ? null : new
        {
            artist_key = record.Player,
            band_name = record.Band,
            version = 1,
            appearance = new
            {
                CharName = record.Band,
                modelType = "Artist",
                gender = "Female",
                bodyType = "body_female",
                hair = "HeadHair11",
                hairColor = "A85A28FF",
                hairColorSecondary = "4A6FE8FF",
                eyes = "eyes1",
                eyebase = "eyesbase1",
                eyeColor = "3E8A5AFF",
                top = "Savannah Tee",
                topColor = "8A4DFFFF",
                bottom = "Default Pants",
                shoes = "Default Shoes",
                skin_material = "skin9",
            },
        };
    }

    /// <summary>
    /// The small letters are those of the JSON. The last two may be missing there and then mean no
    /// deluxe edition and no cover.
    /// </summary>
    private sealed record Sample(string title, string band, string genre, string format, string player,
        long units, long streams, int weeks, string? deluxe = null, bool hasCover = false);

    /// <summary>
    /// Key tells a record again in another period: the title for samples, game and disc for
    /// uploads, the band for artists. Units and Streams belong to the period, AllUnits and
    /// AllStreams to its whole life.
    /// </summary>
    private sealed record Record(
        string Key, string Game, string Title, string Band, string Genre, string Format, string Player,
        string? Deluxe, bool HasCover, int Weeks, long Units, long Streams, long AllUnits, long AllStreams)
    {
        public long Points => Units + Streams / (Format == "Album" ? 1500 : 150);
        /// <summary>
        /// The title is escaped because it becomes one part of the path, and spaces or slashes
        /// would break it. The covers route paints its picture from that name.
        /// </summary>
        public string CoverAddress => HasCover ? $"{TestServer.Address}/covers/{Uri.EscapeDataString(Title)}" : "";
    }

    /// <summary>
    /// Before is 0 if the record had no place in the earlier period; places themselves begin at 1.
    /// </summary>
    private sealed record Place(int Now, int Before, Record Record)
    {
        /// <summary>
        /// Zero has to be asked for first, or a newcomer would be compared with it and come out as
        /// "down". From 7 to 3 is "up", as the smaller number is better.
        /// </summary>
        public string Movement => Before == 0 ? "new" : Before == Now ? "same" : Now < Before ? "up" : "down";
        /// <summary>
        /// The better of two periods, not of the whole run. Without the test for 0, a newcomer's
        /// peak would be 0.
        /// </summary>
        public int Peak => Before == 0 ? Now : Math.Min(Now, Before);
    }
}
