/*
 * Passes the game's calls on to the chosen provider, and reports itself unavailable when that
 * provider is only the stub.
 */
namespace Halvane;

public class CustomerSupportApi(ICustomerSupportService providerService) : ICustomerSupportApi
{
    public bool IsAvailable => providerService is not StubCustomerSupportService;

    public void ShowHelp() => providerService.ShowHelp();
    public void StartSupportConversation() => providerService.StartSupportConversation();
    public void AddCustomMetadata(string key, string? value) => providerService.AddCustomMetadata(key, value);
}
