namespace Vantro.Engine.Ui;

public enum FillMethod
{
    Horizontal,
    Vertical,

    /// <summary>The fill turns around a corner.</summary>
    Radial90,

    /// <summary>Turns around the middle of an edge.</summary>
    Radial180,

    /// <summary>The fill turns around the middle.</summary>
    Radial360,
}
