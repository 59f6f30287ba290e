using System.Numerics;

namespace Vantro.Client.VFX;

/// <summary>A light that runs over the hull. An animation moves it.</summary>
public class LevelupFetchAndExecute : FetchAndExecute
{
    static readonly int _offsetId = NameHash.Of("_YOffset");

    /// <summary>Halves of the hull's length: -1 is its stern, 1 its bow.</summary>
    [Stored] public Vector3 Position = new(0, 0, -2);

    protected override void UpdateBlock(DetailRenderer cover)
    {
        if (cover.Meshes is [var mesh, ..])
            cover.Values.SetVector(_offsetId, new Vector4(Position * mesh.Bounds.Size.Z / 2, 0));
    }
}
