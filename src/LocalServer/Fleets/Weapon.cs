namespace Orvex.LocalServer.Fleets;

/// <param name="Id">That of the part.</param>
/// <param name="WarmUp">The first round in which it fires.</param>
/// <param name="CoolDown">Rounds from one salvo to the next; 1 fires in each.</param>
internal sealed record Weapon(
    long Id, double LeastDamage, double MostDamage, int Shots, double Accuracy, double Penetration, double Modulation, int WarmUp, int CoolDown, double CriticalChance, double CriticalFactor)
{
    /// <summary>The damage on average, before anything is warded off.</summary>
    public double DamagePerRound => (LeastDamage + MostDamage) / 2 * Shots / CoolDown;
}
