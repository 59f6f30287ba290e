namespace Vantro.Orvex.Game;

/// <summary>What the platform says about the game: its servers, their names and states, and how fresh the texts are.</summary>
public class GatewayManager : MonoSingleton<GatewayManager>
{
    const string UnknownServerInstanceName = "UNKNOWN";

    CachedService<GatewayService> _gatewayServiceCache;
    CachedService<AccountService> _accountServiceCache;

    public ProductInfoHolder? GameInfo => _gatewayServiceCache.Service?.GameInfo;
    public string CurrentServerInstanceName => GameInfo?.Product?.CurrentInstance?.Name ?? UnknownServerInstanceName;
    public string HomeServerInstanceName => GameInfo?.Product?.HomeInstance?.Name ?? UnknownServerInstanceName;
    public CacheHints? TranslationCacheInfo => GameInfo?.CacheHints;

    public bool IsGameInfoFresh(int maxFreshnessDuration) => _gatewayServiceCache.Required.IsGameInfoFresh(maxFreshnessDuration);

    /// <summary>A transfer changes what the player may see, so then the platform must know who asks.</summary>
    public void RequestGameInfo(CallbackContainer<int> callbacks) => _gatewayServiceCache.Required.RequestGameInfo(
        callbacks, sendAccountId: SectionManager.Current is SectionID.ServerTransfer or SectionID.ServerTransferProgress);

    public void RequestGameInfoByUrl(string baseUrl, CallbackContainer<int> callbacks) =>
        _gatewayServiceCache.Required.RequestGameInfoByUrl(baseUrl, callbacks);

    /// <summary>Whether the player is at home, may leave it, and can pay for the way to another server.</summary>
    public bool IsServerTransferAvailable()
    {
        if (GameInfo?.Product is not { } product)
        {
            Debug.LogError("GatewayManager:IsServerTransferAvailable() GameInfo is NULL");
            return false;
        }

        if (product.HomeInstance == null)
            product.HomeServerInstanceId = (uint)_accountServiceCache.Required.GetHomeServerInstanceId();
        if (product.HomeInstance == null)
        {
            Debug.LogError("GatewayManager:IsServerTransferAvailable() HomeInstance is not known, even after a retry");
            return false;
        }

        if (!LocalPlayer.IsAtHome ||
            SpecManager.Instance.GetServerTransferConfig()?.GetServerTransferCost(LocalPlayer.Level, out _) is not { } cost)
            return false;

        var owned = PlayerResourcesManager.Instance.TryGetOwnedResourceByID(cost.ResourceId, out var resource) ? resource.Amount : 0;
        return product.HomeInstance.CanTransferOut && owned >= cost.ResourceAmt;
    }

    protected override void Initialize() => LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStartedEventHandler;

    void OnGameSessionStartedEventHandler() => _gatewayServiceCache.Required.RequestGameInfo(
        new CallbackContainer<int>(
            _ => Announce(),
            error =>
            {
                Debug.LogErrorFormat("GatewayManager:OnGameSessionStartedEventHandler() Failed to refresh GameInfo ({0})", error);
                Announce();
            }),
        sendAccountId: true);

    /// <summary>Marks the player's servers in what is known, be it new or old, and tells everybody.</summary>
    void Announce()
    {
        if (GameInfo?.Product is { } product)
        {
            product.HomeServerInstanceId = (uint)_accountServiceCache.Required.GetHomeServerInstanceId();
            product.CurrentServerInstanceId = (uint)GameWorldManager.Instance.GameWorldId;
        }

        LifecycleManagerEvents.TriggerGameInfoRetrievedEvent(GameInfo);
    }
}
