using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.GameSettings;

public class TextOptionWidget : OptionWidget<TextOptionContext>
{
    [Stored(Optional = true)] TextLocalizer? _valueLabel;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (_valueLabel != null)
            _valueLabel.SetTextParameters(Context.GetCallback.Trigger());
    }

    protected override void ClearWidgetData()
    {
        base.ClearWidgetData();
        if (_valueLabel != null)
            _valueLabel.ClearTextParameters();
    }
}
