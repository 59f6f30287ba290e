using System.Collections.Generic;
using Vantro.Log;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Client.Core;

/// <summary>Tells the platform's log of notable failures. Ten wait for each other, or until the player looks elsewhere.</summary>
public static class PlatformLogger
{
    const int MaxWaiting = 10;

    /// <summary>What is told before there is a platform waits for it.</summary>
    const int MaxKept = 200;
    const string UNKNOWN_INFO = "Unknown";

    static readonly List<PlatformLogMessage> _messages = new(MaxWaiting);

    public static void Init()
    {
        PlatformEvents.PlatformLogEvent += OnPlatformLogEventHandler;
    }

    public static void Log(LogLevel logLevel, string message, params object[] args)
    {
        if (!string.IsNullOrEmpty(message))
            Log(Describe(new PlatformLogMessage(), logLevel, LogText.Fill(message, args)));
    }

    public static void Log(GSError? error)
    {
        if (error == null)
            return;

        Log(Describe(new PlatformGSErrorMessage
        {
            ErrorType = error.Type.ToString(),
            ErrorCode = error.Code,
            ErrorCategory = error.Category,
            ErrorRequestUrl = SecretMask.Apply(DebugInfo.HideUrlPrivateDetails(error.RequestUrl)),
            ErrorResponseCode = error.HttpResponseCode,
            ErrorTransactionId = error.TransactionId,
            ErrorHandlingType = error.CallbackErrorHandling.ToString()
        }, LogLevel.Error, error.Message));
    }

    public static void Log(PlatformLogMessage logMessage)
    {
        if (logMessage == null)
            return;

        if (_messages.Count < MaxKept)
            _messages.Add(logMessage);
        if (_messages.Count >= MaxWaiting)
            Flush();
    }

    public static void Flush()
    {
        if (_messages.Count == 0 || !Hub.Initialized || Hub.App.Services.GetService<PlatformLoggingService>() is not { } platform)
            return;
        platform.Log(_messages);
        _messages.Clear();
    }

    /// <summary>What a game that has ended said is not told to the next one.</summary>
    internal static void Forget() => _messages.Clear();

    static void OnPlatformLogEventHandler(LogLevel logLevel, string message, object[] parameters) => Log(logLevel, message, parameters);

    static PlatformLogMessage Describe(PlatformLogMessage entry, LogLevel level, string? message)
    {
        var account = Hub.Initialized ? Hub.App.Services.GetService<AccountService>() : null;
        entry.Timestamp = Clock.Source.GetUtcNow().UtcDateTime;
        entry.Message = SecretMask.Apply(message);
        entry.LogLevel = (int)level;
        entry.Environment = Hub.Model.ServerInfo.EnvironmentName;
        entry.InstanceId = Hub.Model.ServerInfo.InstanceId;
        entry.MasterAccountId = account?.GetMasterAccountId() ?? UNKNOWN_INFO;
        // With the session anybody who reads the log could act as the player.
        entry.MasterSessionId = UNKNOWN_INFO;
        entry.BuildVersion = DebugInfo.AppVersion;
        entry.EngineVersion = DebugInfo.KestraVersion;
        entry.GameServerVersion = DebugInfo.ServerVersion;
        entry.QualitySettings = DebugInfo.QualitySettings;
        entry.MemoryMode = DebugInfo.MemoryMode;
        entry.AppPlatform = DebugInfo.Platform;
        entry.SectionId = SectionManager.Current.ToString();
        return entry;
    }
}
