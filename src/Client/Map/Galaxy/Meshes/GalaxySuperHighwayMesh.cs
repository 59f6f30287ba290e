using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Long lanes as ribbons of even sections, all in one mesh. Their width follows the zoom without a new mesh.</summary>
public class GalaxySuperHighwayMesh : Behaviour
{
    /// <summary>How far from its stars a lane is seen well, and how much of it between them: it crosses much that it has nothing to do with.</summary>
    const float Reach = 150, Between = 0.14f;

    readonly Mesh _mesh = new() { Name = "SuperHighways(Generated)" };
    readonly List<(int Sections, float Length)> _paths = new();

    protected override void OnDestroyed() => DestroyNow(_mesh);

    public void AddConnectionMesh(GalaxyNodeConnection connection, SuperHighwaySettings settings, ZoomLevels zoomLevel)
    {
        var (from, to) = (connection.SourceNode.GalaxyPosition, connection.DestinationNode.GalaxyPosition);
        // Without a way there is no ribbon.
        if (from == to)
            return;

        var look = settings.GetSettingsForZoomLevel(zoomLevel);
        _paths.Add(GenerateVerticesWithTriangles(from, to, look.PathWidth, settings.MaxSegmentSize, look.UvScale, _mesh));
        GetComponent<MeshRenderer>()!.SharedMaterials = connection.Unlocked ? settings.OpenMaterials : settings.LockedMaterials;
    }

    /// <summary>Shows what was added.</summary>
    public void FillMesh()
    {
        _mesh.MakeNormals();
        _mesh.Apply();
        GetComponent<MeshRenderer>()!.Mesh = _mesh;
    }

    public void UpdateZoomSettings(SuperHighwaySettings.ZoomLevelSettings settings)
    {
        var (positions, uv, i) = (_mesh.Positions, _mesh.Uv[0], 0);
        foreach (var (sections, length) in _paths)
        {
            for (var row = 0; row <= sections; row++, i += 2)
            {
                var middle = (positions[i] + positions[i + 1]) / 2;
                var across = Vector3.Normalize(positions[i + 1] - positions[i]) * (settings.PathWidth / 2);
                (positions[i], positions[i + 1]) = (middle - across, middle + across);
                var along = length * row / settings.UvScale;
                (uv[i], uv[i + 1]) = (uv[i] with { X = along }, uv[i + 1] with { X = along });
            }
        }

        _mesh.Apply();
    }

    /// <summary>Adds a ribbon that sets off brightly from both ends.</summary>
    /// <returns>How many sections it has, and how long each is.</returns>
    public static (int Sections, float Length) GenerateVerticesWithTriangles(Vector3 from, Vector3 to, float width, float maxSectionLength, float uvScale, Mesh helper)
    {
        var way = to - from;
        var length = way.Length();
        var along = way / length;
        var across = new Vector3(along.Z, 0, -along.X) * (width / 2);
        var sections = Math.Max(1, (int)MathF.Ceiling(length / maxSectionLength));
        var sectionLength = length / sections;
        for (var row = 0; row <= sections; row++)
        {
            var middle = from + along * (sectionLength * row);
            var s = sectionLength * row / uvScale;
            var left = Math.Min(row, sections - row) * sectionLength;
            var color = new Color(1, 1, 1, left == 0 ? 0 : float.Lerp(1, Between, MathF.Min(left / Reach, 1)));
            helper.Positions.AddRange([middle + across, middle - across]);
            helper.Colors.AddRange([color, color]);
            helper.Uv[0].AddRange([new Vector4(s, 0, 0, 0), new Vector4(s, 1, 0, 0)]);
            var next = helper.Positions.Count;
            if (row > 0)
                helper.Triangles.AddRange([next - 4, next - 3, next - 2, next - 3, next - 1, next - 2]);
        }

        return (sections, sectionLength);
    }
}
