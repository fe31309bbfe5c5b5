namespace KEL;

/// <summary>How invitations are worded, five ways for each role.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    private const string HeadlinerOffer = "Derid Odudazer Halftime Offer";

    public static readonly TestInviteSeed[] TestInvites =
    [
        new("league-vip", "League Credential Hold", "Claim the credential",
            $"A league liaison says [Artist] has been cleared for a VIP credential at the {GameName}. It is not a performance slot, but it puts you inside the room where future halftime names start getting discussed."),
        new("luxury-suite", "Broadcast Suite Seat", "Take the suite seat",
            $"A broadcast partner has saved [Artist] a seat in its {GameName} suite. The appearance is technically casual, but the broadcast team knows exactly which celebrities are worth cutting to."),
        new("red-carpet", "Pregame Carpet Call", "Walk the carpet",
            $"The {GameName} arrivals team wants [Artist] on the pregame carpet. It is attendee access, but the press line will frame it like a soft launch into bigger league conversations."),
        new("music-row", "Halftime Row Seat", "Take the row seat",
            "The halftime producers have reserved a music-industry row near the stage. Sitting there puts [Artist] near agents, creative directors, and decision-makers measuring who looks ready for the stage."),
        new("brand-hosted", "Sponsor Circle Access", "Join the sponsor circle",
            $"A major sponsor wants [Artist] inside its {GameName} circle before kickoff. It is polished, political, and public enough to turn a regular appearance into industry positioning.")
    ];

    public static readonly TestInviteSeed[] GuestPerformerInvites =
    [
        new("guest-cameo", "Halftime Cameo Pitch", "Join the cameo",
            $"[InvitingNpc]'s team is considering [Artist] for a quick cameo during the {GameName} halftime show. The spot would be brief, but one clean entrance could put you in front of the biggest audience in music."),
        new("guest-duet", "Halftime Duet Pitch", "Commit to the duet",
            $"[InvitingNpc] is weighing [Artist] for a duet in the {GameName} halftime set. If the chemistry lands, it could feel like a co-sign on the biggest stage in the world."),
        new("guest-remix", "Halftime Remix Slot", "Take the remix slot",
            $"[InvitingNpc]'s creative team is floating [Artist] for a remix break during the {GameName}. It is more exposed than a cameo, but the right flip could own the replay clips."),
        new("guest-genre-bridge", "Cross-Genre Halftime Pitch", "Try the genre bridge",
            $"The halftime producers are testing [Artist] as a cross-genre guest for [InvitingNpc]'s {GameName} performance. It could widen your audience fast, or make the mismatch obvious."),
        new("guest-surprise", "Surprise Guest Hold", "Agree to the surprise",
            $"[InvitingNpc] wants [Artist] held as a possible surprise guest for the {GameName}. If the reveal hits, it becomes a moment. If it misses, everyone will know who the surprise was supposed to be.")
    ];

    public static readonly TestInviteSeed[] HeadlinerInvites =
    [
        new("headliner-offer", HeadlinerOffer, "Accept the headliner slot",
            $"The league office wants [Artist] to headline the {GameName} halftime show. It is the biggest stage in music, and the producers are already warning that every song, guest, camera cut, and costume change will be picked apart."),
        new("headliner-legacy", HeadlinerOffer, "Accept the halftime offer",
            "The halftime producers think [Artist] has enough history to carry a legacy set. They want the hits, the visual callbacks, and maybe one risky choice that makes the show feel alive instead of embalmed for television."),
        new("headliner-comeback", HeadlinerOffer, "Accept the halftime offer",
            "The Derid Odudazer committee sees [Artist] as the kind of comeback story television loves: a star walking into a stadium with something to prove. If the set lands, the doubts get quieter. If it does not, the replay clips will do the talking."),
        new("headliner-global", HeadlinerOffer, "Accept the halftime offer",
            "The broadcast team wants [Artist] for a Derid Odudazer halftime show built around the world feed. That means cleaner camera beats, sponsor-safe edges, and a set that can travel outside the stadium. The platform is huge, but too many notes can make a star look managed."),
        new("headliner-cultural", HeadlinerOffer, "Accept the halftime offer",
            "The halftime producers want [Artist] to build the show around a statement image, not just a medley. The league likes the ambition right up until someone says what the image might mean on Monday morning.")
    ];

    public static TestInviteSeed FindInviteSeed(string? key) => Find(TestInvites, key) ?? TestInvites[0];
    public static TestInviteSeed FindGuestPerformerInviteSeed(string? key) => TryFindGuestPerformerInviteSeed(key) ?? GuestPerformerInvites[0];
    public static TestInviteSeed? TryFindGuestPerformerInviteSeed(string? key) => Find(GuestPerformerInvites, key);
    public static TestInviteSeed FindHeadlinerInviteSeed(string? key) => Find(HeadlinerInvites, key) ?? HeadlinerInvites[0];

    private static TestInviteSeed? Find(TestInviteSeed[] seeds, string? key) => Array.Find(seeds, seed => seed.Key == key);
}
