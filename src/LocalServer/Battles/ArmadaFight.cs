using System.Collections.Generic;

namespace Orvex.LocalServer.Battles;

/// <summary>An armada while it fights: who called it, and where several attack at once, who of them wins.</summary>
/// <param name="Leader">Who called it.</param>
/// <param name="Won">Where several armadas attack at once, who of their leaders wins. Empty for one alone.</param>
/// <param name="Lost">Likewise, whose armadas lose.</param>
/// <param name="Targets">How many they would have to destroy, or 0.</param>
internal sealed record ArmadaFight(string Leader, IReadOnlyList<string> Won, IReadOnlyList<string> Lost, int Targets)
{
    public bool HasAll => Targets > 0 && Won.Count == Targets;
}
