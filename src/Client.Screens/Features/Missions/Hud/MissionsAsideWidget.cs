namespace Vantro.Orvex.HUD;

/// <summary>How far another mission has got than the one of the notice, and what is new today: told for a moment behind the words of the button that leads to all of them.</summary>
public sealed class MissionsAsideWidget : Widget<MissionsNotificationPopoutDataContext>
{
    /// <summary>Seconds for which it stays.</summary>
    [Stored] float _time = 6;
    [Stored] TextLocalizer _mission;
    [Stored] TextLocalizer _reached;
    [Stored] MissionsLocaleSettings _localeSettings;

    float _secondsLeft;

    public static HubEvent TellingChangedEvent;

    /// <summary>Whether the button tells something, for which it takes the room to its right.</summary>
    public static bool IsTelling { get; private set; }

    /// <summary>What it tells; null for nothing.</summary>
    public MissionsNotificationPopoutDataContext? News => m_context;

    protected override void OnDidBindContext()
    {
        _secondsLeft = _time;
        Show(true);
    }

    protected override void OnAboutToReleaseContext() => Show(false);

    protected override void OnUpdate()
    {
        if (m_context != null && (_secondsLeft -= Clock.UnscaledDelta) <= 0)
            ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        LocaleTextContext? title = null;
        if (m_context.MissionData is not { } mission || !_localeSettings.TryGetLocale(mission.Type, ref title))
            return;
        _mission.SetContext(new LocaleTextContext(title!) { IdentifierParameters = [MissionsLocaleSettings.TextIdOf(mission)] });
        if (m_context.ObjectiveData?.Progress is { } progress)
            _reached.SetTextParameters(progress.CurrentValue, progress.MaxValue);
    }

    void Show(bool isTelling)
    {
        _mission.SceneObject.SetActive(isTelling);
        _reached.SceneObject.SetActive(isTelling && m_context.ObjectiveData?.Progress != null);
        IsTelling = isTelling;
        TellingChangedEvent.Raise();
    }
}
