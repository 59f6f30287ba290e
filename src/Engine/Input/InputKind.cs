/*
 * Tells what an InputEvent reports, and so how its Code is meant.
 */
namespace Vantro.Engine.Input;

public enum InputKind
{
    KeyDown,
    KeyUp,
    Text,
    Composition,
    MouseMove,
    MouseDown,
    MouseUp,
    Wheel,
    TouchDown,
    TouchMove,
    TouchUp,
    TouchCancel,
}
