using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core.Systems;

/// <summary>The armadas that gather in the system on view.</summary>
public class ArmadaDataSystem : ChangingDataSystem
{
    /// <summary>What the map will show after this frame.</summary>
    readonly HashSet<IVisibleLocationData> _shown = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _updated = SameLocation.NewSet();

    /// <summary>-1 while no system is shown.</summary>
    long _activeSystem = -1;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref ArmadaEvents.SystemArmadasUpdatedEvent, UpdateShown);
        Hear(ref ArmadaEvents.SystemArmadasAddedEvent, AddOrUpdate);
        Hear(ref ArmadaEvents.SystemArmadasRemovedEvent, Remove);
    }

    public override void Update()
    {
        foreach (var armada in _updated)
            _dataUpdatedSet.Add(armada);
        _updated.Clear();
        _dataTotalSet.Apply(_removed, _added);
    }

    public override void Destroy()
    {
        base.Destroy();
        _shown.Clear();
        _added.Clear();
        _removed.Clear();
        _updated.Clear();
        _activeSystem = -1;
    }

    protected override void OnViewLeft()
    {
        _activeSystem = -1;
        Remove([.. _shown.OfType<ArmadaAttack>()], skipAnimation: true);
    }

    /// <summary>The server may have told of them before the view was there.</summary>
    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth != NodeDepth.SolarSystem)
            return;

        _activeSystem = address.System;
        AddOrUpdate(ArmadaManager.Instance.GetSystemArmadas());
    }

    void AddOrUpdate(ICollection<ArmadaAttack> armadas)
    {
        foreach (var armada in armadas)
        {
            if (armada.NodeAddress?.System != _activeSystem)
                continue;

            if (!_shown.Add(armada))
                _updated.Add(armada);
            else if (!_removed.Remove(armada))
            {
                armada.SkipAnimation = false;
                _added.Add(armada);
            }
        }
    }

    /// <summary>The last change of one that is over comes after its end.</summary>
    void UpdateShown(ICollection<ArmadaAttack> armadas)
    {
        foreach (var armada in armadas)
            if (_shown.Contains(armada))
                _updated.Add(armada);
    }

    void Remove(ICollection<ArmadaAttack> armadas, bool skipAnimation)
    {
        foreach (var armada in armadas)
        {
            if (!_shown.Remove(armada))
                continue;

            armada.SkipAnimation = skipAnimation;
            _updated.Remove(armada);
            if (!_added.Remove(armada))
                _removed.Add(armada);
        }
    }
}
