using System;
using System.IO;
using System.Linq;
using Libs.Vantro.AssetBundles.Utils;

namespace Vantro.Orvex.Login.LoginSystem;

/// <summary>Shows developers all that a login says, by how much it matters.</summary>
public class OrvexLoggerAdapter : Behaviour, ILoggerAdapter
{
    static readonly LogLevel[] logLevelTypeNames = Enum.GetValues<LogLevel>().Order().ToArray();

    readonly LogHistory _history = new();

    [Stored] Label DebugLogText;
    [Stored] Dropdown LogFilterDropDown;
    [Stored] Button _send;

    int _sent;

    public event Action<LogLevel, string>? LogUpdatedEvent;

    /// <summary>What is taken at all.</summary>
    public LogLevel LogLevel { get; set; } = LogLevel.Info;

    /// <summary>What is shown of it.</summary>
    public LogLevel UILogFilterLevel { get; private set; } = LogLevel.Verbose;

    protected override void OnCreated() => Engine.Log.Received += OnEngineLog;

    protected override void OnStarted()
    {
        LogFilterDropDown.SetPlainOptions(logLevelTypeNames.Select(level => level.ToString()), Array.IndexOf(logLevelTypeNames, UILogFilterLevel));
        LogFilterDropDown.OnSelectedOptionChangeEvent += (index, _) => OnLogFilterValueChanged(index);
    }

    protected override void OnDestroyed() => Engine.Log.Received -= OnEngineLog;

    public bool IsLogAllowed(LogLevel level) => level >= LogLevel;

    public void LogMessage(LogLevel level, string message)
    {
        Engine.Log.Write(level.ToLogKind(), message);
        // An exception comes back from there.
        if (level != LogLevel.Fatal)
            Keep(level, Colorize(message));
    }

    public void OnLogFilterValueChanged(int index)
    {
        UILogFilterLevel = logLevelTypeNames[index];
        RefreshLog();
    }

    public void RefreshLog() => DebugLogText.Text = _history.Render(UILogFilterLevel);

    public void ClearLog()
    {
        _history.Clear();
        RefreshLog();
    }

    public void CopyToClipboard() => Clipboard.Text = _history.Plain();

    /// <summary>Keeps them in a file, which other developers get too.</summary>
    public void Upload()
    {
        // All of a run lie in one folder.
        string file = Path.Combine(AppInfo.DataFolder, $"login_{++_sent}.log");
        Busy(true);
        FileLogger.Log(_history.Plain(), file, '\n');
        FileLogger.FlushAndUpload(file, problem =>
        {
            if (IsDestroyed)
                return;
            Busy(false);
            LogMessage(problem == null ? LogLevel.Info : LogLevel.Warning, problem == null ? $"The log was sent as {Path.GetFileName(file)}." : $"The log was not sent: {problem}");
        });

        void Busy(bool busy)
        {
            _send.Interactable = !busy;
        }
    }

    public override string ToString() => _history.Render(UILogFilterLevel);

    void OnEngineLog(LogKind kind, string text, Exception? exception)
    {
        if (kind == LogKind.Exception && MainThread.IsCurrent)
            Keep(LogLevel.Fatal, text);
    }

    void Keep(LogLevel level, string message)
    {
        _history.Add(level, message);
        RefreshLog();
        LogUpdatedEvent?.Raise(level, message);
    }

    /// <summary>Details in brackets step back.</summary>
    static string Colorize(string message) => message.Replace("[", "<color=#808080>[").Replace("{", "<color=#808080>{").Replace("]", "]</color>").Replace("}", "}</color>");
}
