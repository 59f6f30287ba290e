using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.HUD;

/// <summary>On a screen: which elements of the HUD go well with it.</summary>
public class HudStateController : Behaviour
{
    [Stored] HUDElementsMask _visibleElements;

    public HUDElementsMask VisibleElements => _visibleElements;

    protected override void OnCreated()
    {
        if (GetComponentInParent<CanvasController>(true) == null)
            Debug.LogError("HudStateController requires a CanvasController", this);
    }
}
