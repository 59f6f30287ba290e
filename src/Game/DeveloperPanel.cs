/*
 * Builds a canvas with one box and fills it with labels that show what the text drawing has to
 * cope with: several scripts, colour tags, sprites and small sizes. Build places everything by
 * hand through AddText and Add, which measure from the parent's top left corner.
 */
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Vantro.Game;

/// <summary>A few elements over the developer's scene.</summary>
internal static class DeveloperPanel
{
    public static void Build()
    {
        var canvas = new SceneObject("canvas", ui: true);
        canvas.AddComponent<CanvasScaler>();
        canvas.AddComponent<Canvas>();

        var panel = Add<Box>(canvas, "panel", new Vector2(96, -96), new Vector2(560, 420));
        panel.Radius = 14;
        panel.Color = new Color(0.05f, 0.09f, 0.15f, 0.82f);
        panel.LowerColor = new Color(0.03f, 0.05f, 0.09f, 0.82f);
        panel.Border = 1.5f;
        panel.BorderColor = new Color(0.36f, 0.62f, 0.86f, 0.45f);
        panel.Shadow = 34;
        panel.ShadowColor = new Color(0, 0, 0, 0.55f);

        AddText(panel.SceneObject, "ORVEX", new Vector2(32, -26), 46, "heading").LetterSpacing = 0.14f;
        AddText(panel.SceneObject, "<color=#9FB4C8>The window stands. There is no content to load yet.</color>", new Vector2(32, -92), 20);
        // Cyrillic, Arabic from right to left, Thai, Japanese and Korean follow, so that a missing
        // glyph or wrong shaping shows at a glance.
        AddText(panel.SceneObject, "Флот прибыл к планете 4", new Vector2(32, -140), 24);
        AddText(panel.SceneObject, "وصل الأسطول إلى الكوكب 42", new Vector2(32, -178), 24);
        AddText(panel.SceneObject, "กองยานมาถึงดาวเคราะห์แล้ว", new Vector2(32, -216), 24);
        AddText(panel.SceneObject, "艦隊が惑星に到着しました · 함대가 도착했습니다", new Vector2(32, -254), 24);
        AddText(panel.SceneObject, "<sprite name=metal> 1,250   <sprite name=crystal> 940   <color=#FFC926><sprite name=credits> 12M</color>", new Vector2(32, -310), 24);
        AddText(panel.SceneObject, "small print stays sharp at 13 units", new Vector2(32, -362), 13).Color = new Color(0.5f, 0.62f, 0.74f);
    }

    /// <summary>
    /// The height follows the size, 33.6 for 24. The width is fixed: from 32 a label ends at 532
    /// within the panel's 560. The label is returned for further settings.
    /// </summary>
    private static Label AddText(SceneObject parent, string text, Vector2 corner, float size, string font = "ui")
    {
        var label = Add<Label>(parent, "text", corner, new Vector2(500, size * 1.4f));
        (label.Text, label.Size, label.Font, label.Align) = (text, size, font, TextAlignment.Left);
        return label;
    }

    private static T Add<T>(SceneObject parent, string name, Vector2 corner, Vector2 size) where T : Component, new()
    {
        var o = new SceneObject(name, ui: true);
        o.Transform.SetParent(parent.Transform, false);
        // The cast needs the object to be made with ui: true. Anchors and pivot all sit at the
        // parent's top left, so a corner of (32, -26) lies 32 to the right and 26 down.
        var place = (RectTransform)o.Transform;
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        (place.AnchoredPosition, place.SizeDelta) = (corner, size);
        return o.AddComponent<T>();
    }
}
