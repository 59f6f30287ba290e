using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A point of the map, or a free place in a system.</summary>
/// <param name="Poi">0 for a free place.</param>
/// <param name="Place">In the coordinates of the view.</param>
/// <param name="View">The node that the player saw.</param>
public readonly record struct MapChoice(long Poi, Vector3 Place, long View);
