/*
 * Answers each query with false and does nothing on each command, so callers can use it without a
 * panel opening or a point being selected.
 */
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationInteractionUIViewController : Behaviour
{
    public bool IsObjectViewerOpen => false;

    public bool IsPointOnObjectViewer(Vector2 screenPoint) => false;

    public void HideInteraction()
    {
    }

    public void HideSetCourseWidget()
    {
    }

    public void ResetInteractionData(bool refreshAppearance)
    {
    }

    public bool CanSelectPOI() => false;

    public void SelectPOI(POI poi)
    {
    }
}
