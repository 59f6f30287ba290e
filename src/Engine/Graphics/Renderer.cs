using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Something that cameras see: a mesh, a material for each of its parts, and a placement.</summary>
public abstract class Renderer : Behaviour
{
    private static readonly LiveSet<Renderer> Live = new();

    [Stored(Optional = true)] private Material?[] materials = [];
    [Stored] private int sortingOrder;
    private bool ownsMaterials;
    private ShaderValues? values;

    /// <summary>All that could be seen now.</summary>
    public static IReadOnlyList<Renderer> All => Live.Members;

    /// <summary>The materials as they are shared with other renderers.</summary>
    public Material?[] SharedMaterials
    {
        get => materials;
        set => (materials, ownsMaterials) = (value, false);
    }

    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set => SharedMaterials = [value];
    }

    /// <summary>The renderer's own copies, made at the first call.</summary>
    public Material?[] Materials
    {
        get
        {
            if (!ownsMaterials)
            {
                ownsMaterials = true;
                materials = System.Array.ConvertAll(materials, static m => m == null ? null : new Material(m!));
            }

            return materials;
        }

        set => (materials, ownsMaterials) = (value, true);
    }

    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = [value];
    }

    /// <summary>Values that win over those of the materials, without a copy of these.</summary>
    public ShaderValues Values => values ??= new();

    public bool HasValues => values is not null;

    /// <summary>Among transparent things at one distance the higher one is drawn later.</summary>
    public int SortingOrder { get => sortingOrder; set => sortingOrder = value; }

    /// <summary>Hidden by its level of detail for the camera that is drawn now.</summary>
    public bool IsOutOfDetail { get; internal set; }

    /// <summary>Where the mesh stands; world space itself for geometry that is made in it.</summary>
    public virtual Matrix4x4 Placement => Transform.LocalToWorld;

    /// <summary>The box in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>What to draw for this camera, or nothing. Asked each frame.</summary>
    public abstract Mesh? MeshFor(Camera camera);

    protected override void OnEnabled() => Live.Add(this);

    protected override void OnDisabled() => Live.Remove(this);
}
