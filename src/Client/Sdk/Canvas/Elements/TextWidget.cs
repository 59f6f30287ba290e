/*
 * Reads a text element from JSON and draws it as a centred label that sizes its words itself.
 * GetRenderable replaces a missing message with an empty one, and a missing font with the defaults
 * of FontCommon. Render starts with its own size limits, which the font may replace.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>Words, as large as they fit.</summary>
public class TextWidget : IGenericElement
{
    [JsonProperty("transform")] public CommonRectTransform? Transform;
    [JsonProperty("message")] public string? Message;
    [JsonProperty("font")] public FontCommon? Font;

    public List<GenericWrapperElement?>? GetElements() => null;
    public IRenderable GetRenderable() => new TextWidgetRender(Transform, Message ?? "", Font ?? new FontCommon());
}

public class TextWidgetRender(CommonRectTransform? transform, string message, FontCommon font) : GenericRenderable(transform)
{
    const float SmallestSize = 12;
    const float LargestSize = 50;

    public override SceneObject Render(SceneObject parent, SchemaData data)
    {
        var made = Make("Text", parent);
        // Rich text is off, so markup in a message shows as plain characters. The label is no
        // target for the pointer, so it doesn't take presses from a button it lies on.
        var label = made.AddComponent<Label>();
        (label.RichText, label.Text, label.RaycastTarget) = (false, message, false);
        (label.Align, label.VerticalAlign) = (TextAlignment.Center, VerticalAlignment.Middle);
        (label.AutoSize, label.MinSize, label.MaxSize) = (true, SmallestSize, LargestSize);
        // Both limits are replaced together, and an entry that is no number becomes 0, not the
        // limit from above.
        if (font.Size is [var smallest, var largest, ..])
            (label.MinSize, label.MaxSize) = (CommonRectTransform.Number(smallest), CommonRectTransform.Number(largest));
        if (NamedColor.TryParse(font.Color, out var color))
            label.Color = color;
        return made;
    }
}
