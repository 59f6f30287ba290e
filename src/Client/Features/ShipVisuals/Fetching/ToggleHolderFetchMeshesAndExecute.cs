namespace Vantro.Client.VFX;

/// <summary>Hides a streamed ship as a whole, with all that lies on its hull. An animation says when.</summary>
public class ToggleHolderFetchMeshesAndExecute : FetchMeshesAndExecute
{
    [Stored] public bool MeshEnabled = true;

    /// <summary>The meshes on show. The others are hidden by the streaming.</summary>
    SceneObject? Shown => _lods == null || _lods.LoadedMeshHolders.Count == 0 ? null : _lods.LoadedMeshHolders[^1];

    protected override void OnLateUpdate() => Show(MeshEnabled);

    protected override void OnDisabled()
    {
        Show(true);
        base.OnDisabled();
    }

    void Show(bool isShown)
    {
        var holder = Shown;
        if (holder != null && holder.ActiveSelf != isShown)
            holder.SetActive(isShown);
    }
}
