using System;

namespace Vantro.Client.Tools;

/// <summary>
/// Measures once a second how often the interface draws over each pixel, and paints it: the brighter a place, the more layers. A graphics card without
/// much power pays for each of them.
/// </summary>
public sealed class DebugOverdraw : Behaviour
{
    const float StatUpdateInterval = 1;
    const int Cell = 4;

    /// <summary>Layers at which a place is as bright as it gets.</summary>
    const int Brightest = 10;

    [Stored] Label _overdrawText;
    [Stored] RawImage _picture;

    readonly OverdrawMap _map = new();
    Texture? _painted;
    float _lastUpdateTime;

    public float OverdrawFactor { get; set; }

    protected override void OnEnabled() => _lastUpdateTime = StatUpdateInterval;

    protected override void OnDisabled()
    {
        _overdrawText.Text = "Overdraw";
        Destroy(_painted);
        _painted = null;
    }

    /// <summary>What was drawn last is still there.</summary>
    protected override void OnLateUpdate()
    {
        if (_lastUpdateTime < StatUpdateInterval)
        {
            _lastUpdateTime += Clock.UnscaledDelta;
            return;
        }

        _lastUpdateTime = 0;
        _map.Measure(DrawList.Current, Screen.Size, Cell);
        OverdrawFactor = _map.Factor;
        _overdrawText.Text = $"Overdraw: {OverdrawFactor:N2}";
        Paint();
    }

    public void ToggleOverdraw() => Enabled = !Enabled;

    void Paint()
    {
        if (_painted == null || (_painted.Width, _painted.Height) != (_map.Width, _map.Height))
        {
            Destroy(_painted);
            _painted = new Texture(_map.Width, _map.Height) { Filter = TextureFilter.Point };
        }

        for (var i = 0; i < _map.Layers.Length; i++)
        {
            var layers = (byte)(Math.Min(_map.Layers[i], Brightest) * byte.MaxValue / Brightest);
            (_painted.Data[4 * i], _painted.Data[4 * i + 1], _painted.Data[4 * i + 2], _painted.Data[4 * i + 3]) = (layers, (byte)(layers / 3), 0, byte.MaxValue);
        }

        _painted.Apply();
        _picture.Texture = _painted;
    }
}
