/*
 * Draws a settings row whose button runs the context's Callback and whose text shows what
 * GetCallback returns. The value is asked for again whenever the row's data is set, so none is
 * kept here.
 */
namespace Vantro.Orvex.GameSettings;

public class ButtonAndTextOptionWidget : OptionWidget<ButtonAndTextOptionContext>
{
    [Stored] GenericButtonWidget _button;
    [Stored] TextLocalizer _valueLabel;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        OnClick(_button, Context.Callback.Trigger);
        _button.OverrideTextContext(Context.ButtonContext.MainTextContext);
        _button.OverrideAppearance(ButtonAppearanceType.Secondary);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _button.RefreshAppearance();
        _valueLabel.SetTextParameters(Context.GetCallback.Trigger());
    }
}
