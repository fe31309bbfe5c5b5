namespace KEL;

/// <summary>What a week in the studio looks like: where it is, and who sits at the desk.</summary>
/// <param name="Quality">What came of it, once it is over.</param>
public sealed record SessionScene(SessionChoice? Studio, SessionChoice? Producer, float? Quality = null)
{
    private const float Poor = 50;

    public string Place => "session:" + (Studio?.Place ?? "studio");

    /// <summary>Who produces themselves is alone there.</summary>
    public string Step => string.Join('.',
        ((string?[])[Quality switch { null => null, < Poor => "poor", _ => "done" }, Producer is { IsPlayer: false } ? null : "alone"]).OfType<string>());

    /// <summary>Who sits at the desk during the song; the place is empty when the player does both.</summary>
    public static object[] AtDesk(SessionOrder? session) =>
        [SessionChoice.LoadProducers().Find(choice => choice.Name == session?.Producer) is { IsPlayer: false } producer ? producer
            : Bandmate.Singer is null ? ""
            : GameManager.playerName];

    public static SessionScene Of(string studio, string producer, float quality) => new(
        SessionChoice.LoadStudios().Find(choice => choice.Name == studio), SessionChoice.LoadProducers().Find(choice => choice.Name == producer), quality);
}
