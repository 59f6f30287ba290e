using System;

namespace Vantro.Client.UI;

/// <summary>What a text field asks for, and who hears of it.</summary>
public class InputFieldContext
{
    public string PlaceholderText = "TITLE NOT SET";

    /// <summary>Comes back with each refresh of the whole field.</summary>
    public string InitialText = "";

    public Action<string>? OnInputFieldValueChanged;

    /// <summary>The player is done. Never called for an empty text.</summary>
    public Action? OnInputFieldEnd;
    public TextValidation CharacterValidation;
    public CharacterValidator? OnValidateInput;
    public TextContent ContentType;

    /// <summary>An empty text doesn't let the player go.</summary>
    public bool ShouldRefocusOnEnd;

    /// <summary>The caret goes to the end instead of selecting all.</summary>
    public bool ShouldClearTextOnFocus;
    public bool IsMultiLine;
}
