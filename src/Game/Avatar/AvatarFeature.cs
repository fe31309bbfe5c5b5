namespace KEL;

/// <summary>How the artist's looks join the game.</summary>
internal sealed class AvatarFeature : Feature
{
    /// <summary>A new look draws: the draws of whoever opens a career come in this order.</summary>
    protected override int Order => 1;

    public override void Join() => HomeScreen.Add(Tab.Lifestyle, 0, "Dressing room", "Hair, clothes, tattoos and body",
        "shirt", Scenery.SendSignal, isThere: () => GameManager.ActiveChar is not null);

    /// <summary>Members of the band without a look get one: those of a new career, whose faces can't be known before their rows, and who joined before members had any.</summary>
    public override void CareerOpened(bool isNew)
    {
        foreach (var member in Db.Query<BandMembers>("SELECT name, gender FROM bandmembers WHERE player = 0 AND IFNULL(CharID, 0) = 0"))
            Db.Execute("UPDATE bandmembers SET CharID = ? WHERE name = ? AND player = 0", UIMaster.newModel(member.name ?? "", member.gender ?? "", Misc.Artist), member.name);
    }
}
