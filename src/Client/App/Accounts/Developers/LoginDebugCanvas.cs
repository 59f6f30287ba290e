/*
 * Puts itself between a login adapter and its usual logger and analytics for as long as the canvas
 * lives. OnStarted registers the account system's login adapter: its logger and analytics are
 * remembered, then replaced by ones that write to the canvas, and its progress is followed.
 * OnDestroyed undoes all three.
 */
namespace Vantro.Engine.Login.Developers;

/// <summary>Lies over a developer's login and shows how far it is and what it says.</summary>
public class LoginDebugCanvas : Behaviour
{
    [Stored] Label _totalProgress;
    [Stored] Label _stepProgress;
    [Stored] Label _majorStep;
    [Stored] Label _minorStep;
    [Stored] OrvexLoggerAdapter _log;
    [Stored] SceneObject _panel;

    /// <summary>
    /// Null until RegisterLoginAdapter has run; the two usual adapters below are only valid once
    /// this is set.
    /// </summary>
    OrvexLoginAdapter? _loginAdapter;
    ILoggerAdapter _usualLog = null!;
    IAnalyticsAdapter _usualAnalytics = null!;

    protected override void OnStarted()
    {
        _log.LogLevel = LogLevel.Verbose;
        RegisterLoginAdapter((OrvexLoginAdapter)Hub.App.AccountSystem.LoginAdapter);
    }

    protected override void OnDestroyed()
    {
        // Without a registration there is nothing to give back, and the usual adapters are still
        // null.
        if (_loginAdapter == null)
            return;
        _loginAdapter.ProgressAdapter.ProgressChanged -= OnProgressChanged;
        (_loginAdapter.LoggerAdapter, _loginAdapter.AnalyticsAdapter) = (_usualLog, _usualAnalytics);
    }

    public void RegisterLoginAdapter(OrvexLoginAdapter loginAdapter)
    {
        (_loginAdapter, _usualLog, _usualAnalytics) = (loginAdapter, loginAdapter.LoggerAdapter, loginAdapter.AnalyticsAdapter);
        // The usual adapters have to be remembered before this, or OnDestroyed would put the
        // canvas's own log back.
        loginAdapter.LoggerAdapter = _log;
        loginAdapter.AnalyticsAdapter = new AnalyticsAdapter(_log) { AnalyticsEnabled = true };
        loginAdapter.ProgressAdapter.ProgressChanged += OnProgressChanged;
    }

    public void ToggleVisibility() => _panel.SetActive(!_panel.ActiveSelf);

    public void OnCopyMasterAccountIdToClipboardClick()
    {
        if (Hub.App.AccountSystem.AccountInfo is not { } account)
        {
            _log.LogMessage(LogLevel.Error, "OnCopyMasterAccountIdToClipboardClick() Missing critical info");
            return;
        }
        // An empty id is only warned about; the clipboard is still overwritten, with an empty text
        // when the id is null.
        if (string.IsNullOrEmpty(account.MasterAccountId))
            _log.LogMessage(LogLevel.Warning, "OnCopyMasterAccountIdToClipboardClick() Empty Master Account ID!");
        Clipboard.Text = account.MasterAccountId ?? "";
    }

    /// <summary>
    /// P0 turns a fraction into a whole percentage: 0.25 is shown as 25 percent.
    /// </summary>
    void OnProgressChanged(LoginType type, float total, float step, ProgressStep major, string minor) =>
        (_totalProgress.Text, _stepProgress.Text, _majorStep.Text, _minorStep.Text) = ($"{total:P0}", $"{step:P0}", major.ToString(), minor);
}
