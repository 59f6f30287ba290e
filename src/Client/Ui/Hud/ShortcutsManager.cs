using Vantro.Client.Core;

namespace Vantro.Orvex.HUD;

[NotBuilt]
public class ShortcutsManager
{
    public static ShortcutsManager Instance { get; } = new();

    public void SetSettings(ShortcutsSettings settings)
    {
    }
}
