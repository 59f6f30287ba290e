/*
 * Takes errors from the log on any thread, moves them to the main thread and queues them there.
 * OnUpdate takes out one at a time, some frames apart, and makes a line that destroys itself after
 * a set time. The switch and the three limits are read from the user's preferences at the start
 * and saved whenever one of them is set.
 */
using System;
using System.Collections.Generic;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Tools;

/// <summary>Shows errors over the game when a tester wants it, one after the other. A wave of them doesn't flood the screen.</summary>
public sealed class OnScreenLogger : MonoSingleton<OnScreenLogger>
{
    const int FramesBetweenLogs = 5;
    const string EnabledKey = "onscreen_errors_enabled";
    const string BacklogKey = "onscreen_errors_max_q_size";
    const string LengthKey = "onscreen_errors_msg_length";
    const string DurationKey = "onscreen_errors_duration";

    [Stored] Transform _lines;
    [Stored] SceneObject _line;

    /// <summary>
    /// Filled by Enqueue, which is posted to the main thread, and emptied by OnUpdate, so it needs
    /// no lock.
    /// </summary>
    readonly Queue<string> _messageQueue = new();
    int _lastFrameId;
    bool _loggingEnabled;
    int _maxBacklogSize;
    int _maxMessageLength;
    float _maxMessageDuration;

    public bool LoggingEnabled { get => _loggingEnabled; set => Set(ref _loggingEnabled, value); }

    public int MaxBacklogSize { get => _maxBacklogSize; set => Set(ref _maxBacklogSize, value); }

    public int MaxMessageLength { get => _maxMessageLength; set => Set(ref _maxMessageLength, value); }

    /// <summary>Seconds that a message stays at most.</summary>
    public float MaxMessageDuration { get => _maxMessageDuration; set => Set(ref _maxMessageDuration, value); }

    protected override void Initialize()
    {
        // Fills the fields directly. Going through the properties would save all four values at
        // once, and overwrite those not yet read with zeros.
        _loggingEnabled = UserPrefs.GetInt(EnabledKey, 0, addUserKey: false) != 0;
        _maxBacklogSize = UserPrefs.GetInt(BacklogKey, 10, addUserKey: false);
        _maxMessageLength = UserPrefs.GetInt(LengthKey, 150, addUserKey: false);
        _maxMessageDuration = UserPrefs.GetFloat(DurationKey, 5, addUserKey: false);
        Engine.Log.Received += Receive;
    }

    protected override void OnUpdate()
    {
        // The gap must be greater than five frames: after a message in frame 100, the next comes
        // in frame 106 at the earliest.
        if (_messageQueue.Count == 0 || Clock.Frame - _lastFrameId <= FramesBetweenLogs)
            return;

        _lastFrameId = Clock.Frame;
        DisplayLogMessage(_messageQueue.Dequeue());
    }

    protected override void OnDestroyed() => Engine.Log.Received -= Receive;

    public void DisplayLogMessage(string message)
    {
        var line = Instantiate(_line, _lines);
        // With a limit of 150, a text of 150 letters stays whole, and one of 151 keeps its first
        // 150 and gets an ellipsis.
        line.GetComponentInChildren<Label>(includeInactive: true)!.Text = message.Length <= _maxMessageLength ? message : message[.._maxMessageLength] + "…";
        Destroy(line, _maxMessageDuration);
    }

    /// <summary>
    /// The field has to change first, because all four preferences are then written from the
    /// fields, whichever of them was set.
    /// </summary>
    void Set<T>(ref T field, T value)
    {
        field = value;
        UserPrefs.SetInt(EnabledKey, _loggingEnabled ? 1 : 0, addUserKey: false);
        UserPrefs.SetInt(BacklogKey, _maxBacklogSize, addUserKey: false);
        UserPrefs.SetInt(LengthKey, _maxMessageLength, addUserKey: false);
        UserPrefs.SetFloat(DurationKey, _maxMessageDuration, addUserKey: false);
        UserPrefs.Save();
    }

    /// <summary>Takes it on whatever thread the error was.</summary>
    void Receive(LogKind kind, string text, Exception? exception)
    {
        // Checked here so that nothing is posted while the display is off, and again in Enqueue,
        // since it may be switched off before the posted call runs.
        if (_loggingEnabled && kind is (LogKind.Error or LogKind.Exception))
            MainThread.Post(() => Enqueue(ToolSecrets.Hide("", ErrorLog.WithoutStack(text))));
    }

    void Enqueue(string text)
    {
        // A message that comes while the queue is full, or while the app is still starting, is
        // dropped and not kept for later. With the default of 10, the eleventh waiting message is
        // lost.
        if (_loggingEnabled && AssetBundleManager.Initialized && !IsAppInitSection(SectionManager.Current) && _messageQueue.Count < _maxBacklogSize)
            _messageQueue.Enqueue(text);
    }
}
