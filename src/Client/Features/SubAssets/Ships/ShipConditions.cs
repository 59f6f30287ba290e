namespace ShipConditions;

/// <summary>For pieces that a ship has by what is left of it, from 0 to 1, such as smoke.</summary>
public abstract class HealthCondition : SpawnCondition
{
    protected const double Light = 0.66;
    protected const double Heavy = 0.33;

    protected double Health { get; private set; } = 1;
    protected double Shields { get; private set; } = 1;

    public void OnUpdate(double newHealth, double newShields) => (Health, Shields) = (newHealth, newShields);
}

public sealed class DamageLight : HealthCondition
{
    protected override bool IsTrue => Health <= Light;
}

public sealed class NotDamageLight : HealthCondition
{
    protected override bool IsTrue => !(Health <= Light);
}

public sealed class DamageHeavy : HealthCondition
{
    protected override bool IsTrue => Health <= Heavy;
}

public sealed class NotDamageHeavy : HealthCondition
{
    protected override bool IsTrue => !(Health <= Heavy);
}

public sealed class ShieldDestroyed : HealthCondition
{
    protected override bool IsTrue => Shields <= 0;
}

/// <summary>Asks for what the ship does, or where it is shown.</summary>
public abstract class FleetCondition : SpawnCondition
{
    /// <summary>The ship's own. Null for one that nobody tells anything about.</summary>
    public ShipFxHandle? ShipFxHandle { get; set; }
}

/// <summary>The ship does one of these things.</summary>
public abstract class ActivityCondition(ShipActivity activities) : FleetCondition
{
    protected override bool IsTrue => ShipFxHandle != null && (ShipFxHandle.Activity & activities) != 0;
}

public sealed class Moving() : ActivityCondition(ShipActivity.Moving);

public sealed class Warping() : ActivityCondition(ShipActivity.Warping);

public sealed class IsInstantWarping() : ActivityCondition(ShipActivity.InstantWarping);

public sealed class IsMining() : ActivityCondition(ShipActivity.Mining);

public sealed class IsCloaking() : ActivityCondition(ShipActivity.Cloaking);

public sealed class Defeated() : ActivityCondition(ShipActivity.Defeated);

public sealed class ChallengeDefeated() : ActivityCondition(ShipActivity.Defeated);

/// <summary>Hidden ships show no smoke, whatever they do.</summary>
public sealed class NotCloaking : FleetCondition
{
    protected override bool IsTrue => ShipFxHandle == null || (ShipFxHandle.Activity & (ShipActivity.Cloaked | ShipActivity.Cloaking)) == 0;
}

/// <summary>Somebody flies it, and could go on.</summary>
public sealed class NotDefeated : FleetCondition
{
    protected override bool IsTrue => ShipFxHandle is { FleetPlayerData: not null } && !ShipFxHandle.Activity.HasFlag(ShipActivity.Defeated);
}

/// <summary>Never comes by itself: whoever wants the group has to make it.</summary>
public abstract class NeverCondition : SpawnCondition
{
    protected override bool IsTrue => false;
}

public sealed class Hologram : NeverCondition;

public sealed class UnderConstruction : NeverCondition;

/// <summary>Something happens to the ship.</summary>
public interface IShipSpawnTriggerable : ISpawnCondition
{
    void Trigger();
}

/// <summary>What has happened stays, until another ship takes the place of this one.</summary>
public abstract class GenericTriggeredEvent : SpawnCondition, IShipSpawnTriggerable
{
    bool _wasTriggered;

    protected override bool IsTrue => _wasTriggered;

    public void Trigger() => _wasTriggered = true;

    public void Reset() => _wasTriggered = false;
}

/// <summary>True once for each time that it happened.</summary>
public abstract class GenericTriggeredOneShotEvent : IShipSpawnTriggerable
{
    bool _wasTriggered;

    public void Trigger() => _wasTriggered = true;

    public virtual bool Evaluate()
    {
        var wasTriggered = _wasTriggered;
        _wasTriggered = false;
        return wasTriggered;
    }

    public virtual bool LastEval() => false;
}

/// <summary>Happens to every ship that can be seen.</summary>
public abstract class GenericAlwaysTriggeredOneShotEvent : GenericTriggeredOneShotEvent;

public sealed class ShipLevelUp : GenericTriggeredOneShotEvent;

public sealed class ShipTierUp : GenericTriggeredOneShotEvent;

/// <summary>The work on its next tier has begun.</summary>
public sealed class ShipTierUpInProgress : GenericTriggeredOneShotEvent;

public sealed class ShipComponentUpgrade : GenericTriggeredOneShotEvent;

/// <summary>Holds from when all its parts are ready for the next tier until somebody resets it.</summary>
public sealed class ShipTierUpReady : GenericTriggeredEvent;

/// <summary>A new ship is shown: its lights come on.</summary>
public sealed class ShipRevealLights : GenericAlwaysTriggeredOneShotEvent;

/// <summary>A new ship is shown: its engines start.</summary>
public sealed class ShipRevealEngines : GenericAlwaysTriggeredOneShotEvent;

/// <summary>Takes a group away when a cloak is about to be tried on.</summary>
public sealed class NotInCloakingPreview : GenericAlwaysTriggeredOneShotEvent
{
    public override bool Evaluate() => !base.Evaluate();

    public override bool LastEval() => true;
}

/// <summary>The ship was lost a moment ago.</summary>
public sealed class DelayedDead : GenericTriggeredEvent;

public sealed class BattleReportLevelup : GenericTriggeredEvent;

public sealed class BattleReportDefeated : GenericTriggeredEvent;

public sealed class BattleReportDamaged : GenericTriggeredEvent;

public sealed class MinigameMissedShot : GenericTriggeredEvent;

public sealed class MinigameShipDefeated : GenericTriggeredEvent;

public sealed class MinigameFirstTargetDestroyed : GenericTriggeredEvent;

public sealed class MinigameSecondTargetDestroyed : GenericTriggeredEvent;

public sealed class MinigameThirdTargetDestroyed : GenericTriggeredEvent;

public sealed class MinigameFourthTargetDestroyed : GenericTriggeredEvent;
