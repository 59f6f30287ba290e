using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The shortcuts that a section allows, by their names in ShortcutsManager.master.xml.</summary>
public class ShortcutsSettings : SettingsAsset
{
    [Stored] string[] _allowedShortcuts = [];

    public IReadOnlyList<InputAction> AllowedShortcuts => Array.ConvertAll(_allowedShortcuts, ShortcutsManager.Instance.Find).OfType<InputAction>().ToList();
}
