using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Marks what must stay in view when its object is framed: points on its silhouette, in its own space.</summary>
public class FramerFocus : Behaviour
{
    [Stored] List<Vector3> _pointCloud = new();

    public List<Vector3> PointCloud => _pointCloud;
}
