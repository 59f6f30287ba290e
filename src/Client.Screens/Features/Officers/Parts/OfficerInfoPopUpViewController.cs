namespace Vantro.Orvex.Officers;

/// <summary>Closes what tells of an officer over a screen, by its button or Escape.</summary>
public class OfficerInfoPopUpViewController : UiBehaviour
{
    static readonly int _animatorHideTriggerHash = NameHash.Of("Info.HideTrigger");

    [Stored] Animator _animator = null!;
    [Stored] Button _closeButton = null!;
    [Stored] VisibilityController _visibilityController = null!;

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
