using static Vantro.Client.UI.SemaphoreManager;

namespace Vantro.Client.UI;

/// <summary>Clears the semaphore that the screen's context names, when the screen has been shown.</summary>
public class DisableSemaphoreViewController : ViewController<IDisableSemaphoreDetails>
{
    protected override void OnStarted()
    {
        base.OnStarted();
        if (canvasController != null)
            canvasController.DidShowEvent += OnDidShow;
    }

    protected override void OnDestroyed()
    {
        if (m_canvasController != null)
            m_canvasController.DidShowEvent -= OnDidShow;
        base.OnDestroyed();
    }

    void OnDidShow(IVisibilityHandler screen, object context)
    {
        if (CanvasContext?.SempahoreToDisableCategory is not { } category)
            return;

        if (CanvasContext.SempahoreToDisableIdentifier is { } identifier)
            SemaphoreManager.Instance.ClearSemaphore(category, identifier, Reason.Unspecified);
        else
            SemaphoreManager.Instance.ClearSemaphore(category, Reason.Unspecified);
    }
}
