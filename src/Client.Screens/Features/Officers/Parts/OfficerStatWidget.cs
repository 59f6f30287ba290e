namespace Vantro.Orvex.Officers;

public class OfficerStatDataContext(CoreStatType statType)
{
    public int StatNumber { get; set; } = -1;
    public CoreStatType TheStatType => statType;

    /// <summary>How full the slider is, from 0 to 1.</summary>
    public float StatSliderProgress { get; set; }
}

/// <summary>Command, science or engineering, each in its colour.</summary>
public class OfficerStatWidget : Widget<OfficerStatDataContext>
{
    [Stored] TextLocalizer _statName;
    [Stored] TextLocalizer _statNumber;
    [Stored] ImageSelector _statIcon;
    [Stored] Slider _statSlider;

    /// <summary>Whatever takes the colour of the stat.</summary>
    [Stored] ColourSelector[] _statColours = [];

    protected override void SetWidgetData()
    {
        _statName.SetIdentifierParams(m_context.TheStatType switch { CoreStatType.Engineering => "engineering", CoreStatType.Science => "science", _ => "command" });
        _statNumber.SetTextParameters(m_context.StatNumber);
        _statIcon.SetIdentifierParams((int)m_context.TheStatType);
        _statSlider.NormalizedValue = m_context.StatSliderProgress;
        foreach (var colour in _statColours)
            colour.SetIdentifierParams(m_context.TheStatType.ToString());
    }

    protected override void ClearWidgetData()
    {
        _statSlider.NormalizedValue = 0;
    }
}
