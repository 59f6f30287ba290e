using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Bends a text along a curve, as on a banner, and again whenever it was set anew.</summary>
public class TextWarper : Behaviour
{
    const float Step = 0.0001f;

    [Stored] Label _text;

    /// <summary>Covers the range from 0 to 1.</summary>
    [Stored] Curve _vertexCurve = new(new CurveKey(0, 0), new CurveKey(0.5f, 0.05f), new CurveKey(1, 0));
    [Stored] float _curveScale = 1000;

    /// <summary>Half of the width that the curve is spread over, so that short texts bend as much as long ones.</summary>
    [Stored] float _referenceWidth = 200;
    [Stored] bool _useReferenceWidth = true;

    bool _isWarped;

    public void Warp()
    {
        var layout = _text.Layout;
        var (start, width) = _useReferenceWidth
            ? (_text.UiTransform!.Size.X / 2 - _referenceWidth, _referenceWidth * 2)
            : (layout.Area.Left, layout.Area.Width);
        var warp = new Matrix3x2[layout.Glyphs.Length];
        for (var i = 0; i < warp.Length; i++)
        {
            var origin = layout.Glyphs[i].Origin;
            var place = Math.Clamp((origin.X - start) / width, 0, 1);
            var height = _vertexCurve.At(place);
            var slope = (_vertexCurve.At(place + Step) - height) * _curveScale / (width * Step);
            warp[i] = Matrix3x2.CreateRotation(MathF.Atan(slope), origin) * Matrix3x2.CreateTranslation(0, height * _curveScale);
        }

        _text.SetWarp(warp);
        _isWarped = true;
    }

    protected override void OnStarted()
    {
        _text.LayoutChanged += OnLayoutChanged;
        Warp();
    }

    protected override void OnLateUpdate()
    {
        if (!_isWarped)
            Warp();
    }

    protected override void OnDestroyed()
    {
        _text.LayoutChanged -= OnLayoutChanged;
    }

    // The text is being drawn at that moment.
    void OnLayoutChanged(Label text) => _isWarped = false;
}
