/*
 * Reads a row of elements from JSON and makes the object that lays them side by side.
 * GetRenderable fills in the flags that are missing, and Render sets them on a Row component
 * together with padding and spacing. The children aren't made here: whoever draws the tree puts
 * them into the object that Render returns.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>Elements side by side.</summary>
public class HorizontalLayout : IGenericElement
{
    [JsonProperty("transform")] public CommonRectTransform? Transform;

    /// <summary>Whether it decides on the width and on the height of what lies in it.</summary>
    [JsonProperty("child_size")] public bool[]? ChildSize;

    /// <summary>Whether that is stretched to fill it.</summary>
    [JsonProperty("child_expand")] public bool[]? ChildExpand;

    /// <summary>Left, right, top and bottom.</summary>
    [JsonProperty("padding")] public int[]? Padding;
    [JsonProperty("spacing")] public string? Spacing;
    [JsonProperty("elements")] public List<GenericWrapperElement?>? Elements;

    public List<GenericWrapperElement?>? GetElements() => Elements;
    /// <summary>
    /// Each pair is width, then height. When left out, the row leaves the children's width alone,
    /// but sets and stretches their height.
    /// </summary>
    public IRenderable GetRenderable() => new HorizontalLayoutRender(Transform, ChildSize ?? [false, true], ChildExpand ?? [false, true], Padding, Spacing);
}

public class HorizontalLayoutRender(CommonRectTransform? transform, bool[] childSize, bool[] childExpand, int[]? padding, string? spacing) : HoldingRenderable(transform)
{
    public override SceneObject Render(SceneObject parent, SchemaData data)
    {
        var made = Make("HorizontalLayout", parent);
        // A spacing that is missing or no whole number, such as "8.5", counts as 0.
        var row = made.AddComponent<Row>();
        (row.Align, row.Spacing) = (LayoutAlign.Center, int.TryParse(spacing, CultureInfo.InvariantCulture, out var gap) ? gap : 0);
        // The order changes on the way: [10, 20, 5, 8] becomes (10, 5, 20, 8). An array of another
        // length is passed over, as with the two pairs below.
        if (padding is [var left, var right, var top, var bottom])
            row.Padding = new Vector4(left, top, right, bottom);
        if (childExpand is [var wide, var high])
            (row.ExpandWidth, row.ExpandHeight) = (wide, high);
        if (childSize is [var width, var height])
            (row.ControlWidth, row.ControlHeight) = (width, height);
        return made;
    }
}
