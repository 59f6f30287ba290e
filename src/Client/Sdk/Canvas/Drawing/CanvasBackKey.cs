namespace Halvane.Canvas;

/// <summary>The back key closes what lies on the canvas. Until then it does nothing to the screens behind it.</summary>
public class CanvasBackKey : Behaviour
{
    bool _couldGoBack;

    static ScreenManager Screens => ScreenManager.Instance;

    protected override void OnEnabled()
    {
        if (!ScreenManager.Initialized)
            return;
        _couldGoBack = Screens.BackButtonEnabled;
        Screens.BackButtonEnabled = false;
    }

    protected override void OnDisabled()
    {
        if (ScreenManager.Initialized)
            Screens.BackButtonEnabled = _couldGoBack;
    }

    /// <summary>Comes after the screens have had their look at the key.</summary>
    protected override void OnLateUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
            CanvasPackage.SchemaRenderApi!.CloseCanvas();
    }
}
