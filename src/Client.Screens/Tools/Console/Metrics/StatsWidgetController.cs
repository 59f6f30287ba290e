/*
 * Shows one number as text and as a bar graph, coloured by whether it exceeds MaxTolerableValue.
 * OnCreated copies limits and colours to the graph, so they have to be set before; AddValue then
 * feeds the graph and both texts.
 */
using System;
using System.Globalization;

namespace Vantro.Client.Tools;

/// <summary>A number with its highest value so far and its last values as bars.</summary>
public class StatsWidgetController : Behaviour
{
    [Stored] public float MaxTolerableValue = 370;
    [Stored] public float MaxGraphedValue = 700;
    [Stored] public Color ValueOK = new(0, 0.44f, 0.06f);
    [Stored] public Color ValueFail = new(0.44f, 0, 0.06f);
    [Stored] public string MaxValuePrefix = "^ ";
    [Stored] public string CurrValuePrefix = "> ";
    [Stored] public string MainLabelText = "Total Memory";
    [Stored] Label _mainText;
    [Stored] Label _maxValueText;
    [Stored] Label _currValueText;
    [Stored] BarGraphUI _barGraph;

    /// <summary>
    /// Starts at 0 and isn't reset, so negative values never show as the highest, and a peak stays
    /// after its bar has gone.
    /// </summary>
    float _seenMaxValue;

    protected override void OnCreated()
    {
        _barGraph.SetConfig(new BarGraphUIConfig
        {
            ColourOK = ValueOK, ColourBad = ValueFail, MaxDisplayedValue = MaxGraphedValue, MaxGoodValue = MaxTolerableValue, MaxValueLineHeight = 2
        });
        _mainText.Text = MainLabelText;
    }

    public void AddValue(float value, bool redraw)
    {
        if (!Enabled)
            return;
        _barGraph.AddValue(value, redraw);
        _seenMaxValue = Math.Max(_seenMaxValue, value);
        Show(_maxValueText, MaxValuePrefix, _seenMaxValue);
        Show(_currValueText, CurrValuePrefix, value);
    }

    void Show(Label label, string prefix, float value)
    {
        label.Text = prefix + value.ToString("0.#", CultureInfo.InvariantCulture);
        // The limit itself is fine, as in the graph. With 370, after 400 and then 300 the highest
        // is in ValueFail and the current in ValueOK.
        label.Color = MaxTolerableValue < value ? ValueFail : ValueOK;
    }
}
