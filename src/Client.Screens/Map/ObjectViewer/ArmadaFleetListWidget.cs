using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A line for each fleet of an armada, and for each place that is still free.</summary>
public class ArmadaFleetListWidget : Widget<ArmadaAttack>
{
    [Stored] BaseListContainer _armadaScroller;

    readonly List<ArmadaPlace> _armadaDisplayList = [];

    protected override void OnDidBindContext() => Hear(m_context.DirtyFlagsObservable, OnFleetsChanged, ArmadaAttack.DirtyFlagConsts.ELIGIBLE_FLEETS);

    protected override void OnAboutToReleaseContext()
    {
        _armadaDisplayList.Clear();
        _armadaScroller.ClearContents();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var places = UpdateArmadaListContainers(m_context);
        if (places.SequenceEqual(_armadaDisplayList))
            return;

        _armadaDisplayList.Clear();
        _armadaDisplayList.AddRange(places);
        _armadaScroller.ClearAndGenerateContents(DataProvider, _armadaDisplayList);
    }

    /// <summary>Lists those who will fight, then whoever waits for a place, is on the way or busy beside the circle with the strongest first, and last the free places. Of fleets at other stars only their number is known.</summary>
    public static List<ArmadaPlace> UpdateArmadaListContainers(ArmadaAttack armada)
    {
        var fighting = armada.CurrentEligibleFleets;
        var others = armada.MemberFleets.Where(fleet => !fighting.Contains(fleet)).Select(fleet => new ArmadaPlace(armada, fleet, false))
            .OrderByDescending(static place => place.IsInReserve).ThenByDescending(static place => place.Strength).ToList();
        var elsewhere = int.Max(0, armada.MemberFleetIds.Count - armada.MemberFleets.Count);
        // Nobody is invited to an attack on their own station.
        var free = ArmadaDataContainer.IsThreat(armada.RelationType) ? 0 : int.Max(0, armada.FleetCapacity - fighting.Count - others.Count(static place => !place.IsInReserve && !place.IsAside) - elsewhere);
        return
        [
            .. fighting.Select(fleet => new ArmadaPlace(armada, fleet, true)),
            .. others,
            .. Enumerable.Repeat(new ArmadaPlace(armada, null, false), elsewhere),
            .. Enumerable.Repeat(new ArmadaPlace(armada, null, false, false), free)
        ];
    }

    void OnFleetsChanged(int flags) => RefreshAppearance();
}
