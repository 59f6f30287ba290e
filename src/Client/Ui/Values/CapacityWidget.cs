namespace Vantro.Orvex.UI;

/// <summary>A number of places and how many are taken, in another colour once it is full.</summary>
public class CapacityWidget : ProgressBarWidget
{
    [Stored] TextLocalizer _currentDynamicValue;

    /// <summary>Gets the current value, the maximum and the colour.</summary>
    [Stored] LocaleTextContext _textContext = null!;
    [Stored] Color _fullColor;
    [Stored] Color _neutralColor;
    [Stored] bool _refreshOnValueChange;

    protected override int ReactiveFlags => _refreshOnValueChange ? ValuesMask : 0;

    public void SetDynamicVal(float currentVal, float maxVal)
    {
        _currentDynamicValue.SetContext(_textContext);
        var colour = currentVal < maxVal ? _neutralColor : _fullColor;
        _currentDynamicValue.SetTextParameters(currentVal, maxVal, colour.ToHex());
    }

    protected override void OnAboutToReleaseContext() => _lerper?.Reset();

    protected override void SetWidgetData()
    {
        var shown = _lerper is { IsLerping: true, Result: { } gliding } ? gliding : m_context;
        SetDynamicVal((float)shown.CurrentValue, (float)shown.MaxValue);
    }

    protected override void ClearWidgetData() => SetDynamicVal(0, 0);
}
