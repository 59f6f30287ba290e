namespace Vantro.Orvex.GameSettings;

public class SliderOptionWidget : OptionWidget<SliderOptionContext>
{
    [Stored] Slider _slider;
    [Stored] TextLocalizer _valueLabel;

    // A new range may move the value, which isn't the player's doing.
    bool _isDrawing;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _slider.Changed.Remove(OnMoved);
        Hear(_slider.Changed, OnMoved);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _isDrawing = true;
        var choices = Context.LocalizedValues is { Length: > 0 } values ? values.Length : 0;
        _slider.Max = choices > 0 ? choices - 1 : Context.Max;
        _slider.Min = choices > 0 ? 0 : Context.Min;
        _slider.WholeNumbers = choices > 0 || Context.WholeNumbers;
        _slider.Value = Context.GetCallback.Trigger();
        _isDrawing = false;
        ShowValue(_slider.Value);
    }

    void OnMoved(float value)
    {
        if (_isDrawing)
            return;
        Context.SetCallback.Trigger(value);
        ShowValue(value);
    }

    void ShowValue(float value)
    {
        if (Context.LocalizedValues is { Length: > 0 } values)
            _valueLabel.SetContext(values[(int)value]);
        else
            _valueLabel.OverrideLocalizedText(value.ToString("G7"));
    }
}
