namespace Vantro.Orvex.ObjectViewer;

/// <param name="Fleet">Null for a place that is free, or kept for a fleet that still flies elsewhere.</param>
/// <param name="IsFighting">It waits in the circle, and will fight as things stand.</param>
/// <param name="IsTaken">Somebody has it, or is on the way to it.</param>
public sealed record ArmadaPlace(ArmadaAttack Armada, FleetDeployedData? Fleet, bool IsFighting, bool IsTaken = true)
{
    /// <summary>Whoever leads the armada keeps the place for this fleet. The list is made anew when that changes.</summary>
    public bool IsCertain { get; } = Fleet != null && Armada.GuaranteedSlots.TryGetValue(Fleet.UserId ?? "", out var certain) && certain == Fleet.ID;

    /// <summary>The strength, which is known only roughly of others until they have been scanned.</summary>
    public double Strength { get; } = Fleet?.GetStat(StatType.TotalStrength).CurrentValue ?? 0;

    public bool IsInReserve { get; } = ArmadaManager.Instance.IsInReserve(Fleet, Armada);

    public bool IsAside { get; } = Fleet != null && ArmadaManager.Instance.IsAside(Fleet, Armada);
}
