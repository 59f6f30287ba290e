using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>
/// Runs systems one after the other; being one itself, it can stand in another group. A failing system ends the pass
/// for this frame, in safe mode only its own step.
/// </summary>
public class RuntimeSystemGroup : RuntimeSystem
{
    const string SafeModeFeature = "runtime_safe_mode";

    [Stored] RuntimeSystemList _runtimeSystemList = new();

    readonly List<RuntimeSystem> _enabledUpdates = new();
    readonly List<RuntimeSystem> _enabledLateUpdates = new();
    bool _safeMode;

    /// <summary>Takes another list. The earlier systems keep their steps, but are no longer initialised or destroyed.</summary>
    public void OverrideSystems(RuntimeSystemList systems)
    {
        _runtimeSystemList = systems;
        SetUp();
    }

    public override void Initialize()
    {
        foreach (var system in _runtimeSystemList.Systems)
            system.Initialize();
    }

    public override void Update()
    {
        for (var i = 0; i < _enabledUpdates.Count; i++)
        {
            try
            {
                _enabledUpdates[i].Update();
            }
            catch (Exception exception)
            {
                var error = GenerateRuntimeSystemException(i, exception);
                Debug.LogException(error, _enabledUpdates[i]);
                if (!_safeMode)
                    throw error;
            }
        }
    }

    public override void LateUpdate()
    {
        foreach (var system in _enabledLateUpdates)
        {
            try
            {
                system.LateUpdate();
            }
            catch (Exception exception) when (_safeMode)
            {
                Debug.LogException(exception, system);
            }
        }
    }

    public override void Destroy()
    {
        foreach (var system in _runtimeSystemList.Systems)
        {
            system.StopHearing();
            system.Destroy();
        }
    }

    protected override void OnEnabled() => SetUp();

    void SetUp()
    {
        _safeMode = CheckSafeMode();
        _enabledUpdates.AddRange(_runtimeSystemList.Where(system => system.CheckMethodOverriden(nameof(Update))));
        _enabledLateUpdates.AddRange(_runtimeSystemList.Where(system => system.CheckMethodOverriden(nameof(LateUpdate))));
    }

    static bool CheckSafeMode() =>
        Debug.isDebugBuild ||
        Hub.Initialized &&
        Hub.App.Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig?.EnabledFeatures?.Contains(SafeModeFeature) == true;

    Exception GenerateRuntimeSystemException(int executionUpdateIndex, Exception srcException)
    {
        var path = string.Join("->", _enabledUpdates.Take(executionUpdateIndex + 1).Select(system => system.Name));
        return new Exception($"::Runtime System Error:: Caller: {Name}, Execution path: {path}", srcException);
    }
}
