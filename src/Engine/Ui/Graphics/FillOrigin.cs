namespace Vantro.Engine.Ui;

/// <summary>Where a fill starts.</summary>
public enum FillOrigin
{
    /// <summary>Left, bottom, the lower left corner, or the top of a full turn.</summary>
    Auto,
    Left,
    Bottom,
    Right,
    Top,
    BottomLeft,
    TopLeft,
    TopRight,
    BottomRight,
}
