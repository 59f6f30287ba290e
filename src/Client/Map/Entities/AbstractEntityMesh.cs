using System;

namespace Vantro.Orvex.Navigation;

/// <summary>A prepared mesh of an entity, and what it stands for. Its material is shared, so that many of them are drawn together.</summary>
[Serializable]
public class AbstractEntityMesh<EnumType> where EnumType : struct, Enum
{
    [Stored] EnumType _type;
    [Stored] SceneObject _object = null!;

    MeshRenderer? _renderer;
    Material? _material;

    public EnumType Type => _type;
    public SceneObject Object => _object;

    public MeshRenderer? Renderer
    {
        get
        {
            if (_renderer == null)
                _renderer = _object.GetComponent<MeshRenderer>();
            return _renderer;
        }
    }

    public Mesh? MeshFilter => Renderer != null ? Renderer.Mesh : null;

    public Material? Material
    {
        get
        {
            if (_material == null && Renderer != null)
                _material = Renderer.SharedMaterial;
            return _material;
        }
        set
        {
            _material = value;

            // Several meshes of an entity may share one object: another one may have dressed it since.
            if (value != null && Renderer != null && Renderer.SharedMaterial != value)
                Renderer.SharedMaterial = value;
        }
    }

    /// <summary>Forgets the material. The renderer keeps what it has.</summary>
    public void CleanMaterial() => _material = null;
}
