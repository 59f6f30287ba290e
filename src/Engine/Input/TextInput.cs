namespace Vantro.Engine.Input;

/// <summary>Tells the host whether the player is typing, and where, so that input methods show up beside the caret.</summary>
public static class TextInput
{
    private static int lastFrame = -1;

    /// <summary>The caret's place in pixels of the screen; null when no text field has the keyboard.</summary>
    public static Rect? Area { get; internal set; }

    /// <summary>True also in the frame in which a key ended the typing, so that the key does nothing else.</summary>
    public static bool IsActive => Area is not null || lastFrame == Clock.Frame;

    internal static void End() => (Area, lastFrame) = (null, Clock.Frame);
}
