namespace Vantro.Orvex.Navigation;

/// <summary>One thing that a fleet does in a battle, looked at again at a pace of its own.</summary>
public abstract class CombatState(string queueName, double updateInterval, StateMachineManager manager) : AbstractUpdatingState(queueName, updateInterval, 1, manager)
{
    public const string MovementQueue = "FLEET_ENTITY_COMBAT";
    public const string WeaponsQueue = "COMBAT_WEAPONS";
    public const double MovementInterval = 0.05;
    public const double WeaponsInterval = 0.1;

    double _lastStateChange;

    /// <summary>Milliseconds of the time that the game shows.</summary>
    protected double SinceChange => (Clock.Time - _lastStateChange) * 1000;

    protected void MarkChange() => _lastStateChange = Clock.Time;

    /// <summary>A delay between two limits, or the first when the second isn't above it.</summary>
    protected static double Between(double least, double most) => most > least ? least + SharedDice.Value * (most - least) : least;
}
