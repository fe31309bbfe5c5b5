/*
 * Gives each opinion a class of its own, because PublicOpinionsManager tells opinions apart by
 * type, both when it looks for an active one and when it checks for a repeat. Most need no code
 * beyond that; DesperateOpinion also switches two flags in the shared opinionData.
 */
namespace KEL;

// What each of them says and does stands in the table PublicOpinions, under the name of its class.

public sealed class SicklyOpinion : Opinion;
public sealed class DepressedOpinion : Opinion;
public sealed class RecklessDriverOpinion : Opinion;
public sealed class GenerousSoulOpinion : Opinion;
public sealed class RecluseOpinion : Opinion;
public sealed class BullyOpinion : Opinion;
public sealed class FriendlyOpinion : Opinion;
public sealed class EntrepreneurOpinion : Opinion;
public sealed class VideoStarOpinion : Opinion;
public sealed class JackOfAllGenresOpinion : Opinion;
public sealed class AuteurOpinion : Opinion;
public sealed class TalentedOpinion : Opinion;
public sealed class DifficultOpinion : Opinion;
public sealed class CorruptOpinion : Opinion;
public sealed class GreedyOpinion : Opinion;
public sealed class CheaterOpinion : Opinion;
public sealed class FraudOpinion : Opinion;
public sealed class ThiefOpinion : Opinion;
public sealed class ClownOpinion : Opinion;
public sealed class OverplayedOpinion : Opinion;

public sealed class DesperateOpinion : Opinion
{
    public override void Activate()
    {
        base.Activate();
        SetBan(true);
    }

    /// <summary>
    /// Must undo what Activate set, or the flags would outlast the opinion.
    /// </summary>
    public override void Deactivate()
    {
        base.Deactivate();
        SetBan(false);
    }

    /// <summary>
    /// Both flags change together. While PauseOnFollowerGain is set,
    /// PublicOpinionsManager.FollowerGain returns 0.
    /// </summary>
    private static void SetBan(bool banned) =>
        PublicOpinionsManager.opinionData.PauseOnFollowerGain = PublicOpinionsManager.opinionData.VedizaBan = banned;
}
