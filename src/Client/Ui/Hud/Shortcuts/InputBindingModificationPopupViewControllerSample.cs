namespace Vantro.Orvex.HUD;

public sealed class InputBindingModificationPopupViewControllerSample : ScreenSample
{
    public override object Make() => new InputBindingModificationPopupContext(ShortcutsManager.Instance.ActionSettings[0].InputAction!, 0);
}
