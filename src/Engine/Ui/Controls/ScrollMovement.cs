namespace Vantro.Engine.Ui;

public enum ScrollMovement
{
    /// <summary>Can be pulled beyond the ends and springs back.</summary>
    Elastic,

    /// <summary>Stops at the ends.</summary>
    Clamped,

    /// <summary>Has no ends.</summary>
    Free,
}
