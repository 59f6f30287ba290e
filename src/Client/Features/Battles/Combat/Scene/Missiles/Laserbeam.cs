using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>A beam between two points: 0 is its front, 1 its tail.</summary>
public class Laserbeam : Behaviour
{
    [Stored] LineRenderer[] _lines = [];

    /// <summary>What goes with either end.</summary>
    [Stored] Transform _frontOfLaserGroup;
    [Stored] Transform _tailOfLaserGroup;

    public void SetPosition(int index, Vector3 position)
    {
        foreach (var line in _lines)
        {
            while (line.PointCount < 2)
                line.SetPoint(line.PointCount, position);
            line.SetPoint(index, position);
        }

        var group = index == 0 ? _frontOfLaserGroup : index == 1 ? _tailOfLaserGroup : null;
        if (group != null)
            group.Position = position;
    }
}
