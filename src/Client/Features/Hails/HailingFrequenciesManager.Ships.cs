namespace Vantro.Orvex.HailingFrequencies;

/// <summary>Each ship can carry a greeting of its own.</summary>
public partial class HailingFrequenciesManager
{
    /// <summary>Null for a fleet whose ship carries none.</summary>
    public InventoryItem? GetHailingFrequencyOf(FleetPlayerData fleet) =>
        fleet.HasShip && fleet.Ship.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Hailing_Frequency, out var id) ? GetHailingFrequency(id) : null;

    public void ApplyHailingFrequency(FleetPlayerData fleet, long cosmeticId, CallbackContainer<long> callbacks) =>
        UserProfileManager.Instance.ApplyCosmetic(cosmeticId, TargetOf(fleet), callbacks);

    /// <summary>Callers hear the slot that is free now.</summary>
    public void RemoveHailingFrequency(FleetPlayerData fleet, CallbackContainer<int> callbacks) =>
        UserProfileManager.Instance.RemoveCosmetic((int)Cosmetic.CosmeticSlot.Hailing_Frequency, TargetOf(fleet), callbacks);

    /// <summary>What is out is known by its fleet.</summary>
    static long TargetOf(FleetPlayerData fleet) => fleet is { IsDeployed: true, IsSynthetic: false } ? fleet.ID : fleet.Ship?.ID ?? 0;
}
