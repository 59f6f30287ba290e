namespace Vantro.Engine.Text;

/// <summary>Start is left in a text that reads from left to right, and right in one that reads from right to left.</summary>
public enum TextAlignment
{
    Start,
    Center,
    End,
    Left,
    Right,
    Justified,
}
