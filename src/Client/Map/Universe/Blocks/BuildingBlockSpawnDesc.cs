using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>One piece of the universe that a scene shall show.</summary>
public record BuildingBlockSpawnDesc(BuildingBlockSpawnType Type, int AssetId, KeyValuePair<string, object>[] Parameters, Vector3 Origin);
