namespace Vantro.Client.UI;

/// <summary>Lets an element that covers the one that wants to be held pass the press on.</summary>
public class TapAndHoldRelayController : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    [Stored] TapAndHoldController _tapAndHoldController;

    public void OnPointerDown(PointerEvent e) => _tapAndHoldController.OnPointerDown(e);

    public void OnPointerUp(PointerEvent e) => _tapAndHoldController.OnPointerUp(e);

    public void OnPointerExit(PointerEvent e) => _tapAndHoldController.Cancel();
}
