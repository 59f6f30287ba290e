using Vantro.Client.UI;
using Vantro.Orvex.Ships;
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

/// <summary>The ship does one of these things.</summary>
public abstract class ActivityCondition(ShipActivity activities) : SpawnCondition
{
    /// <summary>Of the ship.</summary>
    public ShipFxHandle? ShipFxHandle { get; set; }

    protected override bool IsTrue => ShipFxHandle != null && (ShipFxHandle.Activity & activities) != 0;
}

public sealed class Moving() : ActivityCondition(ShipActivity.Moving);

public sealed class Warping() : ActivityCondition(ShipActivity.Warping);

public sealed class IsInstantWarping() : ActivityCondition(ShipActivity.InstantWarping);

public sealed class IsMining() : ActivityCondition(ShipActivity.Mining);

public sealed class IsCloaking() : ActivityCondition(ShipActivity.Cloaking);

public sealed class Defeated() : ActivityCondition(ShipActivity.Defeated);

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

/// <summary>The work on its next tier has begun.</summary>
public sealed class ShipTierUpInProgress : GenericTriggeredOneShotEvent;

public sealed class ShipComponentUpgrade : GenericTriggeredOneShotEvent;

/// <summary>From when all its parts are ready for the next tier until somebody resets it.</summary>
public sealed class ShipTierUpReady : SpawnCondition, IShipSpawnTriggerable
{
    bool _wasTriggered;

    protected override bool IsTrue => _wasTriggered;

    public void Trigger() => _wasTriggered = true;

    public void Reset() => _wasTriggered = false;
}
