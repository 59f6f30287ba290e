namespace Vantro.Orvex.HUD;

/// <summary>A key of a shortcut that the player wants to change.</summary>
public class InputBindingModificationPopupContext(InputAction inputAction, int bindingIndex)
{
    public InputAction InputAction => inputAction;
    public int BindingIndex => bindingIndex;
    public InputBinding InputBinding => inputAction.Bindings[bindingIndex];
}
