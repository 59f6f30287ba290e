using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>The shield around the station. It spreads from its middle when it comes up.</summary>
public class ProtectiveSphere : Behaviour
{
    const int Detail = 14;

    /// <summary>Seconds that the sphere takes to spread.</summary>
    const float Spreading = 1.2f;

    [Stored] MeshRenderer _renderer;
    [Stored] Color _color = new(0.35f, 0.72f, 1);
    [Stored] Vector3 _radius = new(17);

    float _share;

    protected override void OnEnabled()
    {
        _renderer.Mesh = Sphere.OfDetail(Detail);
        _share = 0;
        Show();
    }

    protected override void OnUpdate()
    {
        if (_share >= 1)
            return;

        _share += Clock.Delta / Spreading;
        Show();
    }

    void Show()
    {
        var share = Easing.At(Ease.OutCubic, _share);
        Transform.LocalScale = Vector3.Max(_radius * share, new Vector3(0.01f));
        _renderer.Values.SetColor(Material.ColorId, _color with { A = 1 + 3 * (1 - share) });
    }
}
