/*
 * Shows what a mining fleet gathers and how far its timer has run. Binding keeps the timer only if
 * the fleet is mining, and OnUpdate moves the slider by it. SetWidgetData chooses the icon and
 * colour of the resource and hands the timer to the optional timer widget.
 */
namespace Vantro.Client.UI;

/// <summary>What a fleet mines, and for how long.</summary>
public class MiningProgressWidget : Widget<FleetPlayerData>
{
    [Stored] ImageSelector _typeIcon;
    [Stored] ColourSelector _typeColour;
    [Stored(Optional = true)] TimerWidget? _timerWidget;
    [Stored] Slider _slider;

    CachedService<SpecService> _specService;
    ITimerData? _timer;

    protected override void OnUpdate()
    {
        if (_timer == null)
            return;
        var total = _timer.TotalDuration.TotalSeconds;
        // The share that has passed: with 15 of 60 seconds left it is 1 - 15 / 60 = 0.75. A total
        // of zero or less counts as finished and is kept out of the division.
        _slider.Value = total <= 0 ? 1 : (float)(1 - _timer.RemainingTime.TotalSeconds / total);
    }

    protected override void OnDidBindContext()
    {
        if (!m_context.IsMining)
            return;

        _timer = m_context.Timer;
        if (_timerWidget != null)
            _timerWidget.BindDataContext(DataProvider, _timer);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_timerWidget != null)
            _timerWidget.ReleaseDataContext();
        _timer = null;
    }

    protected override void SetWidgetData()
    {
        if (_timerWidget != null && m_context.Timer != null)
        {
            _timerWidget.BindDataContext(DataProvider, m_context.Timer);
            _timerWidget.RefreshAppearance();
        }

        if (m_context.MiningData is { } mining && _specService.Service?.GetResourceSpec(mining.ResourceId) is { } resource)
            ResourceSigns.Show(_typeIcon, _typeColour, resource);
    }
}
