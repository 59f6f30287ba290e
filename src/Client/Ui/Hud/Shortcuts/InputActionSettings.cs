using System;

namespace Vantro.Orvex.HUD;

/// <summary>A shortcut: its name, its first key, and what it does.</summary>
[Serializable]
public class InputActionSettings
{
    /// <summary>The shortcut's name, which is that of its text, too.</summary>
    [Stored] public string Name = "";

    /// <summary>
    /// As <see cref="ControlPath"/> has it, without the keyboard before it; several with blanks between them. Empty for one that only the player gives a
    /// key.
    /// </summary>
    [Stored] public string Key = "";

    /// <summary>Otherwise something else hears the keys, and here they are only reserved for it.</summary>
    [Stored] public bool Enabled = true;

    /// <summary>The player may choose another key, and take this one for another shortcut.</summary>
    [Stored] public bool IsOverridable = true;
    [Stored] public EngineEvent ActionEvent = new();

    /// <summary>Made when the shortcuts start.</summary>
    public InputAction? InputAction { get; set; }
}
