namespace Halvane.Canvas;

public interface ISchemaRenderApi
{
    /// <summary>The player looks at a layout.</summary>
    bool IsCanvasOpen { get; }

    void Render(SchemaContainerRender schema);

    /// <summary>All layouts that are shown go.</summary>
    void CloseCanvas();
}

public class SchemaRenderApi(ISchemaRenderService renderService, IOrchestrator orchestrator) : ISchemaRenderApi
{
    public bool IsCanvasOpen => renderService.IsCanvasOpen;

    public void Render(SchemaContainerRender schema) => orchestrator.RenderSchema(schema);
    public void CloseCanvas() => renderService.CloseCanvas();
}
