using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>What the chosen fleet can do for the armada, or why it can't.</summary>
public partial class ArmadaObjectViewerWidget
{
    static readonly int Message = NameHash.Of("Message");
    static readonly int CanCall = NameHash.Of("CanCall");

    [Stored] GenericButtonWidget _joinButton;
    [Stored] GenericButtonWidget _instantStartButton;
    [Stored] TextLocalizer _cannotJoinMessage;

    /// <summary>Says that a fleet which may leap would come too late if it only flew.</summary>
    [Stored] SceneObject _lateUnlessLeap;
    [Stored] FleetNavigationHelper _fleetNavHelper;

    /// <summary>Gets the time that would be left.</summary>
    [Stored] LocaleTextContext _instantStartText = new();
    [Stored] LocaleTextContext _instantStartTitle = new();
    [Stored] LocaleTextContext _instantStartQuestion = new();

    /// <summary>The panel's look for each has its number.</summary>
    enum Offer
    {
        SetCourse, Join, Refusal, Part, Nothing, InstantStart
    }

    LocaleTextContext For(LocaleTextContext armada, LocaleTextContext assault) => IsAssault ? assault : armada;

    static FleetPlayerData? Fleet => Fleets.GetSelectedFleetData();

    bool IsSolo => _armadaAttack!.Target?.Category == FleetArmadaCategory.Solo;
    bool IsAssault => _armadaAttack!.Target?.Type == ArmadaTargetType.AllianceStation;

    void ShowOffer()
    {
        if (_armadaAttack is not { } armada)
            return;

        var course = Fleet is { } fleet && Deployments.TryGetPlannedCourse(fleet.ID, out var planned) ? planned : null;
        var (offer, words) = Decide(armada, course);
        _animator.SetIntegerSafe(Message, (int)offer);
        // Nobody of the alliance could follow a call to those of others, to one in which a player attacks alone, or to one that is about to strike.
        _animator.SetBoolSafe(CanCall, offer != Offer.Nothing && !Armadas.IsArmadaInImmunityPhase(armada) && (!IsSolo || ArmadaDataContainer.IsThreat(armada.RelationType)));
        _cannotJoinMessage.SetContext(words);
        _lateUnlessLeap.SetActive(offer is Offer.Join or Offer.SetCourse && course != null && !Armadas.IsTimeEnoughToReachArmada(course.TravelSeconds, armada));
        if (offer is Offer.Join or Offer.SetCourse)
        {
            _joinButton.OverrideTextContext(offer == Offer.SetCourse ? _localeSettings.SetCourseContext : IsSolo ? _localeSettings.JoinSoloContext : _localeSettings.JoinContext);
            _joinButton.OverrideLayout(course == null ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndTimer);
            _joinButton.OverrideITimerDataContext(course);
            _joinButton.OverrideInteractable(course != null);
        }
    }

    (Offer Offer, LocaleTextContext? Words) Decide(ArmadaAttack armada, CourseData? course)
    {
        if (armada.RelationType is ArmadaRelationType.Neutral or ArmadaRelationType.Unknown)
            return (Offer.Nothing, null);
        if (armada.RelationType == ArmadaRelationType.OwnedByLocalPlayerAllianceSolo)
            return (Offer.Refusal, _localeSettings.SoloArmadaSameAllianceContext);
        var offer = DecideForFleet(armada, course);
        // Where several of the player's fleets fight, each has a reason of its own.
        return offer.Offer == Offer.Refusal && !IsSolo && armada.CurrentEligibleFleets.Exists(static fleet => fleet.IsLocalPlayer) ? Waiting(armada) : offer;
    }

    (Offer Offer, LocaleTextContext? Words) DecideForFleet(ArmadaAttack armada, CourseData? course)
    {
        if (Fleet is not { } fleet)
            return (Offer.Refusal, _localeSettings.CannotLaunchContext);

        if (armada.MemberFleetIds.Contains(fleet.ID))
        {
            if (fleet.ActiveCourse is { TargetAction: TargetAction.ArmadaAttackJoin })
                return (Offer.Part, For(_localeSettings.InTransitToArmadaContext, _localeSettings.InTransitToASBAssaultContext));
            if (Armadas.IsWithinArmadaRadius(fleet, armada))
                return Waiting(armada);
        }
        else if (!IsSolo && IsBehindAnother(fleet, armada))
            return (Offer.Refusal, For(_localeSettings.GuaranteedMultipleShipsTextContext, _localeSettings.GuaranteedMultipleShipsAssaultTextContext));

        if (ArmadaDataContainer.IsAllied(armada.RelationType) && _battleTargetData is { IsTargetLevelTooHigh: true })
            return (Offer.Refusal, For(_localeSettings.TargetLevelTooHighContext, _localeSettings.ASBTargetLevelTooHighContext));
        if (ArmadaDataContainer.IsAllied(armada.RelationType) && _battleTargetData is { IsTargetLevelTooLow: true })
            return (Offer.Refusal, For(_localeSettings.TargetLevelTooLowContext, _localeSettings.ASBTargetLevelTooLowContext));
        if (ArmadaDataContainer.IsThreat(armada.RelationType) && fleet.CurrentState == FleetState.Destroyed)
            return (Offer.Refusal, _localeSettings.RepairToDefendContext);
        if (Armadas.IsArmadaInImmunityPhase(armada))
            return (Offer.Refusal, For(_localeSettings.InImmunityPhaseContext, _localeSettings.InImmunityPhaseASBAssaultContext));
        if (ArmadaDataContainer.IsThreat(armada.RelationType) && Armadas.IsWithinArmadaRadius(fleet, armada) && armada.CurrentEligibleFleets is { Count: > 0 } attackers)
            return WhyNobodyCanBeAttacked(attackers, fleet) is { } reason ? (Offer.Refusal, reason) : (Offer.Part, _localeSettings.AttackToDefendContext);
        if (WayPlanner.WayOf(fleet, course).Obstacle is var obstacle and not WayObstacle.None && (course != null || WayPlanner.ObstacleOf(fleet) != WayObstacle.None))
            return (Offer.Refusal, obstacle == WayObstacle.TooFar ? _localeSettings.OutOfRangeContext : _fleetNavHelper.TextOf(obstacle) ?? _localeSettings.CannotLaunchContext);
        var canLeap = fleet.Address?.System != armada.NodeAddress.System && Deployments.HasInstantWarpAbility(fleet);
        if (course != null && !canLeap && !Armadas.IsTimeEnoughToReachArmada(course.TravelSeconds, armada))
            return (Offer.Refusal, For(_localeSettings.TooLateContext, _localeSettings.TooLateAssaultContext));
        return (armada.RelationType is ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerAlliance or ArmadaRelationType.OwnedByLocalPlayerSolo
            ? Offer.Join : Offer.SetCourse, null);
    }

    /// <returns>Null when one of them can be.</returns>
    LocaleTextContext? WhyNobodyCanBeAttacked(List<FleetDeployedData> attackers, FleetPlayerData fleet)
    {
        var states = attackers.ConvertAll(other => Fleets.GetPVPStatus(other, fleet));
        return states.Contains(PVPStatus.CanAttack) ? null
            : states.Contains(PVPStatus.Locked) ? _localeSettings.AttacksLockedContext
            : states.Contains(PVPStatus.OtherPlayerTooLow) ? _localeSettings.TargetLevelTooLowContext : _localeSettings.TargetLevelTooHighContext;
    }

    (Offer Offer, LocaleTextContext? Words) Waiting(ArmadaAttack armada) => (TrySetUpInstantStart(armada) ? Offer.InstantStart : Offer.Part, InCircle(armada));

    LocaleTextContext InCircle(ArmadaAttack armada) => armada.FleetCapacity - armada.MemberFleets.Count(fleet => !Armadas.IsAside(fleet, armada)) is var free and > 0 && IsSolo
        ? free == 1 ? _localeSettings.SoloArmadaOneShipCanJoinContext : new LocaleTextContext(_localeSettings.SoloArmadaOtherShipsCanJoinContext) { TextParameters = [free] }
        : IsBesideAnother(armada) ? For(_localeSettings.GuaranteedMultipleShipsTextContext, _localeSettings.GuaranteedMultipleShipsAssaultTextContext)
        : For(_localeSettings.InArmadaZoneContext, _localeSettings.InASBAssaultZoneContext);

    /// <summary>Another fleet of the player's will fight instead of this one.</summary>
    static bool IsBesideAnother(ArmadaAttack armada) => Fleet is { } fleet && armada.MemberFleetIds.Contains(fleet.ID) && !armada.HasFleetAsEligible(fleet.ID)
        && armada.CurrentEligibleFleets.Exists(static other => other.IsLocalPlayer);

    /// <summary>Each commander fights with one fleet. This one would fly there for nothing: another, with a reserved place or no weaker, is there or on its way.</summary>
    static bool IsBehindAnother(FleetPlayerData fleet, ArmadaAttack armada)
    {
        return Fleets.GetAllPlayerFleets().Exists(other => other != fleet && IsExpected(other) && (armada.GuaranteedSlots.Values.Contains(other.ID) || Strength(other) >= Strength(fleet)));

        bool IsExpected(FleetPlayerData other) => armada.MemberFleetIds.Contains(other.ID) && (Deployments.GetDeployedFleet(other.ID) is not { } there || !Armadas.IsAside(there, armada));

        static double Strength(FleetPlayerData fleet) => fleet.GetStat(StatType.TotalStrength).CurrentValue;
    }

    /// <returns>False when the attack can't begin sooner.</returns>
    bool TrySetUpInstantStart(ArmadaAttack armada)
    {
        if (IsAssault || armada.IsMtaCombat || !TryGetArmadaPveSpec(out var spec) || spec.InstantQuantity < 0 || armada.TimerDataContext.RemainingTime.TotalSeconds <= spec.InstantAttackDuration
            || Specs.GetResourceSpec(spec.InstantResourceId) is not { } price)
            return false;

        var isLeader = armada.Owner is { IsLocalPlayer: true };
        var isUnlocked = BuffsManager.Instance.IsModifierActive(ClientModifierType.ModInstantArmadaUnlocked);
        LocaleTextContext In(LocaleTextContext text) => new(text) { TextParameters = [InWords(spec.InstantAttackDuration)] };
        _instantStartButton.OverrideTextContext(In(_instantStartText));
        _instantStartButton.OverrideResourceContext(new ResourceData(price, spec.InstantQuantity));
        _instantStartButton.OverrideInteractable(isLeader && isUnlocked);
        if (!isLeader)
            _instantStartButton.SetOffReason(_localeSettings.IsNotLeaderTitle, In(_localeSettings.IsNotLeaderDescription));
        else if (!isUnlocked)
            _instantStartButton.SetOffReason(_localeSettings.InstantStartNotUnlockedTitle, In(_localeSettings.InstantStartNotUnlockedDescription));
        return true;
    }

    bool TryGetArmadaPveSpec([NotNullWhen(true)] out ArmadaPveSpec? spec)
    {
        spec = null;
        return _armadaAttack!.TargetLocationData is FleetDeployedData { DeployedFleet: { } target } && Specs.GetArmadaPveSpec(target.MarauderGroupId, out spec);
    }

    void OnInstantStartClicked()
    {
        if (_armadaAttack is not { } armada || !TryGetArmadaPveSpec(out var spec))
            return;

        var question = MessageBoxContext.Question(_instantStartTitle, new LocaleTextContext(_instantStartQuestion) { TextParameters = [InWords(spec.InstantAttackDuration)] },
            () => Armadas.InstantStartArmada(armada, spec));
        question.IsStillTrue = () => armada.TimerDataContext.RemainingTime.TotalSeconds > spec.InstantAttackDuration;
        MessageBox.Show(question);
    }

    static string InWords(int seconds) => LocaleUtilities.LocalizeTimeToTwoDegrees(seconds * 1000L);

    /// <summary>
    /// Asks before the player joins: attacks on players end the attacker's own protection, and a fleet can be in one armada only. Whoever defends joins nothing.
    /// </summary>
    void OnJoinClicked()
    {
        if (_armadaAttack is not { } armada || Fleet is not { } fleet)
            return;

        var isJoining = armada.RelationType is not (ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance);
        var isAgainstPlayers = IsAssault || armada.TargetUserProfile is { ProfileType: UserProfileDataType.OtherPlayer };
        if (isJoining && isAgainstPlayers && (StarbaseManager.Instance.IsShielded || StarbaseManager.Instance.IsCeaseFireShielded))
            Fleets.ShowLoseBubbleMessage(Switch, true, null, false, IsThere);
        else
            Switch();

        bool IsThere() => Armadas.GetArmadaWithId(armada.Id) != null;

        void Switch()
        {
            if (fleet.ArmadaAttack is { } other && other.Id != armada.Id)
                Fleets.ShowSwitchArmadaMessage(Join, IsThere);
            else
                Join();
        }

        void Join() => NavigationManager.Current.JoinArmada(armada, Armadas.GetRandomPositionInArmadaRadius(_battleTargetData, armada, _sharedSettings),
            isJoining ? TargetAction.ArmadaAttackJoin : TargetAction.Null, null);
    }
}
