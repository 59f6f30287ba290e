using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>
/// The part of a shield around a hit. A wave of light runs over it and fades. It stands where the shot hit and looks at the ship's middle. All of them
/// are drawn together.
/// </summary>
public class ShieldFlash : MadeRenderer
{
    const int Rings = 6;
    const int Sectors = 14;

    [Stored] float _lifetime = 0.6f;

    /// <summary>How round the shield is.</summary>
    [Stored] float _radius = 8;

    /// <summary>How far from the hit it lights up, in degrees.</summary>
    [Stored] float _reach = 50;
    [Stored] float _cellSize = 1.6f;
    [Stored] Color _color = Color.White;

    double _start;

    public override Matrix4x4 Space => Transform.LocalToWorld;
    public override Bounds Bounds => new Bounds(new Vector3(0, 0, _radius), new Vector3(_radius * 2)).Transformed(Space);

    public override void AddTo(Mesh mesh, Camera camera)
    {
        var life = (float)(Clock.Time - _start) / _lifetime;
        if (life >= 1)
            return;

        var (space, first) = (Space, mesh.Positions.Count);
        for (var ring = 0; ring <= Rings; ring++)
        {
            var share = ring / (float)Rings;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(_reach) * share);
            var color = _color * Strength(share, life);
            for (var sector = 0; sector <= Sectors; sector++)
            {
                var (across, up) = MathF.SinCos(MathF.Tau * sector / Sectors);
                mesh.Positions.Add(Vector3.Transform(new Vector3(across * sin, up * sin, 1 - cos) * _radius, space));
                mesh.Uv[0].Add(new Vector4(across * share, up * share, 0, 0) * (float.DegreesToRadians(_reach) * _radius / _cellSize));
                mesh.Colors.Add(color);
                if (ring == 0 || sector == 0)
                    continue;
                var last = first + ring * (Sectors + 1) + sector;
                mesh.Triangles.AddRange([last - Sectors - 2, last - Sectors - 1, last, last - Sectors - 2, last, last - 1]);
            }
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _start = Clock.Time;
    }

    /// <summary>A glow around the hit, and a wave that leaves it.</summary>
    static float Strength(float share, float life)
    {
        var wave = MathF.Exp(-MathF.Pow((share - life * 1.15f) * 5, 2));
        var glow = MathF.Exp(-share * share * 6) * (1 - life);
        return (wave + glow) * MathF.Sqrt(1 - life) * Math.Clamp((1 - share) * 4, 0, 1);
    }
}
