namespace Vantro.Client.UI;

/// <summary>Shows whether it is the chosen one. A click posts an event; whoever chooses binds the new values, and all that listen show them.</summary>
public class SimpleToggleWidget : Widget<bool>
{
    [Stored] GenericButtonWidget _button;
    [Stored] Animator _animator;
    [Stored] HashedGameEvent _gameEvent = new();

    AnimatorParameterInfo _highlightedAnimatorParameter;

    protected override void OnCreated() => _highlightedAnimatorParameter = new AnimatorParameterInfo(_animator, "Selected");

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_button, OnClick);
        _gameEvent.Subscribe(OnGameEvent);
    }

    protected override void OnDisabled() => _gameEvent.Unsubscribe(OnGameEvent);

    protected override void SetWidgetData()
    {
        if (!_highlightedAnimatorParameter.IsPresent)
            _highlightedAnimatorParameter.Rebind(_animator, false);
        _animator.SetParameter(_highlightedAnimatorParameter, m_context);
    }

    void OnClick() => _gameEvent.Post(SceneObject);

    void OnGameEvent(HashedGameEvent gameEvent, object? data) => RefreshAppearance();
}
