using System.Globalization;
using System.Numerics;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>Where an element lies, in shares of its parent's size.</summary>
public class CommonRectTransform
{
    /// <summary>Left, bottom, right and top.</summary>
    [JsonProperty("anchors")] public string[]? Anchors;

    /// <summary>The anchors in a window that is higher than wide, where they differ.</summary>
    [JsonProperty("upright_anchors")] public string[]? UprightAnchors;

    /// <summary>Shares of its own size.</summary>
    [JsonProperty("pivot")] public string[]? Pivot = ["0.5", "0.5"];

    /// <summary>0 for what is no number.</summary>
    public static float Number(string? text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : 0;

    public void Apply(RectTransform area)
    {
        if (Pivot is [var x, var y])
            area.Pivot = new Vector2(Number(x), Number(y));
        if ((Screen.Height > Screen.Width ? UprightAnchors ?? Anchors : Anchors) is [var left, var bottom, var right, var top])
            (area.AnchorMin, area.AnchorMax) = (new Vector2(Number(left), Number(bottom)), new Vector2(Number(right), Number(top)));
    }
}

public class FontCommon
{
    /// <summary>The smallest and the largest; what fits is taken.</summary>
    [JsonProperty("size")] public string[]? Size;
    [JsonProperty("color")] public string Color = "black";
}
