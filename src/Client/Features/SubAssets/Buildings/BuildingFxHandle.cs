using System;

namespace Vantro.Orvex.Buildings;

/// <summary>Tells a building how its station is protected: the player's own, unless somebody says otherwise.</summary>
public class BuildingFxHandle : Behaviour
{
    CachedService<StarbaseService> _starbaseServiceCache;

    /// <summary>Null for the player's own station.</summary>
    bool? _isShielded;

    /// <summary>The building may have changed.</summary>
    public event Action? OnStarbaseUpdate;

    public bool IsCeaseFireShielded => _isShielded == null && _starbaseServiceCache.Service?.GetLocalUserStarbaseData()?.IsCeaseFireActive == true;

    /// <summary>Whether one of the two protects it.</summary>
    public bool IsShielded => _isShielded ?? (!IsCeaseFireShielded && _starbaseServiceCache.Service?.GetShield()?.IsShieldActive == true);

    /// <param name="isShieldConstData">The building belongs to another station, or to none.</param>
    public void SetData(bool isShieldConstData, bool isShielded)
    {
        _isShielded = isShieldConstData ? isShielded : null;
        Update();
    }

    protected override void OnEnabled()
    {
        Hear(ref StarbaseEvents.StarbaseShieldActivatedEvent, OnShieldActivated);
        Hear(ref StarbaseEvents.StarbaseShieldDisabledEvent, Update);
        Hear(ref StarbaseEvents.StarbaseCeaseFireChangedEvent, Update);
        Update();
    }

    void OnShieldActivated(StarbaseShieldData shield) => Update();

    void Update() => OnStarbaseUpdate?.Raise();
}
