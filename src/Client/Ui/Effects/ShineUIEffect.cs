using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// A band of light on its graphic, which an animator moves across. The graphic's own colour is the light's. What the material has to know travels with
/// the vertices, so that all graphics share one.
/// </summary>
public class ShineUIEffect : Behaviour, IMeshEffect
{
    /// <summary>Where the band is on its way across the graphic.</summary>
    [Stored] float m_Location;
    [Stored] float m_Width = 0.25f;
    [Stored] float m_Softness = 1;
    [Stored] float m_Brightness = 1;

    /// <summary>Degrees. At 0 it runs upwards.</summary>
    [Stored] float m_Rotation;

    /// <summary>How much its middle turns white.</summary>
    [Stored] float m_Highlight = 1;
    [Stored] Material m_EffectMaterial;

    public float location { get => m_Location; set => Set(ref m_Location, Math.Clamp(value, 0, 1)); }

    public float width { get => m_Width; set => Set(ref m_Width, Math.Clamp(value, 0, 1)); }

    public float softness { get => m_Softness; set => Set(ref m_Softness, Math.Clamp(value, 0.01f, 1)); }

    public float brightness { get => m_Brightness; set => Set(ref m_Brightness, Math.Clamp(value, 0, 1)); }

    /// <summary>Another name of <see cref="brightness"/>.</summary>
    public float alpha { get => brightness; set => brightness = value; }

    public float rotation { get => m_Rotation; set => Set(ref m_Rotation, value); }

    public float highlight { get => m_Highlight; set => Set(ref m_Highlight, Math.Clamp(value, 0, 1)); }

    public Material effectMaterial => m_EffectMaterial;

    public Graphic? graphic { get; private set; }

    /// <summary>Four numbers from 0 to 1 in one, of 64 steps each.</summary>
    public static float _PackToFloat(float x, float y, float z, float w) =>
        MathF.Floor(x * 63) + MathF.Floor(y * 63) * 64 + MathF.Floor(z * 63) * 4096 + MathF.Floor(w * 63) * 262144;

    /// <summary>Two numbers from 0 to 1 in one, of 4096 steps each.</summary>
    public static float _PackToFloat(float x, float y) => MathF.Floor(x * 4095) + MathF.Floor(y * 4095) * 4096;

    public void ModifyMesh(UiMesh mesh)
    {
        var area = UiTransform!.Rect;
        if (area.Width <= 0 || area.Height <= 0)
            return;

        var angle = float.DegreesToRadians(m_Rotation);
        var across = Vector2.Normalize(new Vector2(MathF.Cos(angle) * area.Height / area.Width, MathF.Sin(angle)));
        var band = _PackToFloat(m_Location, m_Highlight);
        foreach (ref var vertex in mesh.Vertices)
        {
            var place = (new Vector2(vertex.Position.X, vertex.Position.Y) - area.Min) / area.Size - new Vector2(0.5f);
            var along = Math.Clamp(0.5f + across.Y * place.X + across.X * place.Y, 0, 1);
            // The shape goes on to cut it.
            vertex.Uv3 = vertex.Uv1;
            vertex.Uv1 = new Vector4(_PackToFloat(along, m_Softness, m_Width, m_Brightness), band, along, 0);
        }
    }

    protected override void OnCreated() => graphic = GetComponent<Graphic>();

    protected override void OnEnabled()
    {
        if (graphic != null)
            graphic.Material = m_EffectMaterial;
    }

    protected override void OnDisabled()
    {
        if (graphic != null)
            graphic.Material = null;
    }

    /// <summary>The animation writes the fields themselves.</summary>
    protected override void OnAnimated() => Redraw();

    void Set(ref float field, float value)
    {
        if (field == value)
            return;

        field = value;
        Redraw();
    }

    void Redraw()
    {
        if (graphic != null)
            graphic.MarkDirty();
    }
}
