/*
 * Kinds of button; a value that fits none is read as Generic.
 */
namespace Halvane.Canvas;

public enum ButtonType
{
    Generic,
    Close
}
