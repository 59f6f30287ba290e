using System.Collections.Generic;

namespace Orvex.LocalServer.Battles;

/// <summary>How a fight went.</summary>
/// <param name="Log">Each round and each shot, in the form in which reports carry it.</param>
internal sealed record BattleCourse(bool InitiatorWins, bool InitiatorFiredFirst, int Rounds, IReadOnlyList<string> Log);
