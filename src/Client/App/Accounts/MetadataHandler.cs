namespace Vantro.Orvex.Accounts;

/// <summary>Changes what the server keeps about the player. Nothing is sent while the accounts aren't ready.</summary>
public class MetadataHandler
{
    readonly AccountSystem _accountSystem;

    public MetadataHandler(AccountSystem accountSystem) => _accountSystem = accountSystem;

    public void SetAccountName(string languageCode, string newName, CallbackContainer<int> callbacks)
    {
        if (_accountSystem.Ready)
            _accountSystem.AccountServiceCache.SetAccountName(languageCode, newName, callbacks);
    }

    public void SetAccountLanguage(string languageCode, CallbackContainer<int> callbacks)
    {
        if (_accountSystem.Ready)
            _accountSystem.AccountServiceCache.SetAccountLanguage(languageCode, callbacks);
    }
}
