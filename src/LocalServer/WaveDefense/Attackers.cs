namespace Orvex.LocalServer.WaveDefense;

/// <summary>A group of equal hostiles within a wave.</summary>
/// <param name="Name">Of a hostile, among the texts of the map.</param>
/// <param name="Amount">For each player who defends.</param>
/// <param name="Harm">What each does to the place when it gets through, as long as one player defends it.</param>
internal sealed record Attackers(long Name, long Hull, int Amount, int Level, int Harm);
