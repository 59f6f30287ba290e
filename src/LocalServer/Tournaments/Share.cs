using System;

namespace Orvex.LocalServer.Tournaments;

/// <summary>What somebody has gathered in a round for one server and one alliance.</summary>
/// <param name="Alliance">0 for whoever had none.</param>
/// <param name="Reached">When the last points came.</param>
internal sealed record Share(string Player, int Home, long Alliance, double Points, DateTime Reached);
