/*
 * Fulfils ICustomerSupportService with empty methods, so that callers may go through the usual
 * calls in any order without asking whether help exists. GetPushOrigin gives null, which by the
 * interface means that no pushed messages come.
 */
namespace Halvane;

/// <summary>Stands in for a game without help.</summary>
public class StubCustomerSupportService : ICustomerSupportService
{
    public string? GetPushOrigin() => null;

    public void Init()
    {
    }

    public void RegisterPushToken(string token)
    {
    }

    public void Login(string? userId)
    {
    }

    public void LogOut()
    {
    }

    public void ShowHelp()
    {
    }

    public void StartSupportConversation()
    {
    }

    public void AddCustomMetadata(string key, string? value)
    {
    }

    public void OnApplicationPause(bool paused)
    {
    }

    public void OnApplicationFocus(bool hasFocus)
    {
    }

    public void OnApplicationQuit()
    {
    }
}
