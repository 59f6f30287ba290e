using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Several lines along the same way.</summary>
public class LineRenderGroup : Behaviour
{
    [Stored] LineRenderer[] _lineRenderers = [];

    public void SetPositions(Vector3 start, Vector3 end)
    {
        foreach (var line in _lineRenderers)
        {
            if (line == null)
                continue;
            line.SetPoint(0, start);
            line.SetPoint(1, end);
        }
    }
}
