namespace Vantro.OrvexServer.Models;

/// <summary>How far the player has come with a blueprint.</summary>
public static class BlueprintSpecExtensions
{
    public static bool IsComplete(this InventoryItem item) => item.BlueprintSpec == null || item.Count >= item.BlueprintSpec.PartsNeeded;

    public static InventoryItem.BlueprintState GetBlueprintState(this InventoryItem item)
    {
        if (item?.BlueprintSpec is not { } blueprint || item.Count <= 0)
            return InventoryItem.BlueprintState.Locked;
        if (!item.IsComplete())
            return blueprint.IsConsumable ? InventoryItem.BlueprintState.IncompleteSchematics : InventoryItem.BlueprintState.IncompleteBlueprints;
        return blueprint.IsConsumable ? InventoryItem.BlueprintState.UnlockedSchematics : InventoryItem.BlueprintState.UnlockedBlueprints;
    }
}
