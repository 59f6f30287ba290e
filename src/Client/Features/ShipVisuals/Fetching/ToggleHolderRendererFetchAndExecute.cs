namespace Vantro.Client.VFX;

/// <summary>Hides the hull of a ship for as long as it is there. What is laid over the hull later can be seen.</summary>
public class ToggleHolderRendererFetchAndExecute : FetchMeshesAndExecute
{
    [Stored] bool _meshEnabled = true;

    protected override void PostProcessMeshes() => SetMeshRendererEnabled(_meshEnabled);

    protected override void OnDisabled()
    {
        SetMeshRendererEnabled(true);
        base.OnDisabled();
    }

    void SetMeshRendererEnabled(bool enable)
    {
        foreach (var renderer in _meshFilters)
        {
            if (renderer != null)
                renderer.Enabled = enable;
        }
    }
}
