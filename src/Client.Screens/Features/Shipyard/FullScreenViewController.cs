namespace Vantro.Orvex.ShipConstruction;

/// <summary>Puts the panels of a screen away, so that the ship behind them has it for itself, and brings them back.</summary>
public class FullScreenViewController : ViewController<IFullScreenStateContext>
{
    [Stored] VisibilityController _visibilityController;
    [Stored] Button _fullScreenButton;

    protected override void AboutToShow()
    {
        OnClick(_fullScreenButton, OnFullscreenButtonClicked);
        Hear(ref ScreenManager.ClosingOnBack, BringBackPanels);
        SetFullscreenState(CanvasContext?.ShowScreenState != false, CanvasContext?.FullscreenVisibilityEntryPoint ?? 0, 0);
    }

    protected override void AboutToHide()
    {
        if (CanvasContext != null)
            CanvasContext.ShowScreenState = true;
    }

    public void SetFullscreenState(bool showScreen, int entryState, int exitState)
    {
        if (showScreen)
            _visibilityController.Show(entryState);
        else
            _visibilityController.Hide(exitState);
        if (ShipStage.Newest.OrNull() is { } stage)
            stage.HasPanels = showScreen;
        if (CanvasContext != null)
            (CanvasContext.ShowScreenState, CanvasContext.FullscreenVisibilityEntryPoint, CanvasContext.FullscreenVisibilityExitPoint) = (showScreen, entryState, exitState);
    }

    bool BringBackPanels()
    {
        if (_visibilityController.IsShownOrShowing)
            return false;

        SetFullscreenState(true, 0, 0);
        return true;
    }

    void OnFullscreenButtonClicked() => SetFullscreenState(!_visibilityController.IsShownOrShowing, 0, 0);
}
