/*
 * Draws a settings row around a button, with an optional tooltip, and leaves the wiring to
 * ButtonRowExtensions.
 */
namespace Vantro.Orvex.GameSettings;

public class ButtonCentralizedOptionWidget : Widget<ButtonCentralizedOptionContext>
{
    [Stored] GenericButtonWidget _button;
    [Stored(Optional = true)] TooltipTrigger? _buttonToolTip;

    protected override void OnDidBindContext()
    {
        _button.BindRow(Context);
        // Needed here because the base is Widget; OptionWidget would refresh on binding.
        RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _button.ShowRow(_buttonToolTip, Context);
    }

    protected override void OnAboutToReleaseContext() => _button.ReleaseRow(_buttonToolTip, Context);
}
