using System;

namespace Vantro.Engine.Input;

/// <summary>A key or button that triggers an action. The player's choice lies over the authored one.</summary>
public sealed class InputBinding
{
    /// <summary>Names the binding in saved choices; the action's name and the binding's place when none is authored.</summary>
    [Stored] public string Id = "";

    [Stored] public string Path = "";

    /// <summary>Name of a part such as "positive" in a binding of several keys.</summary>
    [Stored] public string Name = "";

    [Stored] public string Interactions = "";

    /// <summary>Several keys that act as one axis: the parts follow it in the list.</summary>
    [Stored] public bool IsComposite;

    [Stored] public bool IsPartOfComposite;

    /// <summary>Null without a choice of the player's; empty when the player took the key away.</summary>
    public string? OverridePath { get; set; }

    public string? OverrideInteractions { get; set; }

    public string EffectivePath => OverridePath ?? Path;

    public string EffectiveInteractions => OverrideInteractions ?? Interactions;

    internal float Read()
    {
        var value = EffectivePath.Length == 0 ? 0 : ControlPath.Read(EffectivePath);
        return string.Equals(Name, "negative", StringComparison.OrdinalIgnoreCase) ? -value : value;
    }
}
