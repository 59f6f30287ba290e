namespace Vantro.Orvex.Officers;

/// <summary>Closes what tells of an officer over a screen, by its button or Escape.</summary>
public class OfficerInfoPopUpViewController : UiBehaviour
{
    static readonly int _animatorHideTriggerHash = NameHash.Of("Info.HideTrigger");

    [Stored] Animator _animator;
    [Stored] Button _closeButton;
    [Stored] VisibilityController _visibilityController;

    public void SetHideTrigger()
    {
        _animator.SetTriggerSafe(_animatorHideTriggerHash);
        _visibilityController.Hide();
    }

    protected override void OnEnabled() => OnClick(_closeButton, SetHideTrigger);
    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
            SetHideTrigger();
    }
}
