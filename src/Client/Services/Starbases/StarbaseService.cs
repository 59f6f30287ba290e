/*
 * Keeps the player's Starbase model and the StarbaseData that is made from it on demand.
 * RegisterEvents signs OnStarbaseUpdated up, which merges each incoming model into the kept one
 * and passes its place on to the StarbaseData, if that exists. The address and the coordinates are
 * read from the kept model. Reset starts again with an empty model and no StarbaseData. The
 * members for modules, shields and relocation don't touch this state.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's own station.</summary>
public partial class StarbaseService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>
    /// Starts as an empty object, so OnStarbaseUpdated can call Update on it before anything has
    /// arrived. Only Reset puts another in its place.
    /// </summary>
    Starbase _playerStarbase = new();
    StarbaseData _playerStarbaseData;

    /// <summary>The station on the map; null before the first sync.</summary>
    public StarbaseData PlayerStarbaseData
    {
        // MakeStarbaseData can give null, and that isn't kept: the next read tries again, so the
        // data appears as soon as both address and profile are there.
        get => _playerStarbaseData ??= MakeStarbaseData();
        set => _playerStarbaseData = value;
    }

    public Starbase GetLocalUserStarbase() => _playerStarbase;

    /// <summary>
    /// Callers get InvalidAddress in place of null, so compare with that to find out whether the
    /// station has a place.
    /// </summary>
    public NodeAddress GetStarbaseAddress() => _playerStarbase?.Address ?? NodeAddress.InvalidAddress;

    /// <summary>
    /// The map lies flat, so the second coordinate goes to Z and the height is 0: (12, 7) becomes
    /// (12, 0, 7). Without coordinates the result is the origin.
    /// </summary>
    public Vector3 GetStarbaseCoordinates() => _playerStarbase?.Coordinates is { } place ? new Vector3(place.X, 0, place.Y) : Vector3.Zero;

    [NotBuilt] public StarbaseConfig StarbaseConfig => null;
    [NotBuilt] public Dictionary<int, ModuleData> AllModules => null;
    [NotBuilt] public List<int> AllModuleIDs => null;
    [NotBuilt] public bool IsShielded => false;

    [NotBuilt] public ModuleData GetModuleData(int moduleId) => null;
    [NotBuilt] public List<int> GetBuiltModules() => [];
    [NotBuilt] public int GetCurrentLevel(int moduleId) => -1;
    [NotBuilt] public StarbaseSpec GetModuleConfig(int moduleId) => null;
    [NotBuilt] public int GetModuleMaxLevel(int moduleId) => 0;
    [NotBuilt] public int GetInterpolatedResourceCount(int moduleId) => 0;
    [NotBuilt] public float GetModuleNormalizedProductionAmount(int moduleId) => 0;
    [NotBuilt] public float GetModuleBuffValue(int moduleId, ClientModifierType buffType) => 0;
    [NotBuilt] public BuffData GetModuleBuffDataWithType(int moduleId, ClientModifierType buffType) => null;
    /// <summary>
    /// Hands back the caller's own list with whatever it already held; null stays null.
    /// </summary>
    [NotBuilt] public List<int> GetPlayerProducerModuleIds(List<int> returnList) => returnList;
    [NotBuilt] public StarbaseShieldData GetShield() => null;
    [NotBuilt] public ResourceData GetRelocationCost() => null;
    [NotBuilt] public TimeSpan GetRelocationCooldown() => default;
    [NotBuilt] public ITimerData GetRelocationCooldownRemaining() => null;

    [NotBuilt]
    public void PauseEvents()
    {
    }

    [NotBuilt]
    public void ResumeEvents()
    {
    }

    [NotBuilt]
    public void UpgradeStarbaseModule(int module, int level, bool instant, CallbackContainer<int> callbackContainer)
    {
    }

    [NotBuilt]
    public void AttemptHarvest(int moduleId, CallbackContainer<HarvestEventArgs> callbacks)
    {
    }

    [NotBuilt]
    public void RelocateStarbase(long nodeId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void UsePeaceShield(ResourceData peaceShieldToken, CallbackContainer<int> callbacks)
    {
    }

    [NotBuilt]
    public void NotifyIncomingAttack()
    {
    }

    [NotBuilt]
    public void UpdatePlayerShield(PlayerShield shield)
    {
    }

    protected override void RegisterEvents(ServerContext ctx) => Models.RegisterModelListener<Starbase>(OnStarbaseUpdated);

    protected override void UnregisterEvents(ServerContext ctx) => Models.UnregisterModelListener<Starbase>(OnStarbaseUpdated);

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        // A new object and not a cleared one: a Starbase that somebody got from
        // GetLocalUserStarbase before the reset no longer receives updates.
        _playerStarbase = new Starbase();
        _playerStarbaseData = null;
    }

    void OnStarbaseUpdated(GSModel model)
    {
        // Updating in place keeps references from GetLocalUserStarbase current. It has to come
        // first, as the next line reads the new values from it.
        _playerStarbase.Update((Starbase)model);
        // When no StarbaseData exists, ?. also skips the arguments, so Address.Planet isn't read
        // then; the getter will make the data from the updated model later.
        _playerStarbaseData?.Update(_playerStarbase.Address, _playerStarbase.Coordinates, _playerStarbase.Address.Planet, _playerStarbase.CeasefireBrokenAt);
    }

    /// <summary>
    /// The address is tested first, so the profile service isn't asked for a station without a
    /// place. If either is missing, the result is null.
    /// </summary>
    StarbaseData MakeStarbaseData() =>
        _playerStarbase?.Address is { } address && Services.GetService<UserProfileService>()?.GetLocalUserProfile() is { } profile
            ? new StarbaseData(profile, address, _playerStarbase.Coordinates)
            : null;
}
