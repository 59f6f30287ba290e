/*
 * Reads a background element and draws it as a coloured field behind its siblings. GetRenderable
 * hands the JSON values to BackgroundWidgetRender, which picks its look by the parent. In a button
 * it is a shaded box with a border, elsewhere a plain image.
 */
using System.Collections.Generic;
using System.Numerics;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>A colour behind everything else.</summary>
public class BackgroundWidget : IGenericElement
{
    [JsonProperty("transform")] public CommonRectTransform? Transform;
    [JsonProperty("color")] public string? Color;

    public List<GenericWrapperElement?>? GetElements() => null;
    public IRenderable GetRenderable() => new BackgroundWidgetRender(Transform, Color);
}

public class BackgroundWidgetRender(CommonRectTransform? transform, string? color) : GenericRenderable(transform)
{
    public override bool UseSafeArea() => false;

    public override SceneObject Render(SceneObject parent, SchemaData data)
    {
        var made = Make("Background", parent);
        // Moves it before the siblings made so far, wherever the layout names it. On the top level
        // that includes the safe area, which is made before any element.
        made.Transform.SiblingIndex = 0;
        if (!NamedColor.TryParse(color, out var shown))
            shown = Color.White;
        // Works since a button adds its Button component before its children are drawn.
        if (parent.GetComponent<Button>() != null)
        {
            var body = made.AddComponent<Box>();
            (body.Color, body.LowerColor, body.Radius) = (shown, Color.Lerp(shown, Color.Black, 0.18f), Corner);
            (body.Border, body.BorderColor) = (1.5f, new Color(1, 1, 1, 0.3f));
            return made;
        }

        var image = made.AddComponent<Image>();
        image.Color = shown;
        // What covers the whole screen has no corners to see.
        var area = (RectTransform)made.Transform;
        if (area.AnchorMin != Vector2.Zero || area.AnchorMax != Vector2.One)
            image.Radius = Corner;
        return made;
    }
}
