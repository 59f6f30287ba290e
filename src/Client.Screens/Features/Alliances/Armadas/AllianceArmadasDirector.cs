using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>Leads to the armadas of the alliance, or to those against it, and keeps the list up to date while the player looks at it.</summary>
public class AllianceArmadasDirector : AllianceBaseDirector
{
    /// <summary>Seconds until the list is asked for anew.</summary>
    [Stored] float _requestCacheTimeout = 5;
    [Stored] ArmadaGroupSettings _groupSettings;

    double _lastAllianceArmadasRequestTime = double.MinValue;

    bool IsThreats => MySectionId == SectionID.Alliance_Armadas_Threats;
    static ArmadaManager Manager => ArmadaManager.Instance;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;

        (_allianceSectionContext.Armadas, _allianceSectionContext.SelectedTabIndex) = (null, IsThreats ? 1 : 0);
        Listen(true);
        if (Clock.RealTime - _lastAllianceArmadasRequestTime <= _requestCacheTimeout)
        {
            FillWithQuickScan();
            return true;
        }

        _lastAllianceArmadasRequestTime = Clock.RealTime;
        ShowKnown();
        var callbacks = new CallbackContainer<int>(_ => FillWithQuickScan(), _ => Fill(), CallbackErrorHandling.HandleError);
        if (IsThreats)
            Manager.RequestAllianceDefendingArmadas(callbacks);
        else
            Manager.RequestAllianceAttackingArmadas(callbacks);
        return true;
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Listen(false);
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Listen(false);
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    /// <summary>Armadas that attack the latest come first: there is still time for them.</summary>
    public static List<ArmadaAttack> Sort(IEnumerable<ArmadaAttack> armadas, ArmadaGroupSettings groups) =>
        [.. armadas.OrderBy(armada => groups.GetGroupSettingForArmadaAttack(armada)?.SortingOrder ?? int.MaxValue).ThenByDescending(static armada => armada.AttacksAt?.Seconds ?? 0)];

    void Listen(bool isShown)
    {
        ArmadaEvents.AllianceAttackingArmadasUpdatedEvent -= FillWithQuickScan;
        ArmadaEvents.AllianceDefendingArmadasUpdatedEvent -= FillWithQuickScan;
        if (!isShown)
            return;
        if (IsThreats)
            ArmadaEvents.AllianceDefendingArmadasUpdatedEvent += FillWithQuickScan;
        else
            ArmadaEvents.AllianceAttackingArmadasUpdatedEvent += FillWithQuickScan;
    }

    List<ArmadaAttack> Armadas => IsThreats ? Manager.GetAllianceDefendingArmadas() : Manager.GetAllianceAttackingArmadas();

    /// <summary>Only the server knows who has come to armadas at other stars.</summary>
    void FillWithQuickScan()
    {
        ShowKnown();
        var armadas = Armadas;
        var fleets = armadas.Where(static armada => armada.TargetLocationData == null)
            .SelectMany(static armada => armada.MemberFleetIds.Prepend(armada.Target?.FleetId ?? 0)).Where(static id => id != 0).Distinct().ToList();
        if (fleets.Count == 0)
            Fill();
        else
            Manager.QuickScanArmadaFleets(armadas, fleets, new CallbackContainer<List<ArmadaAttack>>(_ => Fill(), _ => Fill(), CallbackErrorHandling.Ignore));
    }

    /// <summary>Nobody waits for answers to see armadas of which the game has heard before. A giant elsewhere has no name until it was scanned.</summary>
    void ShowKnown()
    {
        if (Armadas is { Count: > 0 } armadas && armadas.TrueForAll(static armada => armada.Target?.Type != ArmadaTargetType.Fleet || armada.TargetUserProfile is { LocaId: not 0 }))
            Fill();
    }

    void Fill()
    {
        // An answer may come when the player looks at something else.
        if (_allianceSectionContext.SelectedTabIndex != (IsThreats ? 1 : 0))
            return;

        _allianceSectionContext.Armadas = Sort(Armadas, _groupSettings);
        if (Hub.PipManager.GetTypeManager<ArmadasPipManager>() is not { } pips)
            return;
        if (IsThreats)
            pips.ClearAllianceDefendingArmadasNewFlagIds();
        else
            pips.ClearAllianceAttackingArmadasNewFlagIds();
    }
}
