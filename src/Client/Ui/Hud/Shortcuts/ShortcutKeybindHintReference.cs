using Vantro.Engine;
using Vantro.Engine.Input;

namespace Vantro.Client.UI;

/// <summary>Where a button could name its key. So far none does: the settings list all keys.</summary>
public class ShortcutKeybindHintReference : Behaviour
{
    public void SetInputAction(InputAction inputAction)
    {
    }
}
