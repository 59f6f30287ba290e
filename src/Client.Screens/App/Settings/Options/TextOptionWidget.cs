namespace Vantro.Orvex.GameSettings;

public class TextOptionWidget : OptionWidget<TextOptionContext>
{
    [Stored] TextLocalizer _valueLabel;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _valueLabel.SetTextParameters(Context.GetCallback.Trigger());
    }
}
