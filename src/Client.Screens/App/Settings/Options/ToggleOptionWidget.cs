namespace Vantro.Orvex.GameSettings;

public class ToggleOptionWidget : SwitchOptionWidget<ToggleOptionContext>
{
    static readonly int ContextSetHash = NameHash.Of("contextSet");

    protected override bool IsOn => Context.GetCallback.Trigger();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _toggleStateAnimator.SetBoolWrapper(ContextSetHash, true);
    }

    protected override void Switch(bool isOn)
    {
        Context.SetCallback.Trigger(isOn);
        _toggleStateAnimator.SetBoolWrapper(IsOnHash, isOn);
    }
}
