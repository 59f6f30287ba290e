/*
 * Answers questions about the game's status and finds its servers in Instances. Setting the home
 * or current id looks the server up once and keeps it, while the other lookups search the list at
 * each call. Instances must therefore be filled before the ids are set. After a refresh,
 * CheckReactivityStatus takes the earlier status and flags a change for listeners.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>The game as the platform sees it: whether it is open, and its servers.</summary>
public sealed partial class Product : IReactiveObservable
{
    public static class DirtyFlagsConst
    {
        public const int Status = 1;
    }

    uint _homeServerInstanceId;
    uint _currentServerInstanceId;
    /// <summary>
    /// GetUniqueRegions hands out this very list, so callers must not change it.
    /// </summary>
    List<uint>? _uniqueRegions;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>
    /// 0 is Maintenance and 1 is Active; a higher status gives a value without a name.
    /// </summary>
    public GameStatus GameStatus => (GameStatus)Status;
    public bool InStackMaintenanceMode => Status == 0;
    public Instance? HomeInstance { get; private set; }
    public Instance? CurrentInstance { get; private set; }

    public uint HomeServerInstanceId
    {
        get => _homeServerInstanceId;
        set
        {
            // The id is kept even when no server has it, and HomeInstance is then null. Ids start
            // at 0, so setting 0 first does no lookup and logs nothing.
            if (value != _homeServerInstanceId)
                HomeInstance = Find(_homeServerInstanceId = value, "Home");
        }
    }

    public uint CurrentServerInstanceId
    {
        get => _currentServerInstanceId;
        set
        {
            // Going from a known 7 to an unknown 9 leaves the id at 9 and CurrentInstance null;
            // setting 9 again doesn't repeat the search.
            if (value != _currentServerInstanceId)
                CurrentInstance = Find(_currentServerInstanceId = value, "Current");
        }
    }

    /// <summary>The id of the first server that is marked as default; 0 without one.</summary>
    public uint PrimaryInstanceId => Instances.FirstOrDefault(instance => instance.IsDefault)?.Id ?? 0;

    /// <summary>
    /// Compares ids, not objects, and is false as long as no home server has been found.
    /// </summary>
    public bool IsHomeInstance(Instance instance) => HomeInstance != null && instance.Id == HomeInstance.Id;
    public bool IsValidInstanceId(uint id) => TryGetInstance(id, out _);
    public bool IsActiveInstanceId(uint id) => TryGetInstance(id, out Instance? instance) && instance.IsActiveOrDefault;

    public bool TryGetInstance(uint id, [NotNullWhen(true)] out Instance? instance) => (instance = Instances.FirstOrDefault(other => other.Id == id)) != null;

    /// <param name="endTime">Stays as it is when the end isn't known.</param>
    public bool InInstanceMaintenanceMode(uint instanceId, ref DateTime endTime)
    {
        // Looks only at this server's own maintenance; that of the whole stack is
        // InStackMaintenanceMode.
        if (!TryGetInstance(instanceId, out Instance? instance) || !instance.InMaintenance)
            return false;
        // With Maintenance at 0 the result is still true, so callers need a sensible endTime
        // beforehand.
        if (instance.Maintenance > 0)
            endTime = instance.MaintenanceEndTimeStamp;
        return true;
    }

    /// <summary>The highest number first. Made once.</summary>
    public List<uint> GetUniqueRegions() =>
        _uniqueRegions ??= Instances.Where(instance => instance.Region != null).Select(instance => instance.Region.Num).Distinct().OrderDescending().ToList();

    public string GetInstancesDebugString() => string.Concat(Instances.Select(instance => instance.Id + ","));

    /// <summary>
    /// Lists all servers while the whole stack is in maintenance.
    /// </summary>
    public string GetInstancesInMaintenanceDebugString() =>
        string.Concat(Instances.Where(instance => instance.InMaintenance || InStackMaintenanceMode).Select(instance => instance.Id + ","));

    public string ToDetailedString() =>
        $"[GameInfo: Code={Code}, Name={Name}, Status={Status}, Id={Id}, AvailableInstances={GetInstancesDebugString()}, " +
        $"InStackMaintenanceMode={InStackMaintenanceMode}, InstancesInMaintenance=({GetInstancesInMaintenanceDebugString()})]";

    /// <summary>Tells the listeners what a refresh has changed.</summary>
    public void CheckReactivityStatus(uint oldProductStatus)
    {
        if (Status != oldProductStatus)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConst.Status);
        // Read after SetFlag, so that a status change noted just now counts, as do flags still
        // pending from before.
        DirtyFlagsObservable.EnableImmediateMode = DirtyFlagsObservable.DirtyFlags != 0;
    }

    /// <summary>
    /// The doubled braces leave a {0} in the interpolated text for LogErrorFormat to fill with the
    /// id.
    /// </summary>
    Instance? Find(uint id, string which)
    {
        if (!TryGetInstance(id, out Instance? instance))
            Debug.LogErrorFormat($"Failed to get {which} Instance {{0}}", id);
        return instance;
    }
}

/// <summary>
/// Status is cast to this, so the order of the names fixes their meaning.
/// </summary>
public enum GameStatus
{
    Maintenance, Active
}
