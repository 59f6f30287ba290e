using System.Collections.Generic;
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A line for each place in an armada, taken or free, and below them those who have set off for it and don't count yet.</summary>
public class ArmadaFleetListWidget : Widget<ArmadaAttack>
{
    [Stored] BaseListContainer _armadaScroller = null!;

    readonly List<ArmadaPlace> _armadaDisplayList = [];

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        m_context.DirtyFlagsObservable.Subscribe(OnFleetsChanged, ArmadaAttack.DirtyFlagConsts.ELIGIBLE_FLEETS);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        m_context.DirtyFlagsObservable.Unsubscribe(OnFleetsChanged);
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

    /// <summary>Those who will fight, free places, and then the others with the strongest first.</summary>
    public static List<ArmadaPlace> UpdateArmadaListContainers(ArmadaAttack armada)
    {
        var fighting = armada.CurrentEligibleFleets;
        var others = armada.MemberFleets.Where(fleet => !fighting.Contains(fleet)).OrderByDescending(static fleet => fleet.Strength).ToList();
        return
        [
            .. fighting.Select(fleet => new ArmadaPlace(armada, fleet, true)),
            .. Enumerable.Repeat(new ArmadaPlace(armada, null, false), int.Max(0, armada.FleetCapacity - fighting.Count)),
            .. others.Select(fleet => new ArmadaPlace(armada, fleet, false))
        ];
    }

    void OnFleetsChanged(int flags) => RefreshAppearance();
}
