namespace Vantro.Client.UI;

/// <summary>Redraws what stands on its object, and below, whenever it comes on.</summary>
public class ActivationRefresher : Behaviour
{
    [Stored] bool _refreshChildren = true;
    [Stored] bool _refreshInactive;

    protected override void OnEnabled()
    {
        foreach (var handler in _refreshChildren ? GetComponentsInChildren<IRefreshHandler>(_refreshInactive) : GetComponents<IRefreshHandler>())
            handler.RefreshAppearance();
    }
}
