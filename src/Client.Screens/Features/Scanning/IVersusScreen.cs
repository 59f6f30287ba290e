namespace Vantro.Orvex.Combat;

/// <summary>A screen with the ships of two sides behind it.</summary>
public interface IVersusScreen
{
    /// <summary>Null where there are only words.</summary>
    IVersusScreenLoader? ScreenLoader { get; set; }

    /// <summary>Shows the ships that the screen leaves room for.</summary>
    void UpdateScreenLoader();
}
