using System;

namespace Vantro.Client.UI;

/// <summary>Lets the player pick an amount, and writes it into the bound progress. Too much is shown in another colour.</summary>
public class SliderWidget : Widget<ProgressData>
{
    /// <summary>The player has moved the slider; the progress has its value.</summary>
    public Action? OnValueChanged;

    [Stored] Slider _slider;
    [Stored] TextLocalizer _amountText;

    /// <summary>The maximum stands beside the amount.</summary>
    [Stored] bool _showProgress;
    [Stored(Optional = true)] Graphic? _fillImg;
    [Stored(Optional = true)] Graphic? _fillGlow;
    [Stored] Color _activeColour = Color.White;
    [Stored] Color _inactiveColour = new(1, 0, 0);
    [Stored] NumberPresentationLocaleSettings _numberPresentationLocaleSettings;
    [Stored] bool _useMultipliedByPrefix;

    bool _refreshing;

    public float Value { get => _slider.Value; set => _slider.Value = value; }

    protected override void OnCreated() => _slider.Changed.Add(OnSliderMoved);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _slider.Changed.Remove(OnSliderMoved);
    }

    protected override void SetWidgetData()
    {
        if (!_refreshing)
            SetSlider();

        var colour = m_context.MaxValue < m_context.CurrentValue ? _inactiveColour : _activeColour;
        Tint(_fillImg, colour);
        Tint(_fillGlow, colour);
        Tint(_amountText.Target, colour);
        var style = _showProgress ? NumberPresentationStyle.X_of_Y
            : _useMultipliedByPrefix ? NumberPresentationStyle.MultipliedByPrefix
            : NumberPresentationStyle.FlatValue;
        _amountText.SetContext(_numberPresentationLocaleSettings.GetContext(style, false));
        _amountText.SetTextParameters(_showProgress ? [m_context.CurrentValue, m_context.MaxValue] : [m_context.CurrentValue]);
    }

    protected override void ClearWidgetData()
    {
        _slider.NormalizedValue = 0;
        _amountText.SetTextParameters(0);
    }

    /// <summary>Quietly: a slider on its way to a new range would write values of the old one back.</summary>
    void SetSlider()
    {
        var (min, max, current) = ((float)m_context.MinValue, (float)m_context.MaxValue, (float)m_context.CurrentValue);
        _refreshing = true;
        (_slider.Min, _slider.Max, _slider.Value) = (min, max, current);
        _refreshing = false;
    }

    void OnSliderMoved(float value)
    {
        if (_refreshing || m_context is null)
            return;

        _refreshing = true;
        m_context.CurrentValue = value;
        RefreshAppearance();
        _refreshing = false;
        OnValueChanged?.Invoke();
    }

    static void Tint(Graphic? graphic, Color colour)
    {
        if (graphic != null)
            graphic.Color = colour;
    }
}
