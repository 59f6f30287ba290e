using System;

namespace Vantro.Client.Cinematic;

/// <summary>What a screen of a storyboard is about.</summary>
public enum ContextBindMode
{
    None = -1, Storyboard, DirectorContext
}

/// <summary>A screen that is open as long as the storyboard is in this state, or in this group of states. It may be an actor.</summary>
public class AnimatorShowScreenState : DirectorCommandReceiver
{
    const int NoActor = -1;

    static readonly int Wait = NameHash.Of("Wait");

    [Stored] AssetBundleResource _prefab = new();
    [Stored] UIPriority _priority = UIPriority.Default;
    [Stored] UIFrame _uiFrame = UIFrame.Main;
    [Stored] ContextBindMode _contextMode = ContextBindMode.Storyboard;

    /// <summary>The storyboard finds the screen by this number.</summary>
    [Stored] int _actor = NoActor;

    /// <summary>The storyboard's "Wait" is true until the player has closed the screen.</summary>
    [Stored] bool _enableWait;

    CanvasController? _controllerInstance;
    Animator? _animator;
    bool _isWanted;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Show(animator);

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Clear(isInstant: false);

    protected override void OnGroupEntered(Animator animator, AnimatorStateInfo state, int layer) => Show(animator);

    protected override void OnGroupLeft(Animator animator, AnimatorStateInfo state, int layer) => Clear(isInstant: false);

    public override void ResetStoryboard() => Clear(isInstant: true);

    void Show(Animator animator)
    {
        (_animator, _isWanted) = (animator, true);
        _animator.SetBoolSafe(Wait, _enableWait);
        if (_prefab.IsLoaded)
            Open();
        else
            _prefab.LoadAndWaitUntilDone<SceneObject>(_ => Open(), _director).RunApart();
    }

    /// <summary>The state may be over by now.</summary>
    void Open()
    {
        if (!_isWanted || _controllerInstance != null || _director == null)
            return;

        object? context = _contextMode switch
        {
            ContextBindMode.Storyboard => _director.ActiveStoryboard,
            ContextBindMode.DirectorContext => _director.DataContext,
            ContextBindMode.None => null,
            _ => throw new ArgumentOutOfRangeException(nameof(_contextMode), _contextMode, null)
        };
        _controllerInstance = ScreenManager.Show(_prefab, context, _priority, _uiFrame);
        if (_controllerInstance == null)
            return;

        _controllerInstance.DidHideEvent += OnHidden;
        if (_actor != NoActor)
            _director.RegisterActor(_actor, _controllerInstance.SceneObject);
    }

    void Clear(bool isInstant)
    {
        _isWanted = false;
        if (_actor != NoActor && _director != null)
            _director.ClearActor(_actor, false);
        if (_controllerInstance == null)
            return;

        var screen = _controllerInstance;
        _controllerInstance = null;
        screen.DidHideEvent -= OnHidden;
        if (isInstant)
            ScreenManager.Destroy(screen);
        else
            screen.Hide();
    }

    void OnHidden(IVisibilityHandler screen, object? context) => _animator.SetBoolSafe(Wait, false);
}
