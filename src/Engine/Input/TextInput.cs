namespace Vantro.Engine.Input;

/// <summary>Tells the host whether the player is about to type, and where, so that input methods show up beside the caret.</summary>
public static class TextInput
{
    /// <summary>The caret's place in pixels of the screen; null when no text field has the keyboard.</summary>
    public static Rect? Area { get; internal set; }

    public static bool IsActive => Area is not null;
}
