namespace Vantro.Client.UI;

/// <summary>Clears the semaphore that the screen's context names, when the screen has been shown, and when it goes.</summary>
public class DisableSemaphoreViewController : ViewController<IDisableSemaphoreDetails>
{
    protected override void OnCreated()
    {
        base.OnCreated();
        if (canvasController != null)
            canvasController.DidShowEvent += OnDidShow;
    }

    protected override void AboutToHide() => DisableSemaphore();

    void OnDidShow(IVisibilityHandler screen, object? context) => DisableSemaphore();

    void DisableSemaphore()
    {
        if (CanvasContext?.SempahoreToDisableCategory is not { } category)
            return;

        if (CanvasContext.SempahoreToDisableIdentifier is { } identifier)
            SemaphoreManager.ClearSemaphore(category, identifier);
        else
            SemaphoreManager.ClearSemaphore(category);
    }
}
