/*
 * Keeps the latest values, up to the configured count, and draws them as quads with a line at the
 * good limit. AddValue drops the oldest values beyond that count and RefreshView marks the graph
 * dirty; the bars are laid out in BuildMesh from the values and configuration of that moment.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>The last values as bars, the newest at the right.</summary>
public class BarGraphUI : Graphic
{
    static readonly Rect WholeTexture = new(0, 0, 1, 1);

    readonly List<float> _values = [];
    BarGraphUIConfig _cfg = new();

    public IReadOnlyList<float> Values => _values;

    public void SetConfig(BarGraphUIConfig config)
    {
        _cfg = config;
        RefreshView();
    }

    public void AddValue(float value, bool refreshView)
    {
        _values.Add(value);
        if (_values.Count > _cfg.MaxValueCount)
            _values.RemoveRange(0, _values.Count - _cfg.MaxValueCount);
        if (refreshView)
            RefreshView();
    }

    public void RefreshView() => MarkDirty();

    protected override void BuildMesh(UiMesh mesh)
    {
        if (_values.Count == 0)
            return;

        var area = UiTransform!.Rect;
        var step = _cfg.BarWidth + _cfg.BarInbetweenMargin;
        var bars = (int)MathF.Round(area.Size.X / step, MidpointRounding.AwayFromZero);
        var scale = (area.Size.Y - 2 * _cfg.GraphTopBottomPadding) / _cfg.MaxDisplayedValue;
        var bottom = area.Min.Y + _cfg.GraphTopBottomPadding;
        // Goes from the newest value leftwards. With a width of 300 and a step of 6 there are 50
        // places, and the loop stops after 49 bars.
        for (var k = 0; k < _values.Count && k < bars - 1; k++)
        {
            var value = _values[^(k + 1)];
            // With a height of 128, padding of 4 and a maximum of 600 the scale is 0.2: a value of
            // 370 gives 74, while 700 would give 140 and is cut to 124, the top edge of the area.
            var height = Math.Min(scale * value, area.Max.Y - bottom);
            Add(mesh, new Rect(area.Max.X - step * (k + 1), bottom, _cfg.BarWidth, height), value <= _cfg.MaxGoodValue ? _cfg.ColourOK : _cfg.ColourBad);
        }

        if (_cfg.MaxGoodValue <= _cfg.MaxDisplayedValue)
            Add(mesh, new Rect(area.Min.X, bottom + scale * _cfg.MaxGoodValue, area.Size.X, _cfg.MaxValueLineHeight), _cfg.ColourMaxLine);
    }

    static void Add(UiMesh mesh, Rect area, Color color) => mesh.AddQuad(area, WholeTexture, color);
}
