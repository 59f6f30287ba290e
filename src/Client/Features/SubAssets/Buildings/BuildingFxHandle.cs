using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Buildings;

/// <summary>Tells a building how the player's station is protected.</summary>
public class BuildingFxHandle : Behaviour
{
    CachedService<StarbaseService> _starbaseServiceCache;

    /// <summary>It may have changed.</summary>
    public event Action? OnStarbaseUpdate;

    public bool IsCeaseFireShielded => _starbaseServiceCache.Service?.GetLocalUserStarbaseData()?.IsCeaseFireActive == true;

    /// <summary>At most one of both protects it.</summary>
    public bool IsShielded => !IsCeaseFireShielded && _starbaseServiceCache.Service?.GetShield()?.IsShieldActive == true;

    protected override void OnEnabled()
    {
        StarbaseEvents.StarbaseShieldActivatedEvent += OnShieldActivated;
        StarbaseEvents.StarbaseShieldDisabledEvent += Update;
        StarbaseEvents.StarbaseCeaseFireChangedEvent += Update;
        Update();
    }

    protected override void OnDisabled()
    {
        StarbaseEvents.StarbaseShieldActivatedEvent -= OnShieldActivated;
        StarbaseEvents.StarbaseShieldDisabledEvent -= Update;
        StarbaseEvents.StarbaseCeaseFireChangedEvent -= Update;
    }

    void OnShieldActivated(StarbaseShieldData shield) => Update();

    void Update() => OnStarbaseUpdate?.Invoke();
}
