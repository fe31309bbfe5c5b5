namespace KEL;

/// <summary>Where the player is, and what is seen behind them.</summary>
public static partial class PlayerActions
{
    /// <summary>Where the tour is that the player is on: at its next show; none for who is at home.</summary>
    internal static string? RegionOfTour()
    {
        if (GameManager._Item is not { } item || !GameManager.IsFlagUp("isTouring"))
            return null;
        if (item.TourId == 0)
            return item.Path.Choice is { Length: > 0 } area ? area : null;
        return Db.QueryFirstRecord<Shows>("SELECT * FROM Shows WHERE TourId = ? AND COALESCE(Canceled, false) = false ORDER BY COALESCE(pastEvent, false), Year, Week, Day LIMIT 1", item.TourId)
            is { } show ? Venues.Find(show.venueid)?.Region : null;
    }

    /// <summary>Shows where the player is, a tour's bus or the place of an activity, until it is "Home" again. In some they are busy, and stand as the place has it.</summary>
    /// <param name="chosen">The place that the player has chosen for it.</param>
    public static void SetLocationPhoto(string Category, string? chosen = null)
    {
        Log.Info("Category Set Location: " + Category);
        if (GameManager._Item?.Running is { } activity)
            (activity.Place, activity.ChosenPlace) = (Category, chosen);
        var place = Category switch
        {
            "Tour" => "tourbus",
            // A band keeps to the size of hall that it plays in.
            "Small Tour" when Attributes.memberCount > 1 => chosen ?? "stage",
            "Small Tour" => "stage",
            "Prepare Tour" when Attributes.memberCount > 1 => "band-room",
            "Prepare Tour" => "practice",
            "Holiday" => chosen ?? "holiday",
            "Writing" when chosen == "rehearsal" => "band-room",
            "Writing" or "Relax" when chosen is not null => chosen,
            "Award Performance" => "awards_performance",
            "Award Nomination" => "awards_nomination",
            "Practice" when AchievementManager.playerStats.CareerType == CareerKind.Songwriter => "cafe",
            "Practice" when AchievementManager.playerStats.CareerType == CareerKind.Producer => "studio",
            "Practice" when Attributes.memberCount > 1 => "band-room",
            "Practice" => "practice",
            "Recording" when chosen == "home1" => "practice",
            "Recording" => "recording",
            "Mixing" => "studio",
            "Music Video" => "videoshoot",
            "Band Retreat" => "retreat",
            "Start Camp" => CampRules.BackdropOf(GameManager._Item?.ItemDescription),
            "Radio" => "radio",
            "TV" => "television",
            "Magazine" => "press",
            _ => UIMaster.getEventBackground("home"),
        };
        if (HomeScreen.instance is not { } home)
            return;
        home.GameView.Place = place ?? "";
        home.GameView.Company = (Category, place) switch
        {
            (_, "band-room" or "awards_performance") or ("Music Video", _) => Company.Playing,
            _ when home.GameView.IsBandInHall => Company.Playing,
            ("Tour" or "Small Tour" or "Band Retreat" or "Radio" or "TV" or "Magazine", _) or (_, "recording") => Company.Together,
            _ => Company.Alone,
        };
        if (place is "band-room" or "recording" || place == "practice" && Bandmate.PlayersInstrument == "")
            home.GameView.Pose = "";
        else if (place == "practice" || home.GameView.Company == Company.Playing)
            NumberCounter.GetPose(0);
        else if (Category == "Small Tour")
            Scenery.RestoreHomeBreathingPose();
    }
}
