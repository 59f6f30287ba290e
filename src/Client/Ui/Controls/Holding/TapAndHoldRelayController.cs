#nullable disable
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>For an element that covers the one that wants to be held.</summary>
public class TapAndHoldRelayController : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    [Stored] TapAndHoldController _tapAndHoldController;

    public void OnPointerDown(PointerEvent e)
    {
        if (_tapAndHoldController != null)
            _tapAndHoldController.OnPointerDown(e);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_tapAndHoldController != null)
            _tapAndHoldController.OnPointerUp(e);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (_tapAndHoldController != null)
            _tapAndHoldController.Cancel();
    }
}
