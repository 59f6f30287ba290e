#nullable enable
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Halvane;

/// <summary>
/// Reports errors with what led to them. It stands for the reporting company's own library and sends to <see cref="PartnerServices"/>. It
/// sees what is logged; sessions and hangs it doesn't watch. Any thread may call it.
/// </summary>
public static class Bugsnag
{
    const int MostRemembered = 100;

    static readonly Lock Gate = new();
    static readonly Queue<Breadcrumb> _breadcrumbs = new();
    static readonly Dictionary<string, object> _metadata = new();
    static readonly Dictionary<string, DateTimeOffset> _reported = new();
    static BugsnagConfiguration? _configuration;
    static Action<BugsnagReport>? _onSend;
    static (string? Id, string? Name, string? Email) _user;

    /// <summary>What the client was doing, for error reports.</summary>
    public static string? Context { get; set; }

    public static bool IsInFocus { get; set; } = true;

    /// <summary>A second start replaces the first.</summary>
    public static void Start(BugsnagConfiguration configuration)
    {
        Stop();
        _configuration = configuration;
        Log.Received += TakeLog;
    }

    public static void Stop()
    {
        Log.Received -= TakeLog;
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
        if (_configuration is not { } configuration)
            return;

        var report = new BugsnagReport { Context = Context, UserId = _user.Id, UserName = _user.Name, UserEmail = _user.Email };
        lock (Gate)
        {
            foreach (var (section, values) in _metadata)
                report.Metadata[section] = values is Dictionary<string, string> texts ? new Dictionary<string, string>(texts) : values;
        }

        var breadcrumbs = GetBreadcrumbs();
        callback?.Invoke(report);
        _onSend?.Invoke(report);
        MainThread.Post(() => PartnerServices.Post("bugsnag", new
        {
            configuration.ApiKey, configuration.ReleaseStage, AppInfo.Version, Type = type, Message = SecretMask.Apply(message),
            Trace = SecretMask.Apply(trace), IsHandled = isHandled, IsInFocus, report.Context, report.UserId, report.UserName, report.UserEmail, report.Metadata,
            Breadcrumbs = breadcrumbs
        }));
    }
}
