namespace Vantro.Client.UI;

/// <summary>Lets a control of a template redraw its screen.</summary>
public class RefreshCanvasViewController : ViewController<object>
{
    public void RefreshCanvasAppearance() => canvasController.RefreshAppearance();
}
