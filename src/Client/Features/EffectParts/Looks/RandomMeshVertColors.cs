using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Paints a mesh in one of several colours.</summary>
public class RandomMeshVertColors : Behaviour
{
    [Stored] Color[] _colorList = [];

    /// <summary>The colour's own alpha takes the place of the mesh's.</summary>
    [Stored] bool _overrideAlpha;

    Mesh? _painted;

    protected override void OnStarted()
    {
        if (_colorList.Length == 0 || GetComponent<MeshRenderer>() is not { Mesh: { } mesh } renderer || mesh.Colors.Count == 0)
            return;

        // The mesh itself may be shown elsewhere, too.
        _painted = new Mesh { Name = mesh.Name + " painted" };
        _painted.Append(mesh, Matrix4x4.Identity);
        _painted.Parts.AddRange(mesh.Parts[1..]);
        var color = _colorList[SharedDice.Range(0, _colorList.Length)];
        for (var i = 0; i < _painted.Colors.Count; i++)
            _painted.Colors[i] = _overrideAlpha ? color : color.WithAlpha(_painted.Colors[i].A);
        _painted.Apply();
        renderer.Mesh = _painted;
    }

    protected override void OnDestroyed() => Destroy(_painted);
}
