namespace Vantro.Engine.Ui;

/// <summary>Where children stand in a group that has more room than they take.</summary>
public enum LayoutAlign
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}
