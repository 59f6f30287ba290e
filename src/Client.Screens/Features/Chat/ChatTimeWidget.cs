/*
 * Shows the age of a message and keeps it current while its widget is bound. Binding puts the
 * widget into a static set and releasing takes it out, while one countdown, driven by the
 * lifecycle update, serves the whole set. The update is subscribed only while the set has members.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Chat;

/// <summary>How long ago something was said, which is seconds since 1970.</summary>
public class ChatTimeWidget : Widget<long>
{
    const int SecondsInMinute = 60;
    static readonly LocaleTextContext JustNow = new("chat_now", "chat");

    [Stored] TextLocalizer _timeLabel;

    protected override void OnDidBindContext() => ChatTimeWidgetRegistrar.Register(this);

    protected override void OnAboutToReleaseContext() => ChatTimeWidgetRegistrar.Unregister(this);

    protected override void SetWidgetData() => UpdateTimeStamp(DateTimeUtils.ToUnix(DateTimeUtils.UtcNow));

    /// <summary>
    /// Both times are in seconds. An age of 59, or a time ahead of now, gives the fixed text; an
    /// age of 60 goes to the localizer as milliseconds.
    /// </summary>
    public void UpdateTimeStamp(long now) => _timeLabel.SetContext(now - m_context < SecondsInMinute ? JustNow
        : new LocaleTextContext("chat_time", "chat") { TextParameters = [LocaleUtilities.LocalizeTimeToSpans((now - m_context) * DateTimeUtils.MILLISECONDS_IN_SECOND)] });
}

/// <summary>Brings all times of the chat up to date, once a minute.</summary>
static class ChatTimeWidgetRegistrar
{
    const float TimeBetweenUpdates = 60;

    static readonly HashSet<ChatTimeWidget> RegisteredTimeWidgets = [];
    static float _timeUntilNextUpdate;

    public static void Register(ChatTimeWidget widget)
    {
        // The first widget starts the countdown. A later one joins it midway, so its first refresh
        // can come in less than a minute.
        if (RegisteredTimeWidgets.Count == 0)
        {
            _timeUntilNextUpdate = TimeBetweenUpdates;
            LifecycleManagerEvents.LifecycleUpdatedEvent += Update;
        }
        RegisteredTimeWidgets.Add(widget);
    }

    public static void Unregister(ChatTimeWidget widget)
    {
        if (RegisteredTimeWidgets.Remove(widget) && RegisteredTimeWidgets.Count == 0)
            LifecycleManagerEvents.LifecycleUpdatedEvent -= Update;
    }

    static void Update()
    {
        _timeUntilNextUpdate -= Clock.Delta;
        if (_timeUntilNextUpdate > 0)
            return;

        _timeUntilNextUpdate = TimeBetweenUpdates;
        var now = DateTimeUtils.ToUnix(DateTimeUtils.UtcNow);
        // Nothing called from here may register a widget, because adding to the set during the
        // loop throws.
        foreach (var widget in RegisteredTimeWidgets)
        {
            if (widget.IsActiveAndEnabled)
                widget.UpdateTimeStamp(now);
        }
    }
}
