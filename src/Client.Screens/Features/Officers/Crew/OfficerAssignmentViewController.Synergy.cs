using System;
using System.Linq;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>What the staged crew is worth together: the captain's friends on the bridge, and the steps that its totals have reached.</summary>
public partial class OfficerAssignmentViewController
{
    public enum VFXCascadeType
    {
        None = -1, AssignCaptain, AssignSnrOfficerWithSynergy, AssignSnrOfficerNoSynergy, AssignCrewWithSynergy, AssignCrewWithNoSynergy, OfficerLevelledUp
    }

    [Flags]
    public enum VFXFlags
    {
        None = 0, AttackBar = 1, DefenseBar = 2, HealthBar = 4, Strength = 8
    }

    enum CrewState
    {
        Empty, CaptainAlone, Crewed, NoCaptain
    }

    static readonly int SynergyLeft = NameHash.Of("SynergyLeft");
    static readonly int SynergyRight = NameHash.Of("SynergyRight");
    static readonly int SynergyTriggerLeft = NameHash.Of("SynergyTriggerLeft");
    static readonly int SynergyTriggerRight = NameHash.Of("SynergyTriggerRight");
    static readonly int CaptainSynergyShow = NameHash.Of("CaptainSynergyShow");
    static readonly int CaptainSynergyHide = NameHash.Of("CaptainSynergyHide");
    static readonly int ScreenState = NameHash.Of("ScreenState");
    static readonly int VFXCascade = NameHash.Of("VFXCascade");
    static readonly int TriggerVFX = NameHash.Of("TriggerVFX");
    static readonly int FireProgressBarVFX = NameHash.Of("FireProgressBarVFX");
    static readonly int LeftIconVFX = NameHash.Of("LeftIconVFX");
    static readonly int RightIconVFX = NameHash.Of("RightIconVFX");

    static readonly (StatType Sum, StatType Segments, VFXFlags Bar, int State, int Grown)[] Totals =
    [
        (StatType.TotalOfficerAttack, StatType.SegmentedOfficerAttack, VFXFlags.AttackBar, NameHash.Of("AttackState"), NameHash.Of("VFXAttack")),
        (StatType.TotalOfficerDefense, StatType.SegmentedOfficerDefense, VFXFlags.DefenseBar, NameHash.Of("DefenceState"), NameHash.Of("VFXDefense")),
        (StatType.TotalOfficerHealth, StatType.SegmentedOfficerHealth, VFXFlags.HealthBar, NameHash.Of("HealthState"), NameHash.Of("VFXHealth"))
    ];

    SynergyLevel _lastRightSynergy;
    bool _captainHadSynergyPreviously;

    void CalculateSynergy(CrewTileHandler lastModified)
    {
        var seat = lastModified.Index;
        if (seat > SecondOfficerIndex)
            return;

        var (captain, left, right) = (Staged.Captain, Staged.LeftSynergyLevel, Staged.RightSynergyLevel);
        if (seat != SecondOfficerIndex)
        {
            _animator.SetIntegerSafe(SynergyLeft, (int)left);
            _animator.SetTriggerSafe(SynergyTriggerLeft);
        }

        // The second officer counts less beside a first one of the same class.
        if (seat != FirstOfficerIndex || right != _lastRightSynergy)
        {
            _animator.SetIntegerSafe(SynergyRight, (int)right);
            _animator.SetTriggerSafe(SynergyTriggerRight);
            _lastRightSynergy = right;
        }

        var hasSynergy = left != SynergyLevel.None || right != SynergyLevel.None;
        if (hasSynergy != _captainHadSynergyPreviously)
        {
            _animator.ResetTriggerSafe(hasSynergy ? CaptainSynergyHide : CaptainSynergyShow);
            _animator.SetTriggerSafe(hasSynergy ? CaptainSynergyShow : CaptainSynergyHide);
        }

        _captainHadSynergyPreviously = hasSynergy;
        if (captain != null)
            _crewNameTextLocalizer.SetIdentifierParams(captain.Spec.SynergyId);
        if (!hasSynergy || captain?.CaptainsManeuver is not { } maneuver)
            return;

        if (left != SynergyLevel.None)
            _synergyTextLeft.SetContext(_localeSettings.GainOf(maneuver, left));
        if (right != SynergyLevel.None)
            _synergyTextRight.SetContext(_localeSettings.GainOf(maneuver, right));
    }

    void CheckAndSetScreenState()
    {
        var seats = _crewTileHandlers;
        var bridge = seats.Take(FirstBelowDeck).Skip(FirstOfficerIndex).Count(static tile => tile.OfficerAssigned != null);
        var hasCrew = seats.Skip(FirstBelowDeck).Any(static tile => tile.OfficerAssigned != null);
        var state = CurrentCaptain != null ? bridge == 2 || hasCrew ? CrewState.Crewed : CrewState.CaptainAlone
            : bridge > 0 || hasCrew ? CrewState.NoCaptain
            : CrewState.Empty;
        _animator.SetIntegerSafe(ScreenState, (int)state);
        if (state == CrewState.Empty)
            ClearAllVFXState();
    }

    /// <summary>Nobody is left to be compared with those who left.</summary>
    public void ClearAllVFXState()
    {
        foreach (var total in Totals)
            _animator.SetIntegerSafe(total.State, 0);
        CanvasContext?.OnVFXRequired.Raise((int)VFXFlags.None);
    }

    /// <param name="captain">The one who sits there already.</param>
    void EvaluateVFXOnCrewAssigned(CrewTileHandler tile, Officer? officer, Officer? captain)
    {
        if (officer != null)
        {
            var risen = Totals.Where(total => StepsGained(total.Segments) is not (null or 0)).Aggregate(VFXFlags.None, static (flags, total) => flags | total.Bar);
            var isFriend = captain != null && captain.Spec.SynergyId == officer.Spec.SynergyId;
            var cascade = tile.Index == BaseFleet.CAPTAIN_INDEX ? VFXCascadeType.AssignCaptain
                : tile.Index <= SecondOfficerIndex ? isFriend ? VFXCascadeType.AssignSnrOfficerWithSynergy : VFXCascadeType.AssignSnrOfficerNoSynergy
                : isFriend ? VFXCascadeType.AssignCrewWithSynergy : VFXCascadeType.AssignCrewWithNoSynergy;
            _animator.SetIntegerSafe(VFXCascade, (int)cascade);
            CanvasContext.OnVFXRequired.Raise((int)(risen | VFXFlags.Strength));
            if (risen != VFXFlags.None)
                _animator.SetTriggerSafe(FireProgressBarVFX);
            _animator.SetTriggerSafe(TriggerVFX);
            if (tile.Index is FirstOfficerIndex or SecondOfficerIndex)
                _animator.SetTriggerSafe(tile.Index == FirstOfficerIndex ? LeftIconVFX : RightIconVFX);
        }

        CheckAndTriggerAnimationForADH();
    }

    void CheckAndTriggerAnimationForADH()
    {
        foreach (var total in Totals)
        {
            if (StepsGained(total.Segments) is { } steps)
                _animator.SetIntegerSafe(total.State, Math.Sign(steps));
        }
    }

    /// <summary>Celebrates the officer whom the player has just trained.</summary>
    void CheckAndFireOfficerWasUpgradedAnimations()
    {
        if (CanvasContext.DetailPopup is not { PreviousStrength: not 0 } before || before.PreviousStrength == ValueOf(StatType.TotalStrength))
            return;

        float[] previous = [before.PreviousAttack, before.PreviousDefense, before.PreviousHealth];
        for (var i = 0; i < Totals.Length; i++)
        {
            if (previous[i] != ValueOf(Totals[i].Sum))
                _animator.SetTriggerSafe(Totals[i].Grown);
        }

        _animator.SetIntegerSafe(VFXCascade, (int)VFXCascadeType.OfficerLevelledUp);
        _animator.SetTriggerSafe(TriggerVFX);

        float ValueOf(StatType type) => (float)Staged.GetStat(type).CurrentValue;
    }

    /// <summary>Null for a hull that gains nothing of its crew.</summary>
    int? StepsGained(StatType segments) =>
        Staged.GetStat(segments) is SegmentedOfficerStatData now && Baseline.GetStat(segments) is SegmentedOfficerStatData before ? now.CurrentTier - before.CurrentTier : null;
}
