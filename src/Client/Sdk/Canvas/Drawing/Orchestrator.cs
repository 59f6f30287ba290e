using System.Collections.Generic;
using System.Threading;

namespace Halvane.Canvas;

/// <summary>Has the layouts of messages drawn. Each message has one: a newer one takes the place of an older, also of one that still waits for its files.</summary>
public class Orchestrator(ISchemaRenderService renderService, IAssetsApi assetsApi) : IOrchestrator
{
    readonly Dictionary<string, SchemaOrchestrator> _orchestrators = [];
    readonly Lock _lockObj = new();

    public void RenderSchema(SchemaContainerRender schema)
    {
        var newest = new SchemaOrchestrator(schema, renderService, assetsApi);
        lock (_lockObj)
        {
            _orchestrators.GetValueOrDefault(schema.Id)?.Cancel();
            _orchestrators[schema.Id] = newest;
        }

        newest.RenderSchema();
    }
}
