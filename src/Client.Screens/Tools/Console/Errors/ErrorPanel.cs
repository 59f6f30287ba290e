using System.Collections.Generic;
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

namespace Vantro.Client.Tools;

/// <summary>What went wrong since the start, the newest first.</summary>
public sealed class ErrorPanel : Behaviour, IDataContextProvider
{
    [Stored] SmartScroller _errors = null!;
    [Stored] Label _details = null!;
    [Stored] Toggle _onScreen = null!;

    ErrorLog _log = null!;

    protected override void OnCreated() => _log = GetComponentInParent<DebugConsoleRoot>()!.Errors;

    protected override void OnEnabled()
    {
        _log.Changed += List;
        _onScreen.SetQuietly(OnScreenLogger.Instance.LoggingEnabled);
        List();
    }

    protected override void OnDisabled() => _log.Changed -= List;

    public void Choose(LoggedError chosen)
    {
        foreach (var error in _log.Errors)
            error.IsChosen = error == chosen;
        List();
    }

    public void CopyFirst() => Copy(_log.Errors.FirstOrDefault());

    public void CopyLast() => Copy(_log.Errors.LastOrDefault());

    public void Clear() => _log.Clear();

    /// <summary>New ones also stand over the game for some seconds.</summary>
    public void ShowOnScreen(bool on) => OnScreenLogger.Instance.LoggingEnabled = on;

    static void Copy(LoggedError? error)
    {
        if (error != null)
            Clipboard.Text = error.ToString();
    }

    void List()
    {
        List<LoggedError> shown = [.. _log.Errors.Reverse()];
        _errors.Refill(this, shown);
        _details.Text = (shown.Find(static error => error.IsChosen) ?? shown.FirstOrDefault()) is { } chosen ? $"{chosen.Log}\n{chosen.StackTrace}" : "Nothing went wrong so far.";
    }
}
