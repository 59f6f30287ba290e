using System;
using System.Collections;
using System.Runtime.CompilerServices;

/// <summary>
/// Gives its mesh triangles that share no corners. Their colours tell a shader where in the triangle it is, and alpha how far to the front that lies.
/// One mesh is converted in a frame.
/// </summary>
public class BarycentricCoords : Behaviour
{
    static readonly Color[] Palette = [new(1, 0, 0), new(0, 0, 1), new(0, 1, 0)];
    static readonly ConditionalWeakTable<Mesh, Mesh> Converted = new();
    static int lastRunFrame = -1;

    /// <summary>Each corner looks where the first of its triangle does.</summary>
    [Stored] bool _flatNormals = true;

    protected override void OnStarted() => StartRoutine(Convert());

    IEnumerator Convert()
    {
        // A hull has no mesh before a worker has built it.
        Mesh? source;
        while ((source = Source()) == null)
            yield return null;

        if (!Converted.TryGetValue(source, out var mesh))
        {
            while (lastRunFrame == Clock.Frame)
                yield return null;
            lastRunFrame = Clock.Frame;
            Converted.AddOrUpdate(source, mesh = Make(source));
        }

        if (GetComponent<DetailRenderer>() is { } detail)
            detail.Meshes = [mesh];
        else if (GetComponent<MeshRenderer>() is { } renderer)
            renderer.Mesh = mesh;
    }

    /// <summary>Lines need no small parts.</summary>
    Mesh? Source() => GetComponent<DetailRenderer>() is { } detail ? detail.Meshes.Length == 0 ? null : detail.Meshes[Math.Min(1, detail.Meshes.Length - 1)]
        : GetComponent<MeshRenderer>()?.Mesh;

    Mesh Make(Mesh source)
    {
        var mesh = new Mesh { Name = source.Name + " in triangles" };
        var (triangles, deep) = (source.Triangles, Math.Max(source.Bounds.Size.Z / 2, float.Epsilon));
        for (var i = 0; i < triangles.Count; i++)
        {
            var (corner, first) = (triangles[i], triangles[i / 3 * 3]);
            mesh.Triangles.Add(i);
            mesh.Positions.Add(source.Positions[corner]);
            mesh.Colors.Add(Palette[i % 3] with { A = source.Positions[first].Z / deep });
            if (source.Normals.Count > 0)
                mesh.Normals.Add(source.Normals[_flatNormals ? first : corner]);
            if (source.Uv[0].Count > 0)
                mesh.Uv[0].Add(source.Uv[0][corner]);
        }

        mesh.Apply();
        return mesh;
    }
}
