using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.GameSettings;

/// <summary>One place of a row, with one of the action's keys or none.</summary>
public class KeybindShortcutOptionItemContext
{
    [MemberNotNullWhen(true, nameof(InputAction))]
    public bool Enabled { get; init; }
    public InputAction? InputAction { get; init; }
    public int BindingIndex { get; init; }
    public bool IsOverridable { get; init; }
}
