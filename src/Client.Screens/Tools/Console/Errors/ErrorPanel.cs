/*
 * Lists the errors of the ErrorLog that the console root owns, and shows the text and stack of one
 * of them. It listens to the log only while enabled, and each change or choice builds the whole
 * list anew. The choice is kept on the error itself, so it outlasts a refill.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>What went wrong since the start, the newest first.</summary>
public sealed class ErrorPanel : Behaviour, IDataContextProvider
{
    [Stored] SmartScroller _errors;
    [Stored] Label _details;
    [Stored] Toggle _onScreen;

    ErrorLog Log => field ??= GetRequiredComponentInParent<DebugConsoleRoot>().Errors;

    protected override void OnEnabled()
    {
        Log.Changed += List;
        _onScreen.SetQuietly(OnScreenLogger.Instance.LoggingEnabled);
        List();
    }

    protected override void OnDisabled() => Log.Changed -= List;

    public void Choose(LoggedError chosen)
    {
        foreach (var error in Log.Errors)
            error.IsChosen = error == chosen;
        List();
    }

    /// <summary>
    /// The log keeps errors in the order in which they first came, so this copies the oldest, which
    /// stands last on view.
    /// </summary>
    public void CopyFirst() => Copy(Log.Errors.FirstOrDefault());

    public void CopyLast() => Copy(Log.Errors.LastOrDefault());

    public void Clear() => Log.Clear();

    /// <summary>New ones also stand over the game for some seconds.</summary>
    public void ShowOnScreen(bool on) => OnScreenLogger.Instance.LoggingEnabled = on;

    static void Copy(LoggedError? error)
    {
        if (error != null)
            Clipboard.Text = error.ToString();
    }

    void List()
    {
        List<LoggedError> shown = [.. Log.Errors.Reverse()];
        _errors.Refill(this, shown);
        // With no choice made, or after the chosen error was cleared away, the newest one is
        // shown.
        _details.Text = (shown.Find(static error => error.IsChosen) ?? shown.FirstOrDefault()) is { } chosen ? $"{chosen.Log}\n{chosen.StackTrace}" : "Nothing went wrong so far.";
    }
}
