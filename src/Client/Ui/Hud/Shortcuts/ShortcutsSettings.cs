using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Engine.Input;

namespace Vantro.Orvex.HUD;

/// <summary>The shortcuts that a section allows.</summary>
public class ShortcutsSettings : SettingsAsset
{
    [Stored] List<InputAction> _allowedShortcuts = [];

    public IReadOnlyList<InputAction> AllowedShortcuts => _allowedShortcuts;
}
