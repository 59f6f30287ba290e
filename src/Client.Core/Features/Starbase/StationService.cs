using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player's own station and that of the alliance have in common: modules that keep their objects, count down, and tell twice a second what has changed.</summary>
public abstract class StationService : GSService
{
    const float DefaultTickStep = 0.5f;

    protected readonly StarbaseEventContainer _eventContainer = new();
    protected Ticker _moduleTicker = new(100);
    DateTime _lastTick;

    protected StationService(ServerContext ctx) : base(ctx) => _gateKeeper.Initialize(DefaultTickStep, (float)Clock.RealTime);

    /// <summary>The key is the module's id; null before the server has told of them.</summary>
    public abstract Dictionary<int, ModuleData>? AllModules { get; }

    protected override void RegisterEvents(ServerContext ctx)
    {
        Models.RegisterModelListener<StarbaseModules>(OnModules);
        Hear(ref JobEvents.UserJobsUpdatedEvent, OnJobsUpdated);
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, OnBuffsUpdated);
    }

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<StarbaseModules>(OnModules);

    protected sealed override void Tick()
    {
        if (!_gateKeeper.CanPass((float)Clock.RealTime))
            return;

        var now = DateTimeUtils.UtcNow;
        var seconds = _lastTick == default ? 0 : (float)(now - _lastTick).TotalSeconds;
        _lastTick = now;
        GoOn(seconds);
        _moduleTicker.Tick(seconds);
        _eventContainer.FireEvents();
    }

    /// <summary>Twice a second, before the modules do.</summary>
    protected abstract void GoOn(float seconds);

    protected abstract void OnModules(GSModel model);
    protected abstract void OnJobsUpdated();
    protected abstract void OnBuffsUpdated();

    protected void ForgetModules()
    {
        foreach (var module in AllModules?.Values ?? Enumerable.Empty<ModuleData>())
            module.Dispose();
        _moduleTicker = new Ticker(100);
        _eventContainer.Clear();
    }
}
