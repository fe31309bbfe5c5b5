namespace KEL.Backend;

/// <summary>Invitations to listen to somebody else's recording.</summary>
public sealed class Tastemaker : RouteGroup
{
    public double Seconds { get; set; } = 30;

    protected override void Join() =>
        On("GET /zorezoruzi/tastemaker/assignments/{id}/play-sessions/{session}/audio", _ => SilentSound.Answer(Seconds));
}
