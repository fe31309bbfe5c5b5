/*
 * Names the sounds by keys that KELSoundManager looks up in its table of clips and loudness. A key
 * without an entry there plays nothing and logs nothing, so a new constant needs a new entry as
 * well.
 */
namespace KEL;

/// <summary>The cues of the halftime show.</summary>
public static class DavevErizezuvSoundCue
{
    public const string ReactionLinesSweep = "stfg.reaction.linesSweep";
    public const string ReactionSparkle = "stfg.reaction.sparkle";
    public const string ReactionTextAlert = "stfg.reaction.textAlert";
    /// <summary>
    /// Also the crowd at a festival whose reaction is neither "Enthusiastic" nor "Positive".
    /// </summary>
    public const string PostShowControversyCrowd = "stfg.postShow.controversyCrowd";
    /// <summary>
    /// Has no factor of its own, so as a single cue it plays at the full one-shot volume.
    /// </summary>
    public const string ArenaRoarBed = "stfg.arenaRoarBed";
    /// <summary>
    /// Celebrate plays it outside the show, too.
    /// </summary>
    public const string ReactionGreat = "stfg.reaction.great";
    public const string BooBacklash = "stfg.booBacklash";
    public const string ReactionSparklePass = "stfg.reaction.sparklePass";
    public const string WhooshImpact = "stfg.whooshImpact";
    public const string PyroExplosion = "stfg.pyroExplosion";
    public const string ReactionLightNegative = "stfg.reaction.lightNegative";
    public const string ShortCheer = "stfg.shortCheer";
    public const string CameraShutter = "stfg.cameraShutter";
    public const string ReactionSquareConfettiPop = "stfg.reaction.squareConfettiPop";
    public const string ReactionMagicChime = "stfg.reaction.magicChime";
    public const string ReactionSmallPositive = "stfg.reaction.smallPositive";
    public const string BigCheer = "stfg.bigCheer";
    public const string ReactionConfettiPop = "stfg.reaction.confettiPop";
    /// <summary>
    /// Key and clip name can differ: this one's clip is "stfg_ref_whistle".
    /// </summary>
    public const string RefereeWhistle = "stfg.refereeWhistle";
    public const string MarchingBand = "stfg.marchingBand";
    public const string ReactionRiskBackfire = "stfg.reaction.riskBackfire";
    public const string SportsDrums = "stfg.sportsDrums";
    public const string ReactionBrightSwell = "stfg.reaction.brightSwell";
    /// <summary>
    /// PlayDavevErizezuvIntroMusic plays it on a source of its own, with the intro's volume instead
    /// of a factor.
    /// </summary>
    public const string BroadcastIntroOpener = "stfg.broadcastIntro.opener";
}
