namespace Vantro.Orvex.UI;

/// <summary>Whether a screen shows its panels, or only what lies behind them. The next screen that takes the same context goes on with it.</summary>
public interface IFullScreenStateContext
{
    bool ShowScreenState { get; set; }

    /// <summary>The way by which the panels come in.</summary>
    int FullscreenVisibilityEntryPoint { get; set; }

    /// <summary>The way by which they go.</summary>
    int FullscreenVisibilityExitPoint { get; set; }
}
