/*
 * Lists, adds, removes and moves the sign-in methods of a master account, with the ids and session
 * passed in by the caller instead of read from the slots. Only the list is kept, in AuthMethods of
 * the chosen slot. The changes report just a 0 on success and leave that list as it was, so it has
 * to be fetched again to show them.
 */
using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Services;

// The ways in which a person may sign in to the master account.
public partial class AccountService
{
    public void GetAuthMethodsForAccount(string masterId, string sessionId, CallbackContainer<AuthMethodList?> callbacks, bool setPrimary) =>
        Query(CreateQuery(GamePlatformEndpoints.AUTH_METHODS, masterId, sessionId), callbacks,
            () => Slot(setPrimary).AuthMethods = Models.TakeVolatileModel<AuthMethodList>());

    public void AddAuthMethodToAccount(string masterId, string sessionId, string username, string password, string source, CallbackContainer<int> callbacks)
    {
        var form = new Dictionary<string, string>
        {
            ["session_id"] = sessionId, ["username"] = username, ["password"] = password, ["source"] = source,
        };
        Dispatch(CreateFormRequest(GamePlatformEndpoints.AUTH_METHODS, [masterId], form), callbacks, () => 0);
    }

    public void RemoveAuthMethodFromAccount(string masterId, string sessionId, string username, string method, CallbackContainer<int> callbacks)
    {
        var form = new Dictionary<string, string> { ["session_id"] = sessionId };
        // The path wants the method before the user name, the other way round from this method's
        // parameters.
        Dispatch(CreateFormRequest(GamePlatformEndpoints.DELETE_AUTH_METHOD, [masterId, method, username], form), callbacks, () => 0);
    }

    /// <summary>Moves a way of signing in from the account that has it to the account of another session.</summary>
    public void SwapAuthMethodToAccount(string sourceMasterId, string sourceSessionId, string authSource, string username, string password,
        string targetSessionId, CallbackContainer<int> callbacks)
    {
        Debug.LogError("Swapping account here");
        // The path names the source account and method, while the receiving account is known only
        // by its session.
        var form = new Dictionary<string, string>
        {
            ["session_id"] = sourceSessionId, ["target_session"] = targetSessionId, ["password"] = password,
        };
        Dispatch(CreateFormRequest(GamePlatformEndpoints.AUTH_METHOD, [sourceMasterId, authSource, username], form), callbacks, () => 0);
    }
}
