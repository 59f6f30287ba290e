using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.GameSettings;

public class ButtonAndTextOptionWidget : OptionWidget<ButtonAndTextOptionContext>
{
    [Stored(Optional = true)] GenericButtonWidget? _button;
    [Stored(Optional = true)] TextLocalizer? _valueLabel;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (_button == null)
            return;
        _button.SubscribeToOnClick(Context.Callback.Trigger);
        _button.OverrideTextContext(Context.ButtonContext.MainTextContext);
        _button.OverrideAppearance(ButtonAppearanceType.Secondary);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_button != null)
            _button.RefreshAppearance();
        if (_valueLabel != null)
            _valueLabel.SetTextParameters(Context.GetCallback.Trigger());
    }

    protected override void ClearWidgetData()
    {
        base.ClearWidgetData();
        if (_valueLabel != null)
            _valueLabel.ClearTextParameters();
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_button != null)
            _button.UnsubscribeFromOnClick(Context.Callback.Trigger);
    }
}
