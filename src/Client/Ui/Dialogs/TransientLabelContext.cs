namespace Vantro.Client.UI;

public class TransientLabelContext
{
    public LocaleTextContext? Message;
    public string RawMessage = "";
    public GameEvents AddMessageEvent = GameEvents.UI_Overall_TRANSIENT_BOX_MESSAGE_APPEAR;
    public GameEvents RemoveMessageEvent = GameEvents.UI_Overall_TRANSIENT_BOX_MESSAGE_HIDE;
}
