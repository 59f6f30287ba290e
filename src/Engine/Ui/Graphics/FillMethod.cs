namespace Vantro.Engine.Ui;

public enum FillMethod
{
    Horizontal,
    Vertical,

    /// <summary>Turns around a corner.</summary>
    Radial90,

    /// <summary>Turns around the middle of an edge.</summary>
    Radial180,

    /// <summary>Turns around the middle.</summary>
    Radial360,
}
