using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine.Login;

// Which platform comes next.
public partial class AuthenticationService
{
    /// <summary>Made once for a login at the start, in the order of their first use.</summary>
    readonly OrderedDictionary<string, IAuthenticationPlatform> _authenticationPlatformCache = new();

    /// <summary>The ids that are still to be tried.</summary>
    Queue<string> _loginOrder = new();

    public Queue<string> GetLoginOrder(LoginType loginType) => loginType == LoginType.Manual ? GetManualLoginOrder() : GetAutomaticLoginOrder();

    /// <summary>Begins the order anew and takes the first platform that there is.</summary>
    public void InitialiseLoginOrder()
    {
        _loginOrder = GetLoginOrder(LoginType);
        if (_authenticationPlatformCache.Count == 0 && LoginType == LoginType.Automatic)
            Log(LogLevel.Error, "InitialiseLoginOrder() No Platforms!");
        ReorderPlatformSequenceIfMigrationNeeded();
        SetAuthenticationPlatform(TakeNextPlatform(), false);
    }

    public bool ChangeToNextPlatform()
    {
        Type? kind = AuthenticationPlatformField?.GetType();
        Log(LogLevel.Verbose, "AuthenticationService.ChangeToNextPlatform() Remaining platforms Count {0}", _loginOrder.Count);
        if (TakeNextPlatform() is not { } next)
            return false;
        if (next.GetType() == kind)
        {
            AuthenticationPlatform = next;
            return false;
        }
        SetAuthenticationPlatform(next, false);
        return true;
    }

    public void WarmupSequence()
    {
        Queue<string> order = GetLoginOrder(LoginType);
        Log(LogLevel.Info, "AuthenticationService.WarmupSequence() {0} Platforms to warmup", order.Count);
        foreach (string id in order.Where(id => !_authenticationPlatformCache.ContainsKey(id)))
        {
            if (_globalLoginConfiguration.GetPlatform(id, this) is { } platform)
            {
                Log(LogLevel.Verbose, "AuthenticationService.WarmupSequence() Adding Platform {0}", id);
                _authenticationPlatformCache.Add(id, platform);
                platform.Warmup();
            }
            else
                Log(LogLevel.Error, "AuthenticationService.WarmupSequence() Tried to Create Platform {0} but if failed", id);
        }
        ReorderPlatformSequenceIfMigrationNeeded();
    }

    IAuthenticationPlatform? TakeNextPlatform()
    {
        while (_loginOrder.TryDequeue(out string? id))
        {
            Log(LogLevel.Verbose, "AuthenticationService.ChangeToNextPlatform() Trying {0} Platforms", id);
            if (_authenticationPlatformCache.TryGetValue(id, out IAuthenticationPlatform? platform) || (platform = _globalLoginConfiguration.GetPlatform(id, this)) != null)
                return platform;
            Log(LogLevel.Verbose, "AuthenticationService.ChangeToNextPlatform() Failed to create {0} Platform", id);
        }
        return null;
    }

    /// <summary>A single way to sign in: what is in use, else what the player chose, else the default.</summary>
    Queue<string> GetManualLoginOrder()
    {
        string id = AuthenticationPlatformField == null ? "" : _globalLoginConfiguration.GetPlatformId(AuthenticationPlatformConfiguration.Name);
        if (id == "" && HasSelectedAuthentication)
            id = _globalLoginConfiguration.GetPlatformId(SavedAuthenticationName);
        return new Queue<string>([id == "" ? _globalLoginConfiguration.GetDefaultConfigurationName() : id]);
    }

    /// <summary>The forced one, the player's choice, the rest; a choice that may not serve silently comes last.</summary>
    Queue<string> GetAutomaticLoginOrder()
    {
        string saved = HasSelectedAuthentication ? _globalLoginConfiguration.GetPlatformId(SavedAuthenticationName) : "";
        string forced = _globalLoginConfiguration.GetForcedPlatformName();
        var order = new List<string>();
        if (forced != "")
            order.Add(forced);
        if (saved != "" && saved != forced && _globalLoginConfiguration.CheckValidPlatform(saved, LoginType.Automatic))
            order.Add(saved);
        order.AddRange(_globalLoginConfiguration.GetStartupPlatformNames().Where(id => id != saved && id != forced));
        if (saved != "" && !order.Contains(saved))
            order.Add(saved);
        return new Queue<string>(order);
    }

    void ReorderPlatformSequenceIfMigrationNeeded()
    {
        string id = _authenticationPlatformCache.FirstOrDefault(entry => entry.Value.AuthenticationMigrationRequired).Key;
        if (id == null)
            return;
        string[] old = _loginOrder.ToArray();
        _loginOrder = new Queue<string>(old.Where(other => other != id).Prepend(id));
        Log(LogLevel.Info, "ReorderPlatformSequenceIfMigrationNeeded() Found that {0} requires migration so will override Login Order\n{1}!", id,
            $"Old Login Order:\n[{string.Concat(old.Select(other => other + ","))}]\n\nNew Login Order:\n[{string.Concat(_loginOrder.Select(other => other + ","))}]\n\n");
    }
}
