namespace Vantro.Orvex.Universe;

/// <summary>A direction in which a piece of the universe may be seen from a scene. All angles are degrees.</summary>
public class BuildingBlockSpawnPoint : Behaviour
{
    [Stored] public BuildingBlockSpawnType type;
    [Stored] public float theta;
    [Stored] public float phi;
    [Stored] public float yaw;
    [Stored] public float pitch;
    [Stored] public float roll;

    /// <summary>A second, around the piece's own axis.</summary>
    [Stored] public float constantRotationSpeed = 0.2f;
    [Stored] public float scale = 0.1f;
}
