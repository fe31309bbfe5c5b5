/*
 * Turns the smoothed lean, the crouch or jump and the clock into bone poses. CacheBones looks the
 * bones up by name and sets HasValidBones, which LateFrame checks before it poses anything. Pose
 * then writes setup values plus offsets, WaveArm blends one arm away from that result, and Crouch
 * adds its angles on top, so the three have to run in that order. They only change poses;
 * LateFrame calls UpdateBones afterwards so that the bones' places follow.
 */
namespace KEL;

/// <summary>What the lean does to each bone. Angles are in degrees, speeds in cycles a second.</summary>
public sealed partial class SkeletonDragLean
{
    /// <summary>
    /// Pelvis, the three spine bones and the head must be found before anything is posed. The
    /// others may stay null, and the helpers pass over them, so a figure without legs or clavicles
    /// still leans.
    /// </summary>
    private SkeletonBone? mainCtrl, pelvis, spine01, spine02, spine03, neck, head,
        clavicleFront, clavicleBack, armUpperFront, armUpperBack, armLowerFront, armLowerBack,
        upperFrontLeg, upperBackLeg, lowerFrontLeg, lowerBackLeg;

    /// <summary>
    /// These names are read only in CacheBones, so changing one later does nothing until that runs
    /// again.
    /// </summary>
    public string mainCtrlName { get; set; } = "main_ctrl";
    public string pelvisName { get; set; } = "pelvis";
    public string spine01Name { get; set; } = "spine_01";
    public string spine02Name { get; set; } = "spine_02";
    public string spine03Name { get; set; } = "spine_03";
    public string neckName { get; set; } = "neck";
    public string headName { get; set; } = "head";
    public string clavicleFrontName { get; set; } = "clavicle_front";
    public string clavicleBackName { get; set; } = "clavicle_back";
    public string armUpperFrontName { get; set; } = "arm_upper_front";
    public string armUpperBackName { get; set; } = "arm_upper_back";
    public string armLowerFrontName { get; set; } = "arm_lower_front";
    public string armLowerBackName { get; set; } = "arm_lower_back";
    public string upperFrontLegName { get; set; } = "upperFrontLeg";
    public string upperBackLegName { get; set; } = "leg_upper_back";
    // So the bone of the front leg is called.
    public string lowerFrontLegName { get; set; } = "leg_lower_back";
    public string lowerBackLegName { get; set; } = "lowerBackLeg";

    // At full lean.
    public float spineMaxDeg { get; set; } = 5;
    public float headMaxDeg { get; set; } = 3;
    public float pelvisMaxX { get; set; }
    public float clavicleMaxDeg { get; set; } = 2;
    public float armUpperMaxDeg { get; set; } = 3;
    /// <summary>
    /// Height factors of the lowest spine bone: squashMin at full lean to the left, squashMax to
    /// the right. Its width changes by as much the other way.
    /// </summary>
    public float squashMin { get; set; } = 0.98f;
    public float squashMax { get; set; } = 1.02f;

    public float crouchMaxY { get; set; } = 6;
    public float jumpMaxY { get; set; } = 5;
    public float crouchSpineDeg { get; set; } = 8;
    public float crouchLegUpperDeg { get; set; } = 25;
    public float crouchLegLowerDeg { get; set; } = 20;

    public bool idle2d5 { get; set; } = true;
    public float idleBreathSpeed { get; set; } = 0.18f;
    public float idleBreathAmount { get; set; } = 0.012f;
    public float idleSwaySpeed { get; set; } = 0.12f;
    public float idleSwayPelvisX { get; set; }
    public float idleSwayPelvisRot { get; set; } = 0.15f;
    public float idleSwaySpineDeg { get; set; } = 0.4f;
    public float idleHeadSpeed { get; set; } = 0.22f;
    public float idleHeadDeg { get; set; } = 3;
    /// <summary>The neck's share of the head's sway.</summary>
    public float idleNeckRatio { get; set; } = 0.3f;
    public float idleArmUpperDeg { get; set; } = 2;
    public float idleArmLowerDeg { get; set; } = 1.2f;
    /// <summary>Seconds.</summary>
    public float idleArmLowerDelay { get; set; } = 0.15f;
    public float idleLegUpperDeg { get; set; } = 0.3f;
    public float idleLegLowerDeg { get; set; } = 0.3f;

    // Waving, with times in seconds.
    public bool dudoEnabled { get; set; } = true;
    public float dudoClavicleDeg { get; set; } = 70;
    public float dudoUpperArmDeg { get; set; } = 100;
    public float dudoLowerArmBend { get; set; } = -60;
    public float dudoLowerArmDeg { get; set; } = 30;
    public float dudoSpeed { get; set; } = 2.5f;
    public float dudoBlendTime { get; set; } = 0.3f;
    public float dudoDuration { get; set; } = 2;

    private ISkeletonAnimation? Figure { get; set; }
    private bool HasValidBones { get; set; }

    private void CacheBones()
    {
        // Cleared first, so that each early return below leaves the figure unposed instead of
        // posed with bones from an earlier lookup.
        HasValidBones = false;
        if (Figure is null)
        {
            Tell("CacheBones: skeletonComponent is null on " + Object.Name);
            return;
        }
        if (Figure.Skeleton is not { } skeleton)
        {
            Tell("CacheBones: Skeleton or Data is null on " + Object.Name);
            return;
        }
        (mainCtrl, pelvis, neck, head) =
            (skeleton.FindBone(mainCtrlName), skeleton.FindBone(pelvisName), skeleton.FindBone(neckName), skeleton.FindBone(headName));
        (spine01, spine02, spine03) = (skeleton.FindBone(spine01Name), skeleton.FindBone(spine02Name), skeleton.FindBone(spine03Name));
        // Pose uses the pelvis and spine bones without a null check, so it relies on this test.
        if (pelvis is null || spine01 is null || spine02 is null || spine03 is null || head is null)
        {
            Tell($"CacheBones: Missing required bones on {Object.Name} (pelvis={pelvis is not null}, s01={spine01 is not null}, s02={spine02 is not null}, s03={spine03 is not null}, head={head is not null})");
            return;
        }
        (clavicleFront, clavicleBack) = (skeleton.FindBone(clavicleFrontName), skeleton.FindBone(clavicleBackName));
        (armUpperFront, armUpperBack) = (skeleton.FindBone(armUpperFrontName), skeleton.FindBone(armUpperBackName));
        (armLowerFront, armLowerBack) = (skeleton.FindBone(armLowerFrontName), skeleton.FindBone(armLowerBackName));
        (upperFrontLeg, upperBackLeg) = (skeleton.FindBone(upperFrontLegName), skeleton.FindBone(upperBackLegName));
        (lowerFrontLeg, lowerBackLeg) = (skeleton.FindBone(lowerFrontLegName), skeleton.FindBone(lowerBackLegName));
        HasValidBones = true;
        Tell("CacheBones: OK on " + Object.Name);
    }

    private void Pose(float time)
    {
        var (breath, sway, headSway) = idle2d5 ? (Wave(time, idleBreathSpeed), Wave(time, idleSwaySpeed), Wave(time, idleHeadSpeed)) : (0, 0, 0);
        // Offsets start from Setup and not from the last pose, so they can't pile up from frame to
        // frame. The values not named here, such as Y, stay as they were.
        pelvis!.Pose = pelvis.Pose with
        {
            X = pelvis.Setup.X + current * pelvisMaxX + sway * idleSwayPelvisX,
            Rotation = pelvis.Setup.Rotation + sway * idleSwayPelvisRot
        };

        // The bend is shared out over the spine as 0.5, 0.3 and 0.2, which add up to 1: at full
        // lean to the right the -5 degrees become -2.5, -1.5 and -1.
        var bend = -current * spineMaxDeg + sway * idleSwaySpineDeg;
        // With current at 0.5 and squashMax at 1.02 this is 1.01, so the bone gets 1.01 times its
        // height and 0.99 times its width. The cap at 1 matters when autoLeanAmount is set above
        // 1, as that target isn't clamped.
        var stretch = 1 + MathF.Min(MathF.Abs(current), 1) * ((current >= 0 ? squashMax : squashMin) - 1);
        // From here on breath is an amount of scale, split 0.4, 0.35 and 0.25 over the three spine
        // bones. It is added to ScaleY and not multiplied in.
        breath *= idleBreathAmount;
        spine01!.Pose = spine01.Pose with
        {
            Rotation = spine01.Setup.Rotation + 0.5f * bend,
            ScaleX = spine01.Setup.ScaleX * (2 - stretch),
            ScaleY = spine01.Setup.ScaleY * stretch + 0.4f * breath,
        };
        spine02!.Pose = spine02.Pose with { Rotation = spine02.Setup.Rotation + 0.3f * bend, ScaleY = spine02.Setup.ScaleY + 0.35f * breath };
        spine03!.Pose = spine03.Pose with { Rotation = spine03.Setup.Rotation + 0.2f * bend, ScaleY = spine03.Setup.ScaleY + 0.25f * breath };

        // Neck and head share one sway: with 3 degrees and a ratio of 0.3 the neck turns by up to
        // 0.9 and the head by up to 2.1.
        Turn(neck, headSway * idleHeadDeg * idleNeckRatio);
        Turn(head, current * headMaxDeg + headSway * idleHeadDeg * (1 - idleNeckRatio));
        Turn(clavicleFront, current * clavicleMaxDeg);
        // The back clavicle and arm get the opposite sign of the front ones, so the two sides turn
        // against each other.
        Turn(clavicleBack, -current * clavicleMaxDeg);
        Turn(armUpperFront, current * armUpperMaxDeg - sway * idleArmUpperDeg);
        Turn(armUpperBack, -current * armUpperMaxDeg + sway * idleArmUpperDeg);
        // The same wave as the sway, read idleArmLowerDelay seconds earlier, so the forearms trail
        // behind the upper arms.
        var late = Wave(time - idleArmLowerDelay, idleSwaySpeed) * idleArmLowerDeg;
        Turn(armLowerFront, -late);
        Turn(armLowerBack, late);
        Turn(upperFrontLeg, sway * idleLegUpperDeg);
        Turn(upperBackLeg, -sway * idleLegUpperDeg);
        Turn(lowerFrontLeg, -sway * idleLegLowerDeg);
        Turn(lowerBackLeg, sway * idleLegLowerDeg);
    }

    private void WaveArm()
    {
        waveTime += FrameClock.Delta;
        // Tested before blending, so below this waveTime is less than waveLength. On the frame
        // that ends the wave the arm keeps what Pose gave it.
        if (waveTime >= waveLength)
        {
            (isWaving, waveTime) = (false, 0);
            return;
        }
        // Rises over the first dudoBlendTime, holds at 1 and falls over the last. With 0.3 and a
        // length of 2.6 it is 0.5 at 0.15 seconds, 1 from 0.3 to 2.3, and 0.5 again at 2.45. A
        // blend time of zero reaches neither division.
        var much = Math.Clamp(waveTime < dudoBlendTime ? waveTime / dudoBlendTime
            : waveTime > waveLength - dudoBlendTime ? (waveLength - waveTime) / dudoBlendTime
            : 1, 0, 1);
        // Smooths both ends of the blend: 0.25 becomes about 0.16, while 0, 0.5 and 1 stay as they
        // are.
        much = much * much * (3 - 2 * much);
        Toward(clavicleBack, dudoClavicleDeg);
        Toward(armUpperBack, dudoUpperArmDeg);
        // With -60 and 30 the forearm swings between -90 and -30 degrees from its setup angle.
        Toward(armLowerBack, dudoLowerArmBend - dudoLowerArmDeg * Wave(waveTime, dudoSpeed));

        void Toward(SkeletonBone? bone, float degrees)
        {
            // Goes the share much of the way from the angle Pose has just written to setup plus
            // degrees. At 0 nothing changes and at 1 the lean is fully replaced, so the arm leaves
            // and rejoins the lean without a jump.
            if (bone is not null)
                bone.Pose = bone.Pose with { Rotation = bone.Pose.Rotation + (bone.Setup.Rotation + degrees - bone.Pose.Rotation) * much };
        }
    }

    private void Crouch()
    {
        // Height has its own limit each way: currentY at -0.5 lowers the bone by 3, and at 0.5
        // raises it by 2.5.
        if (mainCtrl is not null)
            mainCtrl.Pose = mainCtrl.Pose with { Y = mainCtrl.Setup.Y + currentY * (currentY >= 0 ? jumpMaxY : crouchMaxY) };
        // Zero for a jump, so only a crouch goes on to bend the spine and legs.
        var much = Math.Clamp(-currentY, 0, 1);
        if (much <= Still)
            return;
        // Added to the angles Pose wrote this frame. Without that fresh start the crouch would
        // grow with each frame. At half crouch the spine gets 2, 1.2 and 0.8 degrees, the upper
        // legs 12.5 and the lower legs -10.
        Add(spine01, 0.5f * much * crouchSpineDeg);
        Add(spine02, 0.3f * much * crouchSpineDeg);
        Add(spine03, 0.2f * much * crouchSpineDeg);
        Add(upperFrontLeg, much * crouchLegUpperDeg);
        Add(upperBackLeg, much * crouchLegUpperDeg);
        Add(lowerFrontLeg, -much * crouchLegLowerDeg);
        Add(lowerBackLeg, -much * crouchLegLowerDeg);

        static void Add(SkeletonBone? bone, float degrees)
        {
            if (bone is not null)
                bone.Pose = bone.Pose with { Rotation = bone.Pose.Rotation + degrees };
        }
    }

    private static void Turn(SkeletonBone? bone, float degrees)
    {
        // Replaces the bone's rotation, whatever an animation had put there, and leaves its place
        // and scale alone.
        if (bone is not null)
            bone.Pose = bone.Pose with { Rotation = bone.Setup.Rotation + degrees };
    }
}
