using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Core;

/// <summary>
/// Decides what a finally failed request means for the player. A feature's own handler comes first; otherwise the
/// client reloads, shows a dialog or quietly fetches the whole state again.
/// </summary>
public partial class GsErrorHandler : IGSErrorHandler
{
    const string TextCategory = "utility";

    // A sync that fails must not ask for the next one at once: the periodic sync tries again.
    const string SyncPath = "sync";

    readonly Dictionary<GSError, IGSErrorHandler> _overrideHandlers = new(new GSErrorComparer());
    readonly Dictionary<string, IGSErrorHandler> _overrideCategoryHandlers = new();

    /// <summary>False while the client is on its way to another login or server.</summary>
    public static bool CanShow() =>
        !IsOnTheWayTo(SectionID.Reentry) && !IsOnTheWayTo(SectionID.PrepareForReentry) && !IsOnTheWayTo(SectionID.ServerTransferProgress);

    /// <summary>Whether the player is on the way there, or there already.</summary>
    public static bool IsOnTheWayTo(SectionID section)
    {
        var sections = Hub.SectionManager;
        return sections.CurrentSection == section || sections.IsSectionChangeInProgress && sections.Activation.NextSection == section;
    }

    public static MessageBoxContext CreateReloadMessageBoxContext()
    {
        var context = MessageBoxContext.Message(
            new LocaleTextContext("connection_check_title", TextCategory), new LocaleTextContext("connection_error", TextCategory));
        context.TitleDecorMode = MessageBox.TitleDecorMode.Error;
        context.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        context.CustomButtonRightKey = new GenericButtonContext { MainTextContext = new LocaleTextContext("connection_error_right_button", TextCategory) };
        return context;
    }

    public void AddOverrideHandler(int code, string category, IGSErrorHandler handler) =>
        _overrideHandlers.Add(new GSError { Code = code, Category = category }, handler);

    public void AddOverrideHandler(string category, IGSErrorHandler handler) => _overrideCategoryHandlers.Add(category, handler);

    public void RemoveOverrideHandler(IGSErrorHandler handler)
    {
        foreach (var (category, held) in _overrideCategoryHandlers.ToList())
            if (held == handler)
                _overrideCategoryHandlers.Remove(category);
        foreach (var (error, held) in _overrideHandlers.ToList())
            if (held == handler)
                _overrideHandlers.Remove(error);
    }

    public void OnGSError(GSError error)
    {
        if (error == null)
            return;

        if (_overrideHandlers.TryGetValue(error, out var handler) ||
            !string.IsNullOrEmpty(error.Category) && _overrideCategoryHandlers.TryGetValue(error.Category, out handler) ||
            IsSignedOutInPlay(error) && _overrideHandlers.TryGetValue(new GSError { Code = error.Code, Category = error.Category }, out handler))
        {
            handler.OnGSError(error);
            return;
        }

        PlatformLogger.Log(error);
        if (error.CallbackErrorHandling == CallbackErrorHandling.LeaveAllToCaller)
            return;

        if (error.CallbackErrorHandling == CallbackErrorHandling.HandleErrorAndAllowReload || IsConnectionLost(error))
            AskForReload(error);
        else if (error.CallbackErrorHandling == CallbackErrorHandling.HandleError)
            ShowDialog(error);
        else if (error.CallbackErrorHandling != CallbackErrorHandling.LeaveToCaller)
            SyncAgain(error);
    }

    /// <summary>The platform may be the first to say so. Otherwise the player would read it twice: the game's server says it next.</summary>
    static bool IsSignedOutInPlay(GSError error) =>
        error is { IsSignedOut: true, CallbackErrorHandling: CallbackErrorHandling.HandleError } && !IsAppInitSection(SectionManager.Current);

    static bool IsConnectionLost(GSError error) =>
        error.Type == GSError.ErrorType.NETWORK &&
        (DefaultErrorCodes)error.Code is DefaultErrorCodes.CLIENT_SIDE_TIMEOUT or DefaultErrorCodes.NETWORK_NOT_REACHABLE
            or DefaultErrorCodes.NETWORK_GENERAL_ERROR or DefaultErrorCodes.SERVICE_UNAVAILABLE;

    static void AskForReload(GSError error)
    {
        if (!CanShow())
            return;

        var dialog = CreateReloadMessageBoxContext();
        dialog.ServerError = error;
        Hub.App.ReloadWithReason(dialog);
    }

    static void ShowDialog(GSError error)
    {
        if (error.Code >= 0 && !string.IsNullOrEmpty(error.Category) && !IsTooManyRequests(error) &&
            !Hub.ErrorDialogMan.DoesErrorHaveCustomHandler(error))
            error.Show();
    }

    static void SyncAgain(GSError error)
    {
        if (IsAppInitSection(SectionManager.Current) || IsTooManyRequests(error) || IsFromSync(error))
            return;

        Debug.LogErrorFormat("::DEFAULT ERROR HANDLER:: Triggering full re-sync due to: {0}", error);
        Hub.App.FullSync();
    }

    static bool IsTooManyRequests(GSError error) => error.Code == (int)DefaultErrorCodes.TOO_MANY_REQUESTS;

    static bool IsFromSync(GSError error) => error.RequestUrl?.Split('?')[0].Split('/')[^1] == SyncPath;
}
