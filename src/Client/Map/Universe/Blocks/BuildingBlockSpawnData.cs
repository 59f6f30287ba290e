using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>What a scene behind which the universe shows is opened with.</summary>
public class BuildingBlockSpawnData : SceneData
{
    public Vector3 EventPosition;
    public BuildingBlockSpawnDesc[] BuildingBlocks = [];
    public int Seed;
}
