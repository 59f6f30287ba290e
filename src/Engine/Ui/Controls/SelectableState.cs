namespace Vantro.Engine.Ui;

/// <summary>What a control looks like to the player.</summary>
public enum SelectableState
{
    Normal,
    Hovered,
    Pressed,

    /// <summary>Has the keyboard.</summary>
    Selected,
    Disabled,
}
