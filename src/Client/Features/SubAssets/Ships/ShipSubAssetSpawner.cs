using System.Collections.Generic;
using System.Linq;
using ShipConditions;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Orvex.Ships;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.SubAssets;

/// <summary>Adds to a ship what shows how it is and what it does: smoke and flames where it is damaged, a beam while it mines, a shine when it has become better.</summary>
public class ShipSubAssetSpawner : Behaviour
{
    readonly DamageCondition[] _damages = [new DamageLight(), new DamageHeavy()];
    readonly ActivityCondition[] _activities = [new Moving(), new Warping(), new IsInstantWarping(), new IsMining(), new IsCloaking(), new Defeated()];
    readonly ShipLevelUp _levelUp = new();
    readonly ShipTierUpReady _tierUpReady = new();
    readonly Dictionary<GameEvents, IShipSpawnTriggerable> _triggers;
    SubAssetSpawner? _spawner;
    long _shipId;

    public ShipSubAssetSpawner() => _triggers = new Dictionary<GameEvents, IShipSpawnTriggerable>
    {
        [GameEvents.SHIPMANAGEMENT_UPGRADE_LEVEL_UP_SHIP_SUCCESS_VFX] = _levelUp,
        [GameEvents.BATTLEREPORT_VFX_SHIP_LEVEL_UP] = _levelUp,
        [GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS_VFX] = new ShipTierUp(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS_VFX] = new ShipTierUpInProgress(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS_VFX] = new ShipComponentUpgrade(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_READY_TO_TIER_UP_VFX] = _tierUpReady
    };

    IEnumerable<GameEvents> Events => _triggers.Keys.Append(GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_CLEANUP_VFX);

    /// <summary>The ship may be told how it is before it has ever been active.</summary>
    SubAssetSpawner Spawner
    {
        get
        {
            if (_spawner != null)
                return _spawner;

            _spawner = GetComponent<SubAssetSpawner>()!;
            _spawner.VFXPoolType = VFXPool.VFXPoolType.Ship;
            foreach (var activity in _activities)
                activity.ShipFxHandle = GetComponent<ShipFxHandle>();
            foreach (var condition in _damages.Concat<ISpawnCondition>(_activities).Concat(_triggers.Values))
                _spawner.AddPossibleCondition(condition);
            return _spawner;
        }
    }

    protected override void OnEnabled()
    {
        foreach (var happened in Events)
            Hub.Events.EventMessenger.AddSpecificEventListener(happened, OnShipEvent);
    }

    protected override void OnDisabled()
    {
        foreach (var happened in Events)
            Hub.Events.EventMessenger.RemoveSpecificEventListener(happened, OnShipEvent);
    }

    /// <param name="health">From 0 to 1.</param>
    public void Setup(long shipId, double health)
    {
        if (shipId != _shipId)
            _tierUpReady.Reset();
        _shipId = shipId;
        foreach (var damage in _damages)
            damage.Health = health;
        Spawner.EvaluateAll(Spawner.ActiveState == SubAssetSpawner.States.NotInitialized);
    }

    void OnShipEvent(HashedGameEvent happened, object? data)
    {
        if (data is not long id || id != _shipId)
            return;

        if (_triggers.TryGetValue(happened.GameEvent, out var condition))
            condition.Trigger();
        else
            _tierUpReady.Reset();
        Spawner.EvaluateAll(false);
    }
}
