namespace KEL;

/// <summary>
/// A song that comes into the world, whoever writes, records, covers or orders it: nothing else adds a row to <c>Songs</c>.
/// The properties have the names of its columns; what isn't set keeps the table's default.
/// </summary>
internal sealed class NewSong
{
    private readonly RowValues row = new();

    public required string? Band { init => row.Add(nameof(Band), value); }

    /// <summary>It stands among the player's songs: those of the band, and those on which the player has worked for others.</summary>
    public required bool Player { init => row.Add(nameof(Player), value); }

    public string? Song { init => row.Add(nameof(Song), value); }
    public string? OriginalTitle { init => row.Add(nameof(OriginalTitle), value); }
    public string? Genre { init => row.Add(nameof(Genre), value); }
    public string? Subject { init => row.Add(nameof(Subject), value); }
    public int ThemeID { init => row.Add(nameof(ThemeID), value); }
    public float ThemeRating { init => row.Add(nameof(ThemeRating), value); }
    public float SongLength { init => row.Add(nameof(SongLength), value); }
    public int Energy { init => row.Add(nameof(Energy), value); }

    public float WrittenQuality { init => row.Add(nameof(WrittenQuality), value); }
    public int Lyrics { init => row.Add(nameof(Lyrics), value); }
    public int Melody { init => row.Add(nameof(Melody), value); }
    public bool PlayerWritten { init => row.Add(nameof(PlayerWritten), value); }
    public bool WrittenForOther { init => row.Add(nameof(WrittenForOther), value); }
    public bool IsCollaboration { init => row.Add(nameof(IsCollaboration), value); }
    public int? SongwriterID { init => row.Add(nameof(SongwriterID), value); }
    public string? SongwriterName { init => row.Add(nameof(SongwriterName), value); }

    /// <summary>Whoever wrote a song has written all its versions: its act, where nobody is named.</summary>
    public Songs WrittenLike
    {
        init
        {
            row.Add("PlayerWritten", value.PlayerWritten);
            row.Add("IsCollaboration", value.IsCollaboration);
            row.Add("SongwriterID", value.SongwriterID > 0 ? value.SongwriterID : null);
            row.Add("SongwriterName", value.SongwriterName is { Length: > 0 } name ? name : value.Band);
        }
    }

    public bool Recording { init => row.Add(nameof(Recording), value); }
    public bool Recorded { init => row.Add(nameof(Recorded), value); }
    public float RecordedQuality { init => row.Add(nameof(RecordedQuality), value); }
    public bool PlayerProduced { init => row.Add(nameof(PlayerProduced), value); }
    public int? ProducerID { init => row.Add(nameof(ProducerID), value); }
    public string? ProducerName { init => row.Add(nameof(ProducerName), value); }

    /// <summary>Up to three.</summary>
    public IReadOnlyList<string> Guests
    {
        init
        {
            row.Add("FeaturedArtists", true);
            row.Add("FeaturedCount", value.Count);
            foreach (var (at, guest) in value.Index())
                row.Add($"Feature{at + 1}", guest);
        }
    }

    public bool Cover { init => row.Add(nameof(Cover), value); }
    public int OriginalSongRowid { init => row.Add(nameof(OriginalSongRowid), value); }

    public int ContractID { init => row.Add(nameof(ContractID), value); }
    public int RecordCompanyId { init => row.Add(nameof(RecordCompanyId), value); }
    public bool ownsMasters { init => row.Add(nameof(ownsMasters), value); }

    public bool Single { init => row.Add(nameof(Single), value); }
    public string? SingleTitle { init => row.Add(nameof(SingleTitle), value); }
    public bool Album { init => row.Add(nameof(Album), value); }
    public string? AlbumTitle { init => row.Add(nameof(AlbumTitle), value); }
    public bool Released { init => row.Add(nameof(Released), value); }
    public bool isPendingRelease { init => row.Add(nameof(isPendingRelease), value); }
    public int Weeks { init => row.Add(nameof(Weeks), value); }
    public float WeeksModifier { init => row.Add(nameof(WeeksModifier), value); }
    public float Hype { init => row.Add(nameof(Hype), value); }

    /// <summary>Adds what the market asks of a song that is out.</summary>
    public Action<RowValues> Market { init => value(row); }

    /// <returns>The song's id.</returns>
    public int Add()
    {
        row.InsertInto(Db, "Songs");
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>Takes the rest from another song.</summary>
    /// <param name="table">Where that one stands.</param>
    /// <param name="taken">Columns, and what they are there.</param>
    /// <returns>The song's id.</returns>
    public int AddLike(string table, long songId, params (string Column, string Value)[] taken)
    {
        Db.Execute($"""
            INSERT INTO Songs ({string.Join(", ", row.Columns.Concat(taken.Select(cell => cell.Column)))})
            SELECT {string.Join(", ", row.Columns.Select(_ => "?").Concat(taken.Select(cell => cell.Value)))} FROM {table} WHERE SongID = ?
            """, [.. row.Values, songId]);
        return (int)Db.getLastInsertRowId();
    }
}
