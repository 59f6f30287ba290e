using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine.Input;

namespace Vantro.Orvex.HUD;

[NotBuilt]
public class ShortcutsLocaleSettings
{
    public LocaleTextContext GetLocaleTextContextForBinding(InputBinding binding) => null;
}
