using System.Globalization;

namespace KEL;

/// <summary>One handler an effect. Each answers whether it changed anything.</summary>
public static partial class OutcomesManager
{
    private static readonly Dictionary<string, Func<EffectData, bool>> effectHandlers = new()
    {
        ["newFlag"] = CreateNewFlag,
        ["deleteFlag"] = DeleteActiveFlag,
        ["cash"] = AdjustCash,
        ["usPop"] = data => AdjustPopularity(data, "USA"),
        ["caPop"] = data => AdjustPopularity(data, "CA"),
        ["laPop"] = data => AdjustPopularity(data, "Local"),
        ["ukPop"] = data => AdjustPopularity(data, "UK"),
        ["euPop"] = data => AdjustPopularity(data, "EU"),
        ["skPop"] = data => AdjustPopularity(data, "SK"),
        ["jpPop"] = data => AdjustPopularity(data, "JP"),
        ["ocPop"] = data => AdjustPopularity(data, "OC"),
        ["afPop"] = data => AdjustPopularity(data, "AF"),
        ["health"] = data => Adjust(data, Attributes.AddToHealth),
        ["happiness"] = data => Adjust(data, Attributes.AddToHappiness),
        ["creativity"] = data => Adjust(data, Attributes.AddToCreativity),
        ["pubOpModifier"] = ModifyPublicOpinion,
        ["singing"] = AdjustSkill,
        ["live"] = AdjustSkill,
        ["newSong"] = CreateNewSong,
        ["bandMemberFired"] = FireBandMember,
        ["cancelTour"] = CancelTour,
        ["cancelVideo"] = CancelVideo,
        ["delayVideo"] = DelayVideoRelease,
        ["RemoveStreaming"] = RemoveStreaming,
        ["RemoveStreamingAll"] = RemoveStreamingAll,
        ["BanPlayer"] = BanPlayer,
        ["addManager"] = AddManager,
        ["meetSongwriter"] = MeetSongwriter,
        ["songwriterTeachSkill"] = SongwriterTeachSkill,
        ["meetProducer"] = MeetProducerEvent.HandleMeetProducer,
        ["meetProducerAtLocation"] = MeetProducerEvent.HandleMeetProducerAtLocation,
        ["introducedToProducer"] = MeetProducerEvent.HandleIntroducedToProducer,
        ["meetLegendaryProducer"] = MeetProducerEvent.HandleMeetLegendaryProducer,
        ["hireProducer"] = MeetProducerEvent.HandleHireProducer,
        ["partnerWithProducer"] = MeetProducerEvent.HandlePartnerWithProducer,
        ["producerOffersToRemix"] = MeetProducerEvent.HandleProducerOffersToRemix,
        ["unlockProductionTechnique"] = MeetProducerEvent.HandleUnlockProductionTechnique,
        ["songwriterPopPenalty"] = data => Adjust(data, WorkRequestManager.ApplySongwriterPopularityDelta),
        ["songwriterPopBonus"] = data => Adjust(data, WorkRequestManager.ApplySongwriterPopularityDelta),
        ["producerPopPenalty"] = data => Adjust(data, WorkRequestManager.ApplyProducerPopularityDelta),
        ["producerPopBonus"] = data => Adjust(data, WorkRequestManager.ApplyProducerPopularityDelta),
        ["careerTransitionSongwriter"] = TransitionToSongwriter,
        ["careerTransitionProducer"] = TransitionToProducer,
        ["studioLost"] = HandleStudioLoss,
        ["studioPaymentPlan"] = HandleStudioPaymentPlan,
        ["illegalSamplingSettlement"] = HandleIllegalSamplingSettlement
    };

    /// <summary>A flag whose name begins with "chain" brings its card after some weeks; four others change the career.</summary>
    private static bool CreateNewFlag(EffectData data)
    {
        var flag = data.textValue ?? "";
        GameEventsManager.SetFlag(flag, true);
        if (flag.StartsWith("chain", StringComparison.Ordinal)) GameEventsManager.StartChain(flag);
        if (careerChanges.TryGetValue(flag, out var career)) ChangeCareer(career, data.outcomeContext!);
        return true;
    }

    private static bool DeleteActiveFlag(EffectData data)
    {
        var flag = data.textValue ?? "";
        GameEventsManager.SetFlag(flag, false);
        // Left open, it would come too early when the flag is raised again.
        Db.Execute("UPDATE ChainedEvents SET IsTriggered = 1 WHERE ChainedEventFlag = ?", flag);
        return true;
    }

    private static bool AdjustCash(EffectData data) => Adjust(data, amount => Attributes.AddToMoney(amount));

    private static bool AdjustSkill(EffectData data) => Adjust(data, _ => Attributes.UpdatePlayerSkills(data.effectType!, data.value));

    private static bool Adjust(EffectData data, Action<float> add)
    {
        if (data.value == 0) return false;
        add(data.value);
        return true;
    }

    /// <summary>A gain is a draw up to the value, a loss is exact.</summary>
    private static bool AdjustPopularity(EffectData data, string region)
    {
        if (data.value == 0) return false;
        if (data.outcomeContext!.AffectsOneRegion)
        {
            if (regionAlreadyAffected) return false;
            if (AffectedRegion(data.outcomeContext) is not { } place) return false;
            regionAlreadyAffected = true;
            region = place;
            data.effectType = data.key = (region switch { "Local" => "la", "USA" => "us", _ => region.ToLowerInvariant() }) + "Pop";
        }
        Attributes.AddToPopularity(Regions.Name(region), data.value < 0 ? data.value : Rand.Int(1, data.value + 1));
        return true;
    }

    /// <summary>Where the media outlet of the story is, else the player's home.</summary>
    private static string? AffectedRegion(Outcome outcome)
    {
        var location = outcome.ChosenOption is { usesMediaContext: true } ? Context.GetValue<MediaOutlets>("Media")?.location : Attributes.location;
        if (Regions.Code(location) is { } code) return code;
        Log.Warn("No popularity adjustment logic defined for region: " + location);
        return null;
    }

    private static bool ModifyPublicOpinion(EffectData data)
    {
        switch (data.textValue)
        {
            case "Thief": PublicOpinionsManager.TriggerThiefOpinion(); return true;
            case "Clown": PublicOpinionsManager.TriggerClownOpinion(); return true;
            default: return false;
        }
    }

    private static bool FireBandMember(EffectData data)
    {
        if (Context.GetValue<string>("Member") is not ({ } member and not "No Member")) return false;
        Db.Execute("DELETE FROM bandmembers WHERE name = ? AND player = 0", member);
        Attributes.getAbility();
        UIMaster.updateHeaderUI();
        data.textValue = member;
        return true;
    }

    private static bool CancelTour(EffectData data)
    {
        UIMaster.CancelTourConfirm(showMessage: false);
        return true;
    }

    private static bool CancelVideo(EffectData data)
    {
        if (GameManager._Item is not { } item) return false;
        item.ItemTag = "Cancelled Shoot";
        UIMaster.SetStatus("Video Shoot Cancelled...");
        return true;
    }

    private static bool DelayVideoRelease(EffectData data)
    {
        if (GameManager._Item is not { } item) return false;
        item.ItemTag = "Video Delayed";
        item.IncreaseDaysToIncrease(data.value);
        UIMaster.SetStatus($"Video Shoot Delayed by {data.value} days...");
        return true;
    }

    private static bool RemoveStreaming(EffectData data)
    {
        if (StoryPlatform() is not { } platform || Context.GetValue<string>("Single") is not { } single) return false;
        Db.Execute($"UPDATE Songs SET {platform.Listed} = 0 WHERE Song = ? AND Band = ?", single, GameManager.bandName);
        return true;
    }

    private static bool RemoveStreamingAll(EffectData data)
    {
        if (StoryPlatform() is not { } platform) return false;
        Db.Execute($"UPDATE Songs SET {platform.Listed} = 0 WHERE Band = ?", GameManager.bandName);
        GameManager.RemoveFlag("isStreamingAll");
        return true;
    }

    private static MarketPlatform? StoryPlatform()
    {
        var name = Context.GetValue<string>("Platform");
        return Array.Find(Market.Platforms, platform => platform.Title == name);
    }

    /// <summary>The player can't be banned this way; a real ban is a flag of its own.</summary>
    private static bool BanPlayer(EffectData data) => true;

    private static bool AddManager(EffectData data)
    {
        var (name, gender, affiliation) = Acquaintance(data.outcomeContext!, Context.GetValue<string>("ManagerName"), Context.GetValue<string>("ManagerGender"));
        return ManagerGenerator.GenerateManager(data.value, name, affiliation, gender, regenerateName: name is null);
    }

    /// <summary>Whom a story introduces: somebody a relative knows, another artist, or the one it has named. No name leaves it to chance.</summary>
    internal static (string? Name, string? Gender, string? Affiliation) Acquaintance(Outcome outcome, string? name = null, string? gender = null)
    {
        var affiliation = outcome.affiliation == "ClosePerson" ? Context.GetValue<string>("ClosePerson") : outcome.affiliation;
        if (affiliation == "OtherArtist") (name, affiliation) = (Context.GetValue<string>("OtherArtist"), "Artist");
        return string.IsNullOrEmpty(outcome.gender) ? (name, gender, affiliation) : (null, outcome.gender, affiliation);
    }

    /// <summary>-1 leaves the level to the career's stage.</summary>
    private static bool MeetSongwriter(EffectData data)
    {
        if (data.value is < -1 or > 10) Log.Warn($"[MeetSongwriter] Invalid songwriter level: {data.value}. Using level 1.");
        var level = data.value switch { -1 or 0 => MeetProducerEvent.LevelOfStage(), >= 1 and <= 10 => data.value, _ => 1 };
        return SongwriterGenerator.GenerateSongwriter(level) && GameManager.CreateNewFlag("hasMetSongwriter");
    }

    private static bool HandleStudioLoss(EffectData data)
    {
        PersonalStudioManager.RemoveStudio();
        return true;
    }

    private static bool HandleStudioPaymentPlan(EffectData data)
    {
        if (data.value < 1) return false;
        PersonalStudioManager.ApplyPaymentPlan(data.value);
        return true;
    }

    /// <summary>A lesson, written as "lyrics:3".</summary>
    private static bool SongwriterTeachSkill(EffectData data)
    {
        if (data.textValue?.Split(':') is not [var skill, var number]
            || !int.TryParse(number.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var points) || points <= 0)
        {
            Log.Warn($"SongwriterTeachSkill: Invalid format '{data.textValue}'. Expected 'skill:value' format (e.g., 'songwriting:5')");
            return false;
        }
        Attributes.UpdatePlayerSkills(skill.Trim().ToLowerInvariant() == "production" ? "producing" : "songwriting", points);
        return true;
    }

    /// <summary>Pays for the newest sample that was caught and isn't settled yet.</summary>
    private static bool HandleIllegalSamplingSettlement(EffectData data)
    {
        var penalty = Db.ExecuteScalar<int>("SELECT MAX(PenaltyID) FROM IllegalSamplePenalties WHERE PaidSettlement = 0");
        var settlement = Db.ExecuteScalar<int>("SELECT SettlementAmount FROM IllegalSamplePenalties WHERE PenaltyID = ?", penalty);
        if (settlement < 1)
        {
            Log.Warn("[OutcomesManager] No unpaid penalty found or invalid base settlement: " + settlement);
            return false;
        }
        var amount = (int)((float)Math.Max(data.value, 1) * settlement);
        Attributes.AddToMoney(-amount);
        Finances.miscExpenses -= amount;
        Finances.miscExpensesLY -= amount;
        Db.Execute("UPDATE IllegalSamplePenalties SET PaidSettlement = 1, SettlementAmount = ? WHERE PenaltyID = ?", amount, penalty);
        data.value = -amount;
        return true;
    }
}
