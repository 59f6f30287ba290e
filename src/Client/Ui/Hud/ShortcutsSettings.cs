using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.HUD;

[NotBuilt]
public class ShortcutsSettings : SettingsAsset;
