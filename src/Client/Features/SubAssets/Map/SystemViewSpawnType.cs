namespace Vantro.Orvex.SubAssets;

/// <summary>An effect on the ships of a system's map, which comes with the ship and stays.</summary>
public class SystemViewSpawnType : ScriptableISpawnCondition
{
    /// <summary>What one ship's takes of the budget that the device has for it.</summary>
    [Stored] public int Cost = 1;
}
