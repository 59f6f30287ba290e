namespace Halvane.Tessaro;

/// <summary>What a command of a test is about. The numbers are stored.</summary>
public enum TessaroCommandType
{
    Invalid, AwaitObjectActive, AwaitObjectInactive, ClickElement, ClickTextElement, PopulateInputField, Wait, AwaitObjectStationary, ExecuteTest, BeginDrag, Drop,
    CheatCommand, ClickNativeTextElement, ClickNativeCloseOverlay, DragSlider
}
