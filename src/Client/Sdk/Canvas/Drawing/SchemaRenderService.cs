/*
 * Turns a parsed layout into scene objects on the canvas. Render passes the work to the main
 * thread, where Draw makes a full-size screen with a safe area in it and then walks the tree,
 * putting each element into the object that its parent made. Once the tree stands, the load is
 * reported and the layout's Drawn callback runs.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Halvane.Canvas;

public class SchemaRenderService(ICanvasRender canvasRender, IBackgroundWork backgroundWork, IAnalyticsEventApi? analyticsEventApi) : ISchemaRenderService
{
    const int SortOrder = 1000;

    public bool IsCanvasOpen => canvasRender.IsOpen;

    public void Render(SchemaContainerRender? schema)
    {
        if (schema == null)
            return;

        if (schema.CanBeClosed)
            backgroundWork.ExecuteInMainThread(() => Draw(schema));
        else
            ZRLogger.LogWarning($"The message {schema.Id} has no button that could be read, so it isn't shown.");
    }

    public void CloseCanvas() => canvasRender.DeleteCanvas();

    void Draw(SchemaContainerRender schema)
    {
        var screen = Fill(schema.Id, canvasRender.GetCanvas(SortOrder));
        // The whole window can be seen on a desktop.
        var safeArea = Fill(schema.Id + "SafeArea", screen);
        // Just the top elements choose between the two areas. What lies deeper goes into its
        // parent's object, whatever its own UseSafeArea says.
        foreach (var node in schema.GetElements())
            Draw(node, node.UseSafeArea() ? safeArea : screen, schema.Data);

        analyticsEventApi?.TrackUI(schema.Id, schema.Id, UIScreenType.Popup, CanvasPackage.ScreenCategory, schema.Data.Context, UIInteractionType.Load, schema.Id);
        schema.Drawn?.Invoke();
    }

    static void Draw(IRenderable node, SceneObject parent, SchemaData data)
    {
        // A node that makes nothing leaves its children undrawn too.
        if (node.Render(parent, data) is not { } made)
            return;

        foreach (var child in node.GetElements() ?? (IEnumerable<IRenderable>)[])
            Draw(child, made, data);
        // Dress searches the button's children for words and a field, so it has to wait until they
        // are made.
        if (node is ButtonWidgetRender)
            ButtonWidgetRender.Dress(made);
    }

    static SceneObject Fill(string name, SceneObject parent)
    {
        var made = new SceneObject(name, ui: true);
        made.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        var area = (RectTransform)made.Transform;
        (area.AnchorMin, area.AnchorMax, area.SizeDelta, area.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        return made;
    }
}
