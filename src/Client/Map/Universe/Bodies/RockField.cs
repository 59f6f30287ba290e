using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>Tumbling rocks within a disc around the object, as one mesh. Each field has its own.</summary>
public class RockField : Behaviour
{
    /// <summary>Makes the simpler rocks serve where the largest has less than twelve pixels.</summary>
    const float Grain = 4.7f;

    /// <summary>The balls that rocks are beaten out of, from close up and from afar. Those with fewer corners are larger, so that they cover as much.</summary>
    static readonly (int Detail, float Size)[] s_balls = [(3, 1), (2, 1.05f), (1, 1.2f)];

    [Stored] int _count = 36;
    [Stored] float _radius = 1.6f;

    /// <summary>Nothing stands nearer to the middle.</summary>
    [Stored] float _hole;
    [Stored] float _thickness = 0.35f;
    [Stored] FloatRange _size = new(0.05f, 0.26f);
    [Stored] Color _color = new(0.46f, 0.42f, 0.38f);

    /// <summary>How far rocks are stretched, and whether they are crystals (1), lumps (0) or blocks (-1).</summary>
    [Stored] Vector4 _form = new(1, 1, 1, 0);

    Mesh[] _meshes = [];
    (Color Color, Vector4 Form)? _taken;

    public (Color Color, Vector4 Form) Matter => _taken ?? (_color, _form);

    /// <summary>Has these rocks be of the same matter as others; null gives them back their own.</summary>
    public void TakeAfter(RockField? other)
    {
        _taken = other == null ? null : other.Matter;
        ShowMatter();
    }

    protected override void OnStarted()
    {
        if (Shader.Find("Hidden/Universe/Rock") is not { } shader)
            return;

        var place = Transform.Position;
        _meshes = [.. s_balls.Index().Select(ball => Make(new Dice((int)(place.X * 31 + place.Z * 17)), ball.Index))];
        var renderer = SceneObject.AddComponent<DetailRenderer>();
        renderer.Meshes = _meshes;
        renderer.Grain = MathF.Min(Grain * _size.At(1) / _radius, 1);
        renderer.SharedMaterial = new Material(shader);
        ShowMatter();
    }

    void ShowMatter()
    {
        if (GetComponent<DetailRenderer>() is not { } renderer)
            return;

        renderer.Values.SetColor("_Color", Matter.Color);
        renderer.Values.SetVector("_Form", Matter.Form);
    }

    protected override void OnDestroyed() => Array.ForEach(_meshes, DestroyNow);

    Mesh Make(Dice dice, int level)
    {
        var mesh = new Mesh { Name = "rocks" };
        for (var i = 0; i < _count; i++)
        {
            var (sin, cos) = MathF.SinCos(dice.Range(0, MathF.Tau));
            var far = MathF.Sqrt(float.Lerp(_hole * _hole, _radius * _radius, dice.Value));
            // Few are large, and those keep to the middle of the disc.
            var size = _size.At(MathF.Pow(dice.Value, 3));
            // From afar those that are half as large, most of them, need no more than the next simpler ball.
            var (detail, scale) = s_balls[level > 0 && size < _size.At(1) / 2 ? Math.Min(level + 1, s_balls.Length - 1) : level];
            var middle = new Vector3(cos * far, dice.Range(-1f, 1f) * (_thickness - size), sin * far);
            AddRock(mesh, detail, middle, size * scale, dice.OnSphere() * 9, dice.Range(-0.5f, 0.5f), dice.Range(0.75f, 1.2f));
        }

        mesh.Apply(measure: false);
        mesh.Bounds = new Bounds(default, new Vector3(_radius * 2, _thickness * 2, _radius * 2) + new Vector3(_size.At(1) * 2));
        return mesh;
    }

    static void AddRock(Mesh mesh, int detail, Vector3 middle, float size, Vector3 seed, float spin, float shade)
    {
        var ball = Sphere.OfDetail(detail);
        var first = mesh.Positions.Count;
        foreach (var way in ball.Positions)
        {
            var dent = 0.75f + 0.35f * Client.Core.Perlin.Noise(way * 1.1f + seed) + 0.18f * Client.Core.Perlin.Noise(way * 2.7f + seed);
            mesh.Positions.Add(way * new Vector3(1, 0.72f, 0.85f) * (dent * size));
            mesh.Colors.Add(new Color(shade, shade, shade));
            mesh.Uv[0].Add(new Vector4(middle, spin));
        }

        foreach (var index in ball.Triangles)
            mesh.Triangles.Add(first + index);
    }
}
