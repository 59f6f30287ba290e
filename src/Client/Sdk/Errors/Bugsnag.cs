using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>
/// Reports errors with what led to them: what is logged, a game that stands still, and at the next start what ended it. It also counts starts.
/// It stands for the reporting company's own library and sends to <see cref="PartnerServices"/>. Any thread may call it.
/// </summary>
public static class Bugsnag
{
    const string Service = "bugsnag";
    const int MostRemembered = 100;

    /// <summary>Seconds without a frame after which a player thinks that the game has died.</summary>
    const double Standstill = 5;

    static readonly Lock Gate = new();
    static readonly Queue<Breadcrumb> _breadcrumbs = new();
    static readonly Dictionary<string, object> _metadata = new();
    static readonly Dictionary<string, DateTimeOffset> _reported = new();
    static BugsnagConfiguration? _configuration;
    static Action<BugsnagReport>? _onSend;
    static (string? Id, string? Name, string? Email) _user;
    static double _lastFrame;

    /// <summary>Waits there for the next start: a program that ends can't send any more.</summary>
    static string CrashFile => Path.Combine(AppInfo.DataFolder, "crash.json");

    /// <summary>What the client was doing, for error reports.</summary>
    public static string? Context { get; set; }

    public static bool IsInFocus { get; set; } = true;

    /// <summary>A second start replaces the first.</summary>
    public static void Start(BugsnagConfiguration configuration)
    {
        Stop();
        _configuration = configuration;
        if (configuration.AutoTrackSessions)
            PartnerServices.Post(Service, new { configuration.ApiKey, configuration.ReleaseStage, AppInfo.Version, Session = Clock.Source.GetUtcNow() });
        Log.Received += TakeLog;
        if (configuration.AutoDetectErrors)
        {
            SendCrash();
            AppDomain.CurrentDomain.UnhandledException += TakeCrash;
        }

        if (configuration.AutoDetectAnrs)
        {
            _lastFrame = Clock.RealTime;
            Loop.Add(FramePhase.Updates, TakeFrame);
        }
    }

    public static void Stop()
    {
        Log.Received -= TakeLog;
        AppDomain.CurrentDomain.UnhandledException -= TakeCrash;
        Loop.Remove(FramePhase.Updates, TakeFrame);
        lock (Gate)
        {
            (_configuration, _onSend, _user) = (null, null, default);
            _breadcrumbs.Clear();
            _metadata.Clear();
            _reported.Clear();
        }
    }

    /// <summary>May change each report before it leaves.</summary>
    public static void AddOnSend(Action<BugsnagReport> callback) => _onSend += callback;

    /// <summary>Null for a section that isn't there.</summary>
    public static object? GetMetadata(string section)
    {
        lock (Gate)
            return _metadata.GetValueOrDefault(section);
    }

    public static void SetMetadata(string section, object values)
    {
        lock (Gate)
            _metadata[section] = values;
    }

    public static void SetUserId(string? id) => _user.Id = id;
    public static void SetUserName(string? name) => _user.Name = name;
    public static void SetUserEmail(string? email) => _user.Email = email;

    public static void LeaveBreadcrumb(string name, BreadcrumbType type, Dictionary<string, string> metadata)
    {
        if (_configuration is not { } configuration || configuration.EnabledBreadcrumbTypes?.Contains(type) == false)
            return;

        lock (Gate)
        {
            _breadcrumbs.Enqueue(new Breadcrumb(Clock.Source.GetUtcNow(), name, type, metadata));
            while (_breadcrumbs.Count > configuration.MaximumBreadcrumbs)
                _breadcrumbs.Dequeue();
        }
    }

    /// <summary>Oldest first.</summary>
    public static Breadcrumb[] GetBreadcrumbs()
    {
        lock (Gate)
            return _breadcrumbs.ToArray();
    }

    /// <param name="callback">May change this one report.</param>
    public static void Notify(Exception exception, Action<BugsnagReport>? callback = null) =>
        Send(exception.GetType().FullName!, exception.Message, exception.ToString(), true, callback);

    static void TakeLog(LogKind kind, string text, Exception? exception)
    {
        if (_configuration is not { } configuration)
            return;

        if (configuration.AutoDetectErrors && Weight(kind) >= Weight(configuration.NotifyLevel) && IsNews(text, configuration.UniqueLogsPeriod))
            Send(exception?.GetType().FullName ?? kind.ToString(), exception?.Message ?? text, text, configuration.ReportUncaughtExceptionsAsHandled, null);
        if (Weight(kind) >= Weight(configuration.BreadcrumbLogLevel))
            LeaveBreadcrumb(kind.AsText(), BreadcrumbType.Log, new() { ["message"] = SecretMask.Apply(text) });
    }

    static void TakeFrame() => TakeFrame(Clock.RealTime);

    internal static void TakeFrame(double now)
    {
        var seconds = now - _lastFrame;
        _lastFrame = now;
        if (seconds >= Standstill)
            Send("Standstill", $"The game stood still for {seconds:0} seconds.", "", true, null);
    }

    static void TakeCrash(object sender, UnhandledExceptionEventArgs crash) => Keep(crash.ExceptionObject as Exception);

    internal static void Keep(Exception? crash)
    {
        if (crash == null || Describe(crash.GetType().FullName!, crash.Message, crash.ToString(), false, null) is not { } report)
            return;

        try
        {
            File.WriteAllText(CrashFile, JsonConvert.SerializeObject(report));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The game's own log has it too.
        }
    }

    static void SendCrash()
    {
        try
        {
            if (!File.Exists(CrashFile))
                return;

            var report = File.ReadAllText(CrashFile);
            File.Delete(CrashFile);
            PartnerServices.Post(Service, JObject.Parse(report));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Info("The report of the last crash can't be read: " + e.Message);
        }
    }

    static int Weight(LogKind kind) => kind switch
    {
        LogKind.Log => 0,
        LogKind.Warning => 1,
        LogKind.Assert => 2,
        LogKind.Error => 3,
        _ => 4
    };

    static bool IsNews(string text, TimeSpan period)
    {
        var now = Clock.Source.GetUtcNow();
        lock (Gate)
        {
            if (_reported.TryGetValue(text, out var last) && now - last < period)
                return false;
            if (_reported.Count >= MostRemembered)
                _reported.Clear();
            _reported[text] = now;
            return true;
        }
    }

    static void Send(string type, string message, string trace, bool isHandled, Action<BugsnagReport>? callback)
    {
        if (Describe(type, message, trace, isHandled, callback) is { } report)
            MainThread.Post(() => PartnerServices.Post(Service, report));
    }

    /// <summary>Null before the start.</summary>
    static object? Describe(string type, string message, string trace, bool isHandled, Action<BugsnagReport>? callback)
    {
        if (_configuration is not { } configuration)
            return null;

        var report = new BugsnagReport { Context = Context, UserId = _user.Id, UserName = _user.Name, UserEmail = _user.Email };
        lock (Gate)
        {
            foreach (var (section, values) in _metadata)
                report.Metadata[section] = values is Dictionary<string, string> texts ? new Dictionary<string, string>(texts) : values;
        }

        var breadcrumbs = GetBreadcrumbs();
        callback?.Invoke(report);
        _onSend?.Invoke(report);
        return new
        {
            configuration.ApiKey, configuration.ReleaseStage, AppInfo.Version, configuration.ScriptingBackend, configuration.ScriptingRuntime,
            configuration.ApiCompatibility, Type = type, Message = SecretMask.Apply(message), Trace = SecretMask.Apply(trace), IsHandled = isHandled, IsInFocus,
            report.Context, report.UserId, report.UserName, report.UserEmail, report.Metadata, Breadcrumbs = breadcrumbs
        };
    }
}
