namespace Vantro.Orvex.Chat;

/// <summary>Something to press that tells where it was pressed.</summary>
public class PositionButton : Behaviour, IPointerClickHandler
{
    [Stored] bool _interactable = true;

    public HubEvent<PointerEvent> OnClick;

    public bool Interactable { get => _interactable; set => _interactable = value; }

    public void OnPointerClick(PointerEvent e)
    {
        if (_interactable && e.Button == MouseButton.Left)
            OnClick.Raise(e);
    }
}
