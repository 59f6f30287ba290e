using System.Collections.Generic;
using System.Linq;
using System.Threading;

namespace Halvane.Canvas;

/// <summary>Fetches what one layout needs, and has it drawn then. A file that can't be had leaves it unshown; whoever asks again begins anew.</summary>
public class SchemaOrchestrator(SchemaContainerRender schemaContainer, ISchemaRenderService renderService, IAssetsApi assetsApi)
{
    readonly HashSet<string> _missing = schemaContainer.Resources.Select(static resource => resource.ResourceKey).Where(key => !assetsApi.ExistsAsset(key)).ToHashSet();
    readonly Lock _lockObj = new();
    bool _isCancelled;

    public void Cancel()
    {
        lock (_lockObj)
            _isCancelled = true;
    }

    public void RenderSchema()
    {
        if (_missing.Count == 0)
        {
            renderService.Render(schemaContainer);
            return;
        }

        // The first may be here before the last was asked for.
        foreach (var resource in schemaContainer.Resources.Where(resource => _missing.Contains(resource.ResourceKey)).ToList())
            assetsApi.DownloadAsset(resource.Uri, OnDownloaded);
    }

    void OnDownloaded(string? name)
    {
        lock (_lockObj)
        {
            if (name == null || !_missing.Remove(name) || _missing.Count > 0 || _isCancelled)
                return;
        }

        renderService.Render(schemaContainer);
    }
}
