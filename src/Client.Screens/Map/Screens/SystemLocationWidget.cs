/*
 * Shows or hides a mark over the map for one system and keeps an arrow turned towards it.
 * SetStateBasedOnSection decides whether the mark shows and passes the section on to the context,
 * whose CurrentTargetPosition UpdatePointer and the button then use. Every change of visibility
 * goes through SetVisibility, which sets the pulse along with it.
 */
namespace Vantro.Orvex.Navigation.UI;

/// <summary>A mark for a system that the player is wanted in, with an arrow while it is out of sight. A click leads there.</summary>
public class SystemLocationWidget : Widget<SystemLocationContext>
{
    /// <summary>Whether the mark shows within the system itself, too.</summary>
    [Stored] bool _visibleOnSystemView;
    [Stored] Transform _pointer;
    [Stored] SceneObject _shown;
    [Stored] SceneObject _pulse;
    [Stored] Button _button;

    /// <param name="currentSystem">The one on view.</param>
    public void SetStateBasedOnSection(SectionID section, long currentSystem)
    {
        // In the galaxy a valid context is enough. In a system the mark also needs
        // _visibleOnSystemView and the viewed system to be its own; a missing node address equals
        // no system and hides it.
        var isShown = m_context is { IsValid: true }
            && (section == SectionID.Navigation_Galaxy || section == SectionID.Navigation_System && _visibleOnSystemView && currentSystem == m_context.CurrentNodeAddress?.System);
        if (isShown)
            m_context.SetTargetBasedOnSection(section);
        SetVisibility(isShown);
    }

    /// <summary>Runs once a frame.</summary>
    public void UpdatePointer(NavigationManager map)
    {
        // A hidden mark skips the view test, and its arrow stays as it was last set.
        if (m_context is not { IsValid: true } || !_shown.ActiveSelf)
            return;

        var isAway = MapPointer.IsOutOfView(map, m_context.CurrentTargetPosition, out var direction);
        _pointer.SceneObject.SetActive(isAway);
        if (isAway)
            MapPointer.Turn(_pointer, direction);
    }

    protected override void OnCreated()
    {
        _button.Clicked.Add(OnTargetButtonPressed);
        SetVisibility(false);
    }

    protected override void SetWidgetData() => SetPulse(m_context.IsPulsing);

    protected override void OnAboutToReleaseContext() => SetVisibility(false);

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & SystemLocationContext.DirtyFlagConsts.Pulsing) != 0)
            SetPulse(m_context.IsPulsing);
        if ((dirtyFlags & SystemLocationContext.DirtyFlagConsts.Cleared) != 0)
            SetVisibility(false);
    }

    void SetVisibility(bool isShown)
    {
        _shown.SetActive(isShown);
        // The order matters: OnCreated hides the mark, and with isShown false the context is not
        // touched.
        SetPulse(isShown && m_context.IsPulsing);
    }

    void SetPulse(bool isPulsing)
    {
        _pulse.SetActive(isPulsing);
    }

    void OnTargetButtonPressed()
    {
        if (m_context is { IsValid: true })
            NavigationManager.Current.NavigationCamera.SetFocusPosition(m_context.CurrentTargetPosition);
    }
}
