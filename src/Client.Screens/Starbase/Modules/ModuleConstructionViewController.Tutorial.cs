namespace Vantro.Orvex.Starbase.UI;

/// <summary>During lessons a collected module leads back to the station.</summary>
public partial class ModuleConstructionViewController
{
    const int None = -1;

    int _ftueActionSemaphoreCategory = None;
    long _ftueActionSemaphoreInstanceId = None;

    void HandleButtonClicked(GenericButtonWidget button, ActionBehaviour requestedBehaviour)
    {
        if (!requestedBehaviour.HasFlag(ActionBehaviour.Collect) || !TutorialManager.IsBlockingInput)
            return;

        StopListening();
        SemaphoreManager.SemaphoreReleasedWithReasonEvent += FtueOnlySemaphoreListeningCallback;
        SemaphoreManager.SemaphoreTimeoutEvent += FtueOnlySemaphoreTimeoutListeningCallback;
        (_ftueActionSemaphoreCategory, _ftueActionSemaphoreInstanceId) = (button.SemaphoreButtonListener.CategoryIdentifier, button.SemaphoreButtonListener.InstanceIdentifier);
    }

    void FtueOnlySemaphoreListeningCallback(int category, long instance, SemaphoreManager.Reason reason)
    {
        if (category != _ftueActionSemaphoreCategory || instance != _ftueActionSemaphoreInstanceId)
            return;
        StopListening();
        if (reason == SemaphoreManager.Reason.Success)
            BackToStation();
    }

    void FtueOnlySemaphoreTimeoutListeningCallback(int category, long instance)
    {
        if (category == _ftueActionSemaphoreCategory && instance == _ftueActionSemaphoreInstanceId)
            StopListening();
    }

    void StopListening()
    {
        SemaphoreManager.SemaphoreReleasedWithReasonEvent -= FtueOnlySemaphoreListeningCallback;
        SemaphoreManager.SemaphoreTimeoutEvent -= FtueOnlySemaphoreTimeoutListeningCallback;
        (_ftueActionSemaphoreCategory, _ftueActionSemaphoreInstanceId) = (None, None);
    }
}
