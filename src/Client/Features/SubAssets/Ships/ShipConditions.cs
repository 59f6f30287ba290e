#nullable enable
using Vantro.Client.UI;
using Vantro.Orvex.SubAssets;

namespace ShipConditions;

/// <summary>So much of the hull is gone.</summary>
public abstract class DamageCondition(double mostHealth) : SpawnCondition
{
    /// <summary>From 0 to 1.</summary>
    public double Health { get; set; } = 1;

    protected override bool IsTrue => Health <= mostHealth;
}

public sealed class DamageLight() : DamageCondition(0.66);

public sealed class DamageHeavy() : DamageCondition(0.33);

/// <summary>Something happens to the ship.</summary>
public interface IShipSpawnTriggerable : ISpawnCondition
{
    void Trigger();
}

/// <summary>True once for each time that it happened.</summary>
public abstract class GenericTriggeredOneShotEvent : IShipSpawnTriggerable
{
    bool _wasTriggered;

    public void Trigger() => _wasTriggered = true;

    public bool Evaluate()
    {
        var wasTriggered = _wasTriggered;
        _wasTriggered = false;
        return wasTriggered;
    }

    public bool LastEval() => false;
}

public sealed class ShipLevelUp : GenericTriggeredOneShotEvent;

public sealed class ShipTierUp : GenericTriggeredOneShotEvent;

public sealed class ShipComponentUpgrade : GenericTriggeredOneShotEvent;

/// <summary>From when all its parts are ready for the next tier until somebody resets it.</summary>
public sealed class ShipTierUpReady : SpawnCondition, IShipSpawnTriggerable
{
    bool _wasTriggered;

    protected override bool IsTrue => _wasTriggered;

    public void Trigger() => _wasTriggered = true;

    public void Reset() => _wasTriggered = false;
}
