/*
 * Opens a screen when the animator enters the state or group and hides it when the animator
 * leaves. The prefab may still have to load, so _isWanted tells whether the screen is still due
 * when the load ends, and _controllerInstance keeps a second entry from opening another one.
 */
#nullable enable
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Client.Cinematic;

/// <summary>A screen that is open as long as the storyboard is in this state, or in this group of states. It gets the storyboard.</summary>
public class AnimatorShowScreenState : DirectorCommandReceiver
{
    [Stored] AssetBundleResource _prefab = new();
    [Stored] UIPriority _priority = UIPriority.Default;

    CanvasController? _controllerInstance;
    bool _isWanted;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Show();

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Hide();

    protected override void OnGroupEntered(Animator animator, AnimatorStateInfo state, int layer) => Show();

    protected override void OnGroupLeft(Animator animator, AnimatorStateInfo state, int layer) => Hide();

    /// <summary>
    /// Destroys the screen instead of hiding it, and withdraws the wish so that a load still
    /// running opens nothing.
    /// </summary>
    public override void ResetStoryboard()
    {
        _isWanted = false;
        ScreenManager.Destroy(_controllerInstance);
        _controllerInstance = null;
    }

    void Show()
    {
        _isWanted = true;
        if (_prefab.IsLoaded)
            Open();
        else
            Hub.Coroutine.StartCoroutine(_prefab.LoadAndWaitUntilDone<SceneObject>(_ => Open(), _director));
    }

    void Hide()
    {
        _isWanted = false;
        if (_controllerInstance != null)
            _controllerInstance.Hide();
        // Let go of here, so the next entry opens a new screen even if this one is still closing.
        _controllerInstance = null;
    }

    /// <summary>The state may be over by now.</summary>
    void Open()
    {
        if (_isWanted && _controllerInstance == null)
            _controllerInstance = ScreenManager.Show(_prefab, _director!.ActiveStoryboard, _priority, UIFrame.Main);
    }
}
