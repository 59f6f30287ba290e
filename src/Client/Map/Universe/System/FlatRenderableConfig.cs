using System;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Flat pictures behind a scene, in layers of depth.</summary>
public class FlatRenderableConfig : SettingsAsset
{
    /// <summary>When there are none, all are squares from -1 to 1 in the plane of the map.</summary>
    [Stored] public Mesh[] Meshes = [];
    [Stored] public Material[] Materials = [];
    [Stored] public FlatRenderableLayer[] Layers = [];
}

/// <summary>"Background", "Midground" or "Foreground": by these the colours of a system are told apart.</summary>
[Serializable]
public class FlatRenderableLayer
{
    [Stored] public string Name = "";
    [Stored] public FlatRenderableItem[] Items = [];
}

[Serializable]
public class FlatRenderableItem
{
    [Stored] public FlatRenderableTransform Transform = new();
    [Stored] public int MeshIndex;
    [Stored] public int MaterialIndex;
}

[Serializable]
public class FlatRenderableTransform
{
    [Stored] public Vector3 Position;
    [Stored] public Vector3 Scale = Vector3.One;
    [Stored] public Quaternion Rotation = Quaternion.Identity;
}
