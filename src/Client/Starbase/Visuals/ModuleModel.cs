using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows a building as it is at its level.</summary>
public class ModuleModel : Behaviour
{
    /// <summary>A player knows his few houses by what stands on them, also in a small window.</summary>
    const float Grain = 1.5f;

    [Stored] GrowingHull _hull;

    /// <summary>Nobody comes near it, so that a plainer mesh will do.</summary>
    [Stored] bool _isFar;

    /// <summary>What is only planned is a figure of light.</summary>
    [Stored(Optional = true)] Material? _light;

    DetailRenderer? _renderer;

    /// <summary>Whether the model can be seen, or nobody looks.</summary>
    public bool IsShown => _renderer == null || _renderer.Meshes.Length > 0;

    /// <summary>From its middle to its edge, and from its floor to its top; null while it has no shape.</summary>
    public (float Reach, float Height)? Size => _renderer is { Meshes: [var mesh, ..] }
        ? (mesh.Parts[0].Max(corner => new Vector2(mesh.Positions[corner].X, mesh.Positions[corner].Y).Length()), mesh.Bounds.Max.Z) : null;

    /// <summary>Away from the station: without the player's ships.</summary>
    public static void ShowAlone(SceneObject module, int level)
    {
        foreach (var other in module.GetComponentsInChildren<Behaviour>(true).Where(static part => part is DrydockFleetVisuals or ShipConstructionRenderer))
            other.Enabled = false;
        module.GetComponentsInChildren<ModuleModel>(true).ForEach(model => model.Show(level));
    }

    /// <summary>What nobody has asked for a level has none.</summary>
    protected override void OnStarted() => Show(0);

    /// <param name="isNew">The player sees it rise.</param>
    public void Show(int level, bool isNew = false)
    {
        // Without a window nobody sees it.
        if (GraphicsDevice.Current == null || _renderer != null)
            return;

        var upright = new SceneObject("upright") { Layer = SceneObject.Layer };
        upright.Transform.SetParent(Transform, false);
        upright.Transform.LocalRotation = Turns.FromDegrees(new Vector3(-90, 0, 0));
        _hull.At(level).Show(upright, _isFar ? 1 : 0);
        _renderer = upright.GetComponent<DetailRenderer>()!;
        if (!_isFar)
            _renderer.Grain = Grain;
        if (_light != null)
            _renderer.SharedMaterial = _light;
        if (isNew)
            upright.AddComponent<RisingModule>();
    }
}
