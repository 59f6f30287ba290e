namespace Vantro.Client.UI;

/// <summary>Shows and hides through the animator beside it, and keeps no account of it.</summary>
public class LightweightVisibilityController : Behaviour, IRevealerVisibilityController
{
    [Stored] string _customId = "";

    protected VisibilityAnimatorInfo _visibilityInfo;

    Animator? _animator;

    protected override void OnCreated()
    {
        _animator = GetComponent<Animator>();
        _visibilityInfo = new VisibilityAnimatorInfo(_animator, _customId);
    }

    public virtual void Show() => Show(false);

    public virtual void Show(bool instant)
    {
        _visibilityInfo.Instant = instant;
        _visibilityInfo.TriggerShow();
    }

    public virtual void Hide() => Hide(false);

    public virtual void Hide(bool instant)
    {
        _visibilityInfo.Instant = instant;
        _visibilityInfo.TriggerHide();
    }
}
