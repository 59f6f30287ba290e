namespace Orvex.LocalServer.ForbiddenTechs;

/// <summary>A forbidden tech as one player has it.</summary>
/// <param name="Level">0 as long as pieces are missing.</param>
/// <param name="Shards">All that were ever found. Nothing uses them up.</param>
/// <param name="Failures">Since its last step. Each makes the next try likelier to succeed.</param>
internal sealed record FoundTech(long Id, int Level, int Tier, long Shards, int Failures);
