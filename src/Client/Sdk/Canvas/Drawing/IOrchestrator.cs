namespace Halvane.Canvas;

public interface IOrchestrator
{
    /// <summary>Shows a layout as soon as its files are here.</summary>
    void RenderSchema(SchemaContainerRender schema);
}
