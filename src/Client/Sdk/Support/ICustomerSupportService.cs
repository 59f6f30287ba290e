namespace Halvane;

/// <summary>A company that helps players. Its package registers it before <see cref="CustomerSupportPackage"/> starts.</summary>
public interface ICustomerSupportService
{
    void Init();
    void RegisterPushToken(string token);

    /// <summary>How its pushed messages sign themselves; null when it sends none.</summary>
    string? GetPushOrigin();

    void Login(string? userId);
    void LogOut();
    void ShowHelp();
    void StartSupportConversation();
    void AddCustomMetadata(string key, string? value);
    void OnApplicationPause(bool paused);
    void OnApplicationFocus(bool hasFocus);
    void OnApplicationQuit();
}
