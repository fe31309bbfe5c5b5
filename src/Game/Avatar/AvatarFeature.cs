namespace KEL;

/// <summary>How the artist's looks join the game.</summary>
internal sealed class AvatarFeature : Feature
{
    /// <summary>A new look draws: the draws of whoever opens a career come in this order.</summary>
    protected override int Order => 1;

    public override void Join() =>
        HomeScreen.Add(Tab.Lifestyle, 0, "Dressing room", "Hair, clothes, tattoos and build", "shirt", Scenery.SendSignal, isThere: () => GameManager.ActiveChar is not null);

    public override void CareerOpened(bool isNew)
    {
        if (!isNew)
            GiveMissingLooks();
    }

    /// <summary>Who joined the band before its members had looks has no face, and no place in a team.</summary>
    private static void GiveMissingLooks()
    {
        foreach (var member in Db.Query<BandMembers>("SELECT name, gender FROM bandmembers WHERE player = 0 AND IFNULL(CharID, 0) = 0"))
            Db.Execute("UPDATE bandmembers SET CharID = ? WHERE name = ? AND player = 0", UIMaster.newModel(member.name ?? "", member.gender ?? "", Misc.Artist), member.name);
    }
}
