namespace Vantro.Client.UI;

/// <summary>Takes no clicks on a thing of the scene while its semaphore is up.</summary>
public class SemaphoreColliderListener : SemaphoreListenerBase
{
    ColliderEventBroadcaster? _collider;

    public ColliderEventBroadcaster Collider => _collider != null ? _collider : _collider = GetComponent<ColliderEventBroadcaster>()!;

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
