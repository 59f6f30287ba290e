using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Lanes of one look, all in one mesh.</summary>
public class GalaxyPathMesh : GalaxyAbstractMesh
{
    /// <summary>Half of a lane's width.</summary>
    [Stored] float _thikness = 0.45f;

    public void AddPath(Vector2 pos1, Vector2 pos2)
    {
        AddPoint(pos1);
        AddPoint(pos2);
    }

    public override bool PopulateMesh()
    {
        if (Initialised || Points is not { Count: >= 2 })
            return false;

        FillStrips(_thikness);
        return true;
    }
}
