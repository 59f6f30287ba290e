namespace Vantro.Engine.Ui;

public enum MoveDirection
{
    None,
    Left,
    Up,
    Right,
    Down,
}
