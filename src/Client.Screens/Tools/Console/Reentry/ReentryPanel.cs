/*
 * Puts the reentry tools on labels and buttons. OnUpdate writes the labels anew from the state in
 * _tools, so the button methods need not touch them, and a toggle that a reload has switched off
 * shows at the next update. Reloading and arming go through WithServers, while stepping a phase or
 * writing down the objects does not.
 */
using System;
using System.IO;

namespace Vantro.Client.Tools;

/// <summary>Reloads the game now, or in a phase of the next change of section.</summary>
public sealed class ReentryPanel : Behaviour
{
    [Stored] Label _sessions;
    [Stored] Label _enter;
    [Stored] Label _exit;
    [Stored] Label _enterPhase;
    [Stored] Label _exitPhase;
    [Stored] Label _note;

    readonly ReentryDiagnosticTools _tools = new();

    protected override void OnUpdate()
    {
        _sessions.Text = $"Sessions of this run: {ReentryDiagnosticTools.SessionCount}";
        // The word says what a press would do, not how things stand: "Disable" means that a reload
        // is armed.
        _enter.Text = $"Set Reload On Section Enter: {(_tools.ReloadsOnNextSectionEnter ? "Disable" : "Enable")}";
        _exit.Text = $"Set Reload On Section Exit: {(_tools.ReloadsOnNextSectionExit ? "Disable" : "Enable")}";
        _enterPhase.Text = $"Phase {_tools.EnterPhase}";
        _exitPhase.Text = $"Phase {_tools.ExitPhase}";
        // Acts when R is released, and not while an input has the focus, so typing the letter into
        // a field reloads nothing.
        if (Keyboard.WentUp(Key.R) && !ScreenManager.IsInputFocused)
            ReloadNow();
    }

    public void ReloadNow() => WithServers(ReentryDiagnosticTools.ReloadNow);

    public void ToggleEnter() => WithServers(_tools.ToggleReloadOnEnter);

    public void ToggleExit() => WithServers(_tools.ToggleReloadOnExit);

    public void StepEnterPhase() => _tools.StepEnterPhase();

    public void StepExitPhase() => _tools.StepExitPhase();

    public void LogStats()
    {
        try
        {
            // Shows the name of the object file, which is also in the new row of the table. A file
            // error takes its place in the note, while other exceptions pass on to the caller.
            _note.Text = _tools.CreateCSVLine();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _note.Text = e.Message;
        }
    }

    void WithServers(Action action)
    {
        // Both servers must be initialised. Otherwise the action is dropped, not postponed, and
        // the tester has to press again.
        if (Hub.App.GameServerInitialized && Hub.App.PlatformServerInitialized)
            action();
        else
            _note.Text = "There is nothing to reload before the first login.";
    }
}
