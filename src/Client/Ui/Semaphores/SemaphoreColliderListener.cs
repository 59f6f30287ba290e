namespace Vantro.Client.UI;

/// <summary>Takes no clicks on a thing of the scene while its semaphore is up.</summary>
public class SemaphoreColliderListener : SemaphoreListenerBase
{
    public ColliderEventBroadcaster Collider => Beside(ref field);

    protected override void Initialize() => Collider.OnClick.Add(OnLinkedButtonClick);

    protected override void EnableButton()
    {
        Collider.Enabled = true;
        base.EnableButton();
    }

    protected override void DisableButton()
    {
        Collider.Enabled = false;
        base.DisableButton();
    }
}
