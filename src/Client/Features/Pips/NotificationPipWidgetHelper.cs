/*
 * Passes a stored filter to the badge it finds, on creation, on enabling and whenever PipType is
 * set; ShowMark instead takes that badge out of the manager's hands.
 */
namespace Vantro.Orvex.Notifications;

/// <summary>Tells the badge somewhere below it what to count.</summary>
public class NotificationPipWidgetHelper : Behaviour
{
    [Stored] PipTypeFilter? _pipType;

    NotificationPipWidget? _pipWidget;

    /// <summary>
    /// Searches inactive children too, and searches again as long as none is found.
    /// </summary>
    public NotificationPipWidget? PipWidget => _pipWidget == null ? _pipWidget = GetComponentInChildren<NotificationPipWidget>(true) : _pipWidget;

    public PipTypeFilter? PipType
    {
        get => _pipType;
        set
        {
            _pipType = value;
            UpdatePip();
        }
    }

    protected override void OnCreated() => UpdatePip();

    protected override void OnEnabled() => UpdatePip();

    public void UpdatePip()
    {
        if (PipWidget != null && _pipType != null)
            PipWidget.PipType = _pipType;
    }

    /// <summary>A mark of its own, which no count moves.</summary>
    public void ShowMark(bool visible)
    {
        // A count of 0 hides the mark. From here on PipManager skips this badge until
        // ControlledByPipManager is true again.
        if (PipWidget != null)
            (PipWidget.ControlledByPipManager, PipWidget.IconType, PipWidget.Count) = (false, PipNotificationIconType.ExclamationMark, visible ? 1 : 0);
    }
}
