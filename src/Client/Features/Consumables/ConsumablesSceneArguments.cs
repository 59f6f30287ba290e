namespace Vantro.Orvex.Consumables;

/// <summary>Says where the screen of boosts opens.</summary>
public sealed class ConsumablesSceneArguments(ConsumableTab tab, long? entitySlotId) : SceneData
{
    public const string ConsumablesMainSceneKey = "ConsumablesMainSceneArgs";

    public ConsumableTab Tab => tab;

    /// <summary>Selected first; null for the first place.</summary>
    public long? EntitySlotId => entitySlotId;
}
