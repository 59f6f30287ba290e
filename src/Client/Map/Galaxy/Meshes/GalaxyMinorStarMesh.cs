/*
 * Collects stars as pairs of a point and a colour, then turns them into one square per star in a
 * single mesh. The base class keeps the points and this class the colours, matched by index, so
 * stars have to come in through AddStar.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The stars that are only points from far, all in one mesh.</summary>
public class GalaxyMinorStarMesh : GalaxyAbstractMesh
{
    /// <summary>Half of a star's width.</summary>
    [Stored] float _size = 0.45f;

    readonly List<Color> _colors = new();

    public void AddStar(Vector2 pos, Color color)
    {
        AddPoint(pos);
        _colors.Add(color);
    }

    public override bool PopulateMesh()
    {
        if (Initialised || Points == null)
            return false;

        // The points stay after this, since the caller still needs them for GetBounds.
        Mesh.Clear();
        for (var i = 0; i < Points.Count; i++)
        {
            var star = Points[i];
            _color = _colors[i];
            (_vecArr[0], _vecArr[1]) = (star + new Vector2(_size, _size), star + new Vector2(_size, -_size));
            (_vecArr[2], _vecArr[3]) = (star + new Vector2(-_size, -_size), star + new Vector2(-_size, _size));
            SetVbo(Mesh, _vecArr, 1, isRound: true);
        }

        _colors.Clear();
        Finish();
        return true;
    }
}
