#nullable enable
using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.UI;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>Puts the panels of a screen away, so that only the ship is seen, and brings them back.</summary>
public class FullScreenViewController : ViewController<IFullScreenStateContext>
{
    static readonly int HideHash = NameHash.Of("Hide");
    static readonly int ShowHash = NameHash.Of("Show");

    [Stored(Optional = true)] VisibilityController? _visibilityController;
    [Stored(Optional = true)] Button? _fullScreenButton;

    /// <summary>For screens whose panels have no visibility controller.</summary>
    [Stored(Optional = true)] Animator? _stateAnimator;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (_visibilityController != null && _fullScreenButton != null && _stateAnimator != null)
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.UI,
                "{0}::AboutToShow – Cannot show as both the supported and deprecated fields are assigned. Please clear either the visibility controller or the animator and button fields and try again.",
                nameof(FullScreenViewController));
            return;
        }

        if (_visibilityController != null)
        {
            _visibilityController.DidHideEvent += DidHideEventHandler;
            _visibilityController.DidShowEvent += DidShowEventHandler;
        }

        if (_fullScreenButton != null)
        {
            _fullScreenButton.Clicked.Remove(OnFullscreenButtonClicked);
            _fullScreenButton.Clicked.Add(OnFullscreenButtonClicked);
        }

        if (CanvasContext != null)
            SetFullscreenState(CanvasContext.ShowScreenState, CanvasContext.FullscreenVisibilityEntryPoint, 0);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        if (CanvasContext != null)
            CanvasContext.ShowScreenState = true;
        if (_visibilityController != null)
        {
            _visibilityController.DidHideEvent -= DidHideEventHandler;
            _visibilityController.DidShowEvent -= DidShowEventHandler;
        }

        if (_fullScreenButton != null)
            _fullScreenButton.Clicked.Remove(OnFullscreenButtonClicked);
    }

    public void SetFullscreenState(bool showScreen, int entryState, int exitState)
    {
        if (_visibilityController != null)
        {
            if (showScreen)
                _visibilityController.Show(entryState);
            else
                _visibilityController.Hide(exitState);
        }
        else if (_stateAnimator != null)
        {
            if (CanvasContext != null)
                CanvasContext.ShowScreenState = showScreen;
            _stateAnimator.SetTriggerSafe(showScreen ? ShowHash : HideHash);
        }
        else
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.UI, "{0}::SetFullscreenState – Cannot set state as both the visibility controller and the animator fields are null.",
                nameof(FullScreenViewController));
            return;
        }

        if (CanvasContext != null)
            (CanvasContext.FullscreenVisibilityEntryPoint, CanvasContext.FullscreenVisibilityExitPoint) = (entryState, exitState);
        else
            Debug.LogErrorFormat((int)OrvexLogGroups.UI, "{0}::SetFulscreenState – Cannot store state as the canvas context is null!", nameof(FullScreenViewController));
    }

    void OnFullscreenButtonClicked() => SetFullscreenState(CanvasContext is not { ShowScreenState: true }, 0, 0);

    void DidShowEventHandler(IVisibilityHandler panels, object data) => SetShown(true);

    void DidHideEventHandler(IVisibilityHandler panels, object data) => SetShown(false);

    void SetShown(bool isShown)
    {
        if (CanvasContext != null)
            CanvasContext.ShowScreenState = isShown;
    }
}
