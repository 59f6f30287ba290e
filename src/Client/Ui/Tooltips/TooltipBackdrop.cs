using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// Lies behind a tooltip and takes the click that closes it. A control that the player clicked gets that click too, unless it is the one that
/// was explained.
/// </summary>
public class TooltipBackdrop : Behaviour, IPointerDownHandler, IPointerClickHandler
{
    readonly List<UiHit> _hits = [];

    [Stored] TooltipViewController _screen;
    [Stored] RectTransform _bubble;

    Component? _explained;
    bool _isOnBubble;

    public void OnPointerDown(PointerEvent e) => (_explained, _isOnBubble) = (_screen.Shown as Component, _bubble.ScreenRect.Contains(e.Position));

    public void OnPointerClick(PointerEvent e)
    {
        // A drag means the scene.
        if (_isOnBubble || _screen.Shown != null && !_screen.IsComing || Vector2.Distance(e.Position, e.PressPosition) >= EventSystem.Current!.DragThreshold)
            return;

        EventSystem.Current.RaycastAll(e, _hits);
        SceneObject? below = _hits.Find(hit => !hit.Object.Transform.IsChildOf(_screen.Transform)).Target;
        var clicked = UiEvents.ListenerAbove<IPointerClickHandler>(below);
        var control = clicked == null ? null : clicked.GetComponent<Selectable>();
        if (control == null || !control.IsInteractable() || _explained != null && control.SceneObject == _explained.SceneObject)
            return;

        // Only a visible screen hears its own button. A click beside all controls leaves the tooltip that still comes.
        if (_screen.IsComing)
            _screen.Close();
        UiEvents.Send(control.SceneObject, e, UiEvents.Down);
        UiEvents.Send(control.SceneObject, e, UiEvents.Up);
        UiEvents.Send(control.SceneObject, e, UiEvents.Click);
    }
}
