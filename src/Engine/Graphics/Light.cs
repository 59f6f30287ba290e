/*
 * Holds a light's settings and keeps a shared set of the enabled lights. A light joins the set
 * when it is enabled and leaves it when disabled, so All lists no disabled ones.
 */
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Shines along the object's forward axis, or all around it.</summary>
public sealed class Light : Behaviour
{
    private static readonly LiveSet<Light> Live = new();

    [Stored] private LightKind kind;
    [Stored] private Color color = Color.White;
    [Stored] private float intensity = 1;
    [Stored] private float range = 10;
    /// <summary>
    /// All 32 bits of -1 are set, so a light reaches every layer by default.
    /// </summary>
    [Stored] private int cullingMask = -1;

    public static IReadOnlyList<Light> All => Live.Members;

    public LightKind Kind { get => kind; set => kind = value; }

    public Color Color { get => color; set => color = value; }

    public float Intensity { get => intensity; set => intensity = value; }

    public float Range { get => range; set => range = value; }

    /// <summary>A bit for each layer that it lights.</summary>
    public int CullingMask { get => cullingMask; set => cullingMask = value; }

    protected override void OnEnabled() => Live.Add(this);

    protected override void OnDisabled() => Live.Remove(this);
}
