using System;
using System.Numerics;

namespace Vantro.Orvex.Officers;

/// <summary>Gives a painted stage its depth: the layers move against the mouse, each further than the one behind it.</summary>
public class StageDepth : Behaviour
{
    /// <summary>Share of the way that is left after a second.</summary>
    const float Inertia = 0.02f;

    const float Unseen = 0.1f;

    /// <summary>The layers go from far to near.</summary>
    [Stored] RectTransform[] _layers = [];

    /// <summary>Units by which the nearest one moves to each side.</summary>
    [Stored] float _reach = 20;

    Vector2[] _home = [];
    Vector2 _way;

    protected override void OnCreated() => _home = Array.ConvertAll(_layers, static layer => layer.AnchoredPosition);

    protected override void OnUpdate()
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        var aim = Mouse.IsPresent ? Vector2.Clamp(Vector2.One - Mouse.Position / size * 2, -Vector2.One, Vector2.One) * new Vector2(_reach, _reach / 3) : Vector2.Zero;
        if (Vector2.Distance(aim, _way) < Unseen)
            return;

        _way = Vector2.Lerp(aim, _way, MathF.Pow(Inertia, Clock.UnscaledDelta));
        for (var i = 0; i < _layers.Length; i++)
            _layers[i].AnchoredPosition = _home[i] + _way * (i + 1) / _layers.Length;
    }
}
