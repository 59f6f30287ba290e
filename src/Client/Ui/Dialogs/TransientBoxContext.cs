namespace Vantro.Client.UI;

/// <summary>A word to the player that goes by itself.</summary>
public class TransientBoxContext
{
    public TransientLabelContext Message = new();
    public GameEvents ShowSoundEvent = GameEvents.UI_Overall_TRANSIENT_BOX_DIALOGUE_SHOW;
    public GameEvents HideSoundEvent = GameEvents.UI_Overall_TRANSIENT_BOX_DIALOGUE_HIDE;
    public GameEvents AddMessageEvent = GameEvents.UI_Overall_TRANSIENT_BOX_MESSAGE_APPEAR;
    public GameEvents RemoveMessageEvent = GameEvents.UI_Overall_TRANSIENT_BOX_MESSAGE_HIDE;
}
