/*
 * Draws a labelled settings row with a button, wired through ButtonRowExtensions as in
 * ButtonCentralizedOptionWidget. On binding it also takes the layout and icon from the context,
 * which the shared BindRow leaves alone.
 */
namespace Vantro.Orvex.GameSettings;

public class ButtonOptionWidget : OptionWidget<ButtonOptionContext>
{
    [Stored] GenericButtonWidget _button;
    [Stored(Optional = true)] TooltipTrigger? _buttonToolTip;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _button.BindRow(Context);
        _button.OverrideLayout(Context.ButtonContext.LayoutType);
        _button.OverrideIconIdentifier(Context.ButtonContext.ActionIconIdentifier);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _button.ShowRow(_buttonToolTip, Context);
    }

    protected override void OnAboutToReleaseContext() => _button.ReleaseRow(_buttonToolTip, Context);
}
