using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Ui;

/// <summary>
/// A corner of what the user interface draws. In a mesh its place counts in the element's own units around its pivot, in the
/// draw list in pixels of the screen from its lower left corner. What the texture coordinates mean to the standard shader
/// stands in the README of this folder.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector3 Position;

    /// <summary>The colour, not multiplied by its alpha.</summary>
    public Color32 Color;

    public Vector4 Uv0;

    public Vector4 Uv1;

    public Vector4 Uv2;

    public Vector4 Uv3;
}
