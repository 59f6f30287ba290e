using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.HUD;

[NotBuilt]
public class HUDSettings : SettingsAsset
{
    public void SetState()
    {
    }
}
