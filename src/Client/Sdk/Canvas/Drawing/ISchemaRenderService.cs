namespace Halvane.Canvas;

public interface ISchemaRenderService
{
    /// <inheritdoc cref="ISchemaRenderApi.IsCanvasOpen"/>
    bool IsCanvasOpen { get; }

    /// <summary>Draws on the main thread, now or in the next frame.</summary>
    void Render(SchemaContainerRender? schema);

    void CloseCanvas();
}
