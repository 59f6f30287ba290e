namespace Vantro.Orvex.Accounts;

/// <summary>Follows the server when it wants another generation of account requests.</summary>
public class ClientConfigurationHandler
{
    readonly AccountSystem _accountSystem;

    public ClientConfigurationHandler(AccountSystem accountSystem)
    {
        _accountSystem = accountSystem;
        PlatformEvents.PlatformConfigUpdatedEvent += OnPlatformConfigUpdated;
    }

    void OnPlatformConfigUpdated()
    {
        if (!_accountSystem.Ready)
            return;

        var prescribed = (APIVersion)(_accountSystem.ServiceRegistry.GetService<PlatformSettingsService>()?.PlatformConfig?.UserConfig?.LoginAPIVersion ?? 0);
        if (prescribed is APIVersion.Version1 or APIVersion.Version2)
            _accountSystem.CurrentApiVersion = prescribed;
    }
}
