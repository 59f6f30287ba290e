/*
 * Shows one StatElement for the bound data, with optional labels for the present and the compared
 * value. Binding prepares the description parameters and labels, and SetWidgetData writes the
 * values. Compare stores other data with its level and redraws at once, so SetWidgetData can take
 * both from the fields.
 */
namespace Vantro.Orvex.Stats;

/// <summary>A stat as a widget of its own, for lists.</summary>
public class StatElementWidget : Widget<IStatData>, ICompareHandler<IStatData>
{
    const int NoLevel = -1;

    [Stored(Optional = true)] TextLocalizer? _value;

    /// <summary>The value after the change. There only while something is compared.</summary>
    [Stored(Optional = true)] TextLocalizer? _plusValue;
    [Stored] protected StatElement _element = new();

    IStatData? _comparedContext;
    int _comparedContextLevel = NoLevel;

    public IStatData? ComparedContext => _comparedContext;
    public StatLocaleSetting? StatLocaleSetting { get => _element.LocaleSettings; set => _element.LocaleSettings = value; }

    protected override void OnStarted() => _element.Initialise();

    /// <summary>
    /// Takes the level from the data itself; callers who want another one use the overload below.
    /// </summary>
    public void Compare(IStatData? data) => Compare(data, AbstractStatWidget.LevelOf(data));

    public void Compare(IStatData? data, int level)
    {
        (_comparedContext, _comparedContextLevel) = (data, level);
        RefreshAppearance();
    }

    /// <summary>
    /// Only forgets the comparison and does not redraw; the compared value stays on screen until
    /// the next refresh.
    /// </summary>
    public void ReleaseComparedData() => (_comparedContext, _comparedContextLevel) = (null, NoLevel);

    protected override void OnDidBindContext()
    {
        // Covers a binding that comes before OnStarted, since SetLabels needs initialised options.
        if (!_element.Initialised)
            _element.Initialise();
        AbstractStatWidget.GetAndSetDescriptionParams(_element, m_context);
        _element.SetLabels("");
    }

    protected override void OnAboutToReleaseContext()
    {
        // The stored comparison goes first, so that the next context is not compared with data
        // meant for this one.
        ReleaseComparedData();
        _element.ReleaseComparedData();
        _element.ReleaseData();
    }

    protected override void SetWidgetData()
    {
        var (type, current) = (_element.StatType, m_context.GetStat(_element.StatType));
        var compared = _comparedContext == null ? null : StatGroupWidget.At(_comparedContext, type, _comparedContextLevel);
        if (_value != null)
            _value.SetTextParameters(current.CurrentValue);
        if (_plusValue != null)
        {
            _plusValue.SceneObject.SetActive(compared != null);
            if (compared != null)
                _plusValue.SetTextParameters(compared.CurrentValue);
        }

        // While comparing, the highlight is asked of the compared data at its level, not of the
        // bound data.
        if (compared != null)
            _element.SetValues(DataProvider, current, compared, StatGroupWidget.IsHighlighted(_comparedContext!, type, _comparedContextLevel));
        else
            _element.SetValues(DataProvider, current, m_context.IsHighlighted(type));
        _element.RefreshAppearance();
    }
}
