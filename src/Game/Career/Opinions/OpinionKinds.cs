namespace KEL;

public sealed class SicklyOpinion : Opinion
{
    public SicklyOpinion()
    {
        Title = "Sickly";
        FlavorText = "You look sick and people are starting to notice.";
        RequirementText = "• Less than 40 health for 4 weeks";
        EffectText = "Vediza messages of concern and well wishes";
        DurationText = "Until Health >60";
        Effect = -1;
        Cooldown = 99;
        CooldownLeft = 99;
    }
}

public sealed class DepressedOpinion : Opinion
{
    public DepressedOpinion()
    {
        Title = "Depressed";
        FlavorText = "The darkness is closing in and everything seems hopeless.";
        RequirementText = "• Less than 40 happiness for 4 weeks";
        EffectText = "Positive/Affirmative Vediza messages";
        DurationText = "Until Happiness >60";
        Effect = -1;
        Cooldown = 99;
        CooldownLeft = 99;
    }
}

public sealed class RecklessDriverOpinion : Opinion
{
    public RecklessDriverOpinion()
    {
        Title = "Reckless Driver";
        FlavorText = "This is happening too often, maybe don’t drive for a while?";
        RequirementText = "• Get into a car crash >=3 times with 24 weeks";
        EffectText = "Vediza messages teasing you for being such a bad driver";
        DurationText = "[CooldownLeft] weeks (resets upon driving incident)";
        Effect = -1;
        Cooldown = 4;
        CooldownLeft = 4;
        isCooldownTimebased = true;
        resetCooldown = true;
    }
}

public sealed class GenerousSoulOpinion : Opinion
{
    public GenerousSoulOpinion()
    {
        Title = "Generous Soul";
        FlavorText = "Stories of your generosity have made their way online and it’s connecting with people.";
        RequirementText = "• Donate or invest money >=3 times within 24 weeks";
        EffectText = "Vediza posts praising your generosity and begging for money";
        DurationText = "[CooldownLeft] weeks (resets upon donation/investment)";
        Effect = 0;
        Cooldown = 4;
        CooldownLeft = 4;
        isCooldownTimebased = true;
        resetCooldown = true;
    }
}

public sealed class RecluseOpinion : Opinion
{
    public RecluseOpinion()
    {
        Title = "Recluse";
        FlavorText = "People haven’t seen or heard from you in a while. Is everything ok?!";
        RequirementText = "• Make <5 Vediza Posts within 52 weeks\n• Bully or Friendly can’t be active";
        EffectText = "-2% popularity each month (all regions)";
        DurationText = "More than 10 Vediza posts within 52 weeks";
        Effect = -2;
        Cooldown = 99;
        CooldownLeft = 99;
        isAffectPopularityMonthly = true;
    }
}

public sealed class BullyOpinion : Opinion
{
    public BullyOpinion()
    {
        Title = "Bully";
        FlavorText = "You’ve been mean to people on social media and people are starting to think negatively of you.";
        RequirementText = "• Insult 2 artists on Vediza within 4 weeks\n• Friendly can’t be active";
        EffectText = "-5% Vediza followers";
        DurationText = "[CooldownLeft] weeks";
        Effect = -0.05f;
        Cooldown = 4;
        CooldownLeft = 4;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
        isStackable = true;
    }
}

public sealed class FriendlyOpinion : Opinion
{
    public FriendlyOpinion()
    {
        Title = "Friendly";
        FlavorText = "The kindness and compassion you extend to others is infectious.";
        RequirementText = "• Compliment 2 artists on Vediza within 4 weeks\n• Bully can’t be active";
        EffectText = "+5% Vediza followers";
        DurationText = "[CooldownLeft] weeks";
        Effect = 0.05f;
        Cooldown = 4;
        CooldownLeft = 4;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
        isStackable = true;
    }
}

public sealed class EntrepreneurOpinion : Opinion
{
    public EntrepreneurOpinion()
    {
        Title = "Entrepreneur";
        FlavorText = "Your business acumen and experience is being recognized by many.";
        RequirementText = "• Launch 4 new merch products within 12 weeks";
        EffectText = "+5% Merch sales";
        DurationText = "[CooldownLeft] weeks";
        Effect = 0.05f;
        Cooldown = 4;
        CooldownLeft = 4;
        isCooldownTimebased = true;
        IsAffectMerch = true;
    }
}

public sealed class VideoStarOpinion : Opinion
{
    public VideoStarOpinion()
    {
        Title = "Video Star";
        FlavorText = "You’re starting to get known for your high quality and beloved music videos.";
        RequirementText = "• Release 5 consecutive videos with a budget >1000000";
        EffectText = "+15% Video views";
        DurationText = "[CooldownLeft] weeks";
        Effect = 0.05f;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
        IsAffectsViews = true;
    }
}

public sealed class JackOfAllGenresOpinion : Opinion
{
    public JackOfAllGenresOpinion()
    {
        Title = "Jack Of All Genres";
        FlavorText = "Why restrict yourself to just one genre? Experiment with them all!";
        RequirementText = "• Release 3 or more singles in different genres within 24 weeks";
        EffectText = "+5% Streams/Views/Sales on new singles";
        DurationText = "[CooldownLeft] weeks";
        Effect = 0.05f;
        Cooldown = 8;
        CooldownLeft = 8;
        isCooldownTimebased = true;
        IsAffectsSales = true;
        IsAffectsStreams = true;
        IsAffectsViews = true;
        isAffectNewSinglesOnly = true;
    }
}

public sealed class AuteurOpinion : Opinion
{
    public AuteurOpinion()
    {
        Title = "Auteur";
        FlavorText = "Your vision is uniquely yours, and people love you for it.";
        RequirementText = "• Release >=3 positive rated releases independently of a label";
        EffectText = "+5% Streams/Views/Sales on new releases ";
        DurationText = "Sign to label OR Release negative rated release";
        Effect = 0.05f;
        Cooldown = 99;
        CooldownLeft = 99;
        IsAffectsSales = true;
        IsAffectsStreams = true;
        IsAffectsViews = true;
    }
}

public sealed class TalentedOpinion : Opinion
{
    public TalentedOpinion()
    {
        Title = "Talented";
        FlavorText = "Fans always knew you were gifted, now you have physical proof!";
        RequirementText = "• Win an award";
        EffectText = "+3% Vediza followers";
        DurationText = "[CooldownLeft] weeks";
        Effect = 0.03f;
        Cooldown = 4;
        CooldownLeft = 4;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
        isStackable = true;
    }
}

public sealed class DifficultOpinion : Opinion
{
    public DifficultOpinion()
    {
        Title = "Difficult";
        FlavorText = "Too many members have come and gone, and people think it’s all because of you…";
        RequirementText = "• Fire more than two band members within 2 years";
        EffectText = "-20% Vediza follower gain";
        DurationText = "[CooldownLeft] weeks (resets on band member firing)";
        Effect = -0.2f;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
        resetCooldown = true;
    }
}

public sealed class CorruptOpinion : Opinion
{
    public CorruptOpinion()
    {
        Title = "Corrupt";
        FlavorText = "You’ve been caught trying to buy an award. People are going to judge you quite harshly for this one…";
        RequirementText = "• Get caught using payola for Awards";
        EffectText = "-20% Vediza follower gain\nBanned from Award show";
        DurationText = "[CooldownLeft] weeks";
        Effect = -0.2f;
        Cooldown = 150;
        CooldownLeft = 150;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
        resetCooldown = true;
    }
}

public sealed class DesperateOpinion : Opinion
{
    public DesperateOpinion()
    {
        Title = "Desperate";
        FlavorText = "You’ve been caught buying followers on social media. That’s rather sad.";
        RequirementText = "• Get caught using payola for Vediza or DuvAvozi";
        EffectText = "-5% Popularity \nTemporary Vediza ban";
        DurationText = "[CooldownLeft] weeks";
        Effect = -5;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
    }

    public override void Activate()
    {
        base.Activate();
        SetBan(true);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        SetBan(false);
    }

    private static void SetBan(bool banned) =>
        PublicOpinionsManager.opinionData.PauseOnFollowerGain = PublicOpinionsManager.opinionData.VedizaBan = banned;
}

public sealed class GreedyOpinion : Opinion
{
    public GreedyOpinion()
    {
        Title = "Greedy";
        FlavorText = "It’s a scandal. People know you’re working with the scalpers on a recent tour.";
        RequirementText = "• Get caught using payola for Touring";
        EffectText = "-5% Popularity \n-30% ticket sales";
        DurationText = "[CooldownLeft] weeks";
        Effect = -5;
        Cooldown = 52;
        CooldownLeft = 52;
        isCooldownTimebased = true;
        resetCooldown = true;
    }
}

public sealed class CheaterOpinion : Opinion
{
    public CheaterOpinion()
    {
        Title = "Cheater";
        FlavorText = "You’ve been caught buying your way onto the radio, and people are judging you for it.";
        RequirementText = "• Get caught using payola for Radio";
        EffectText = "-50% Vediza follower gain";
        DurationText = "[CooldownLeft] weeks";
        Effect = -5;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
    }

    /// <summary>The popularity points are lost at once, when it comes out.</summary>
    public override float FollowerEffect => -0.5f;
}

public sealed class FraudOpinion : Opinion
{
    public FraudOpinion()
    {
        Title = "Fraud";
        FlavorText = "Everyone knows you paid to get on a Ruveveriv playlist…";
        RequirementText = "• Get caught using payola for Ruveveriv";
        EffectText = "-50% Vediza follower gain";
        DurationText = "[CooldownLeft] weeks";
        Effect = -5;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
    }

    /// <summary>The popularity points are lost at once, when it comes out.</summary>
    public override float FollowerEffect => -0.5f;
}

public sealed class ThiefOpinion : Opinion
{
    public ThiefOpinion()
    {
        Title = "Thief";
        FlavorText = "You’ve been caught stealing and now everyone knows you’re a thief.";
        RequirementText = "• Triggered by random event";
        EffectText = "-50% Vediza follower gain";
        DurationText = "[CooldownLeft] weeks";
        Effect = -0.5f;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
        IsAffectVedizaFollowers = true;
    }
}

public sealed class ClownOpinion : Opinion
{
    public ClownOpinion()
    {
        Title = "Clown";
        FlavorText = "Something’s come up that’s caused you to look like an absolute clown…";
        RequirementText = "• Triggered by random event";
        EffectText = "-10% Vediza gain y \n-10% sales/streams/views";
        DurationText = "[CooldownLeft] weeks";
        Effect = -0.1f;
        Cooldown = 12;
        CooldownLeft = 12;
        isCooldownTimebased = true;
        IsAffectsSales = true;
        IsAffectVedizaFollowers = true;
    }
}

public sealed class OverplayedOpinion : Opinion
{
    public OverplayedOpinion()
    {
        Title = "Overplayed";
        FlavorText = "Your songs are everywhere and fans are starting to get tired of hearing them.";
        RequirementText = "• Have 4 or more songs with over 20 million radio impressions each within 4 weeks";
        EffectText = "-15% Streams on new releases; more difficult to be added to radio";
        DurationText = "[CooldownLeft] weeks";
        Effect = -0.15f;
        Cooldown = 8;
        CooldownLeft = 26;
        isCooldownTimebased = true;
        IsAffectsStreams = true;
        isAffectNewSinglesOnly = true;
    }
}
