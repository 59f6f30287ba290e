namespace Vantro.Engine.Ui;

public enum TextLines
{
    Single,

    /// <summary>Wraps, while the enter key ends the input.</summary>
    MultiSubmit,

    /// <summary>Wraps, and the enter key starts a new line.</summary>
    MultiNewline,
}
