#nullable enable
using Vantro.Engine;
using Vantro.Orvex.Stats;
using Vantro.Orvex.SubAssets;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Ships;

/// <summary>Tells the effects of a ship whose it is, and how it is now.</summary>
public class ShipFxHandle : Behaviour
{
    [Stored] ShipSubAssetSpawner _shipSubSpawner = null!;

    /// <summary>None for a ship that nobody flies, which is whole.</summary>
    public FleetPlayerData? FleetPlayerData { get; private set; }

    public void SetData(FleetPlayerData? data)
    {
        Unbind();
        FleetPlayerData = data is { HasShip: true } ? data : null;
        if (FleetPlayerData != null)
            FleetPlayerData.OnStateChangedEvent += RebuildSubAssets;
        RebuildSubAssets();
    }

    protected override void OnDestroyed() => Unbind();

    void Unbind()
    {
        if (FleetPlayerData != null)
            FleetPlayerData.OnStateChangedEvent -= RebuildSubAssets;
    }

    void RebuildSubAssets() => _shipSubSpawner.Setup(FleetPlayerData?.Ship.ID ?? 0, FleetPlayerData?.GetStat(StatType.CurrentHullHP).NormalizedValue ?? 1);
}
