using System.Collections.Generic;

namespace Vantro.Orvex.GameSettings;

/// <summary>The keys of one action.</summary>
public class KeybindShortcutOptionContext : OptionContext
{
    public override OptionType Type => OptionType.KeybindShortcut;
    public int RowIndex { get; set; }
    public required InputAction InputAction { get; set; }

    /// <summary>Which of the action's bindings are shown, in the order of their places.</summary>
    public required List<int> BindingIndices { get; set; }

    public bool IsOverridable { get; set; }
}
