using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Input;

namespace Vantro.Client.UI;

[NotBuilt]
public class ShortcutKeybindHintReference : Behaviour
{
    public void SetInputAction(InputAction inputAction)
    {
    }
}
