namespace Vantro.Client.Cinematic;

/// <summary>Loads what a later state shows, so that it is there at once.</summary>
public class AnimatorLoadAssetState : DirectorCommandReceiver
{
    [Stored] AssetBundleResource _prefab = new();

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (!_prefab.IsLoaded)
            _prefab.Load(null, _director, false);
    }
}
