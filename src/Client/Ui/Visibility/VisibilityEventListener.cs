namespace Vantro.Client.UI;

/// <summary>Hands the events of a screen or a panel on to what a template binds to them.</summary>
public class VisibilityEventListener : Behaviour
{
    [Stored] Behaviour _targetComponent;
    [Stored] EngineEvent<IVisibilityHandler> _aboutToShow = new();
    [Stored] EngineEvent<IVisibilityHandler> _aboutToHide = new();
    [Stored] EngineEvent<IVisibilityHandler> _didShow = new();
    [Stored] EngineEvent<IVisibilityHandler> _didHide = new();

    IVisibilityHandler? _visibilityHandler;

    protected override void OnEnabled()
    {
        _visibilityHandler = _targetComponent as IVisibilityHandler;
        if (_visibilityHandler == null)
            return;
        _visibilityHandler.AboutToShowEvent += OnAboutToShow;
        _visibilityHandler.DidShowEvent += OnDidShow;
        _visibilityHandler.AboutToHideEvent += OnAboutToHide;
        _visibilityHandler.DidHideEvent += OnDidHide;
    }

    protected override void OnDisabled()
    {
        if (_visibilityHandler == null)
            return;
        _visibilityHandler.AboutToShowEvent -= OnAboutToShow;
        _visibilityHandler.DidShowEvent -= OnDidShow;
        _visibilityHandler.AboutToHideEvent -= OnAboutToHide;
        _visibilityHandler.DidHideEvent -= OnDidHide;
    }

    void OnAboutToShow(IVisibilityHandler handler, object? context) => _aboutToShow.Invoke(handler);
    void OnDidShow(IVisibilityHandler handler, object? context) => _didShow.Invoke(handler);
    void OnAboutToHide(IVisibilityHandler handler, object? context) => _aboutToHide.Invoke(handler);
    void OnDidHide(IVisibilityHandler handler, object? context) => _didHide.Invoke(handler);
}
