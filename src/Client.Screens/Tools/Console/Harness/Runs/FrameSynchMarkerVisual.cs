using System;

namespace Halvane.Tessaro;

/// <summary>
/// Writes the time of the run on the screen, in hundredths of a second, so that the pictures of a film can be told to what was measured. Four pixels mark
/// the beginning (green, red, green, red), then each bit has one, the lowest first: white for 1, black for 0.
/// </summary>
public sealed class FrameSynchMarkerVisual : Behaviour
{
    const int Marks = 4;
    const int Bits = 32;

    [Stored] RawImage _output;

    readonly Texture _outputTexture = new(Marks + Bits, 1, TextureFormat.RGB24) { Filter = TextureFilter.Point };

    protected override void OnCreated()
    {
        for (var i = 0; i < Marks; i++)
            _outputTexture.SetPixel(i, 0, i % 2 == 0 ? new Color(0, 1, 0) : new Color(1, 0, 0));
        _output.Texture = _outputTexture;
    }

    protected override void OnLateUpdate() => UpdateOutputTexture();

    void UpdateOutputTexture()
    {
        var stamp = (int)Math.Floor((Clock.RealTime + TessaroRunMetricSet.CurrentRunTimeOffset) * 100);
        for (var bit = 0; bit < Bits; bit++)
            _outputTexture.SetPixel(Marks + bit, 0, (stamp >> bit & 1) == 1 ? Color.White : Color.Black);
        _outputTexture.Apply();
    }
}
