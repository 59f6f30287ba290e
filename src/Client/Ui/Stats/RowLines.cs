namespace Vantro.Client.UI;

/// <summary>Thin lines from edge to edge, between the rows of a table.</summary>
public class RowLines : Graphic
{
    const float Width = 1.5f;

    float[] _heights = [];

    /// <param name="heights">Units below the upper edge.</param>
    public void Place(float[] heights)
    {
        _heights = heights;
        MarkDirty();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var area = UiTransform!.Rect;
        foreach (var height in _heights)
            mesh.AddQuad(new Rect(new(area.Min.X, area.Max.Y - height - Width / 2), new(area.Width, Width)), default, Color);
    }
}
