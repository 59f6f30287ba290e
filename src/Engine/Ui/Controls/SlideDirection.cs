namespace Vantro.Engine.Ui;

/// <summary>Where a slider or scroll bar grows to.</summary>
public enum SlideDirection
{
    Right,
    Left,
    Up,
    Down,
}
