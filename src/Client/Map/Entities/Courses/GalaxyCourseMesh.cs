namespace Vantro.Orvex.Navigation;

/// <summary>A course's line on the map, or the trail behind a fleet.</summary>
public class GalaxyCourseMesh : GalaxyAbstractMesh
{
    static readonly int ColorHash = NameHash.Of("_Color");
    static readonly int LineColorHash = NameHash.Of("_LineColor");

    /// <summary>Half the width of the line.</summary>
    [Stored] float _width = 0.45f;

    /// <summary>Narrows to a point: the first of the two points is the trail's end, the second the fleet.</summary>
    [field: Stored] public bool Trail { get; set; }

    public void SetWidth(float value) => _width = value;

    public void SetColor(Color colour)
    {
        var material = RenderMaterial;
        if (material == null)
            return;

        material.Values.SetColor(ColorHash, colour);
        material.Values.SetColor(LineColorHash, colour);
    }

    /// <summary>Shows nothing, until it is made anew.</summary>
    public void Clear()
    {
        Initialised = false;
        if (Mesh.Positions.Count == 0)
            return;

        Mesh.Clear();
        Mesh.Apply();
    }

    public override bool PopulateMesh()
    {
        if (Initialised || Points is not { Count: >= 2 })
            return false;

        if (Trail)
            PopulateSimpleTrail();
        else
            FillStrips(_width);
        return true;
    }

    void PopulateSimpleTrail()
    {
        Mesh.Clear();
        var (end, fleet) = (GetPoint(0), GetPoint(1));
        var across = AcrossOf(end, fleet) * _width;
        (_vecArr[0], _vecArr[1], _vecArr[2], _vecArr[3]) = (fleet - across, fleet + across, end, end);
        SetVbo(Mesh, _vecArr, 1);
        Finish();
    }
}
