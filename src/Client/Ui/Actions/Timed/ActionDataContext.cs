using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>One timed action of a screen that needs no more of the action model: what it asks for, how far it is, and who does it.</summary>
public class ActionDataContext : CanvasContext, IRequirementData
{
    public enum Status
    {
        Unknown = -1, Disabled, Ready, InProgress, Complete
    }

    public enum ActionCommand
    {
        Start, Instant, Collect
    }

    readonly Action?[] _callbacks = new Action?[3];
    long _id;
    bool _available;
    int _duration;
    RequirementList? _requirementList;
    List<ResourceCostData> _resourceCosts = [];
    ResourceCostData[] _resourceCostArrayCache = [];
    Job? _job;
    ResourceData? _instantCost;
    protected Status _status = Status.Unknown;

    public GameEvents StartActionSound { get; set; } = GameEvents.UI_BUTTON_GENERAL_CLICK;
    public GameEvents InstantActionSound { get; set; } = GameEvents.UI_BUTTON_GENERAL_CLICK;
    public GameEvents CollectActionSound { get; set; } = GameEvents.UI_BUTTON_GENERAL_CLICK;
    public long Id => _id;
    public bool Available => _available;
    public Job? Job => _job;
    public ResourceData? InstantCost => _instantCost;

    /// <summary>Seconds that the action takes.</summary>
    public int Duration => _duration;
    public Status CurrentStatus => _status;
    public virtual bool IsMet => _requirementList?.IsMet ?? false;
    public virtual RequirementList? RequirementList => _requirementList;
    public virtual ResourceCostData[] ResourceCostArray => _resourceCostArrayCache;
    public virtual List<ResourceCostData> ResourceCostList => [.. _resourceCosts];

    public static ActionDataContext CreateRuntimeContext(long actionID, bool available, int duration) => Create<ActionDataContext>(actionID, available, duration);

    public void UpdateResourceCostData(IList<ResourceCostData>? newData)
    {
        _resourceCosts = newData == null ? [] : [.. newData];
        _resourceCostArrayCache = [.. _resourceCosts];
    }

    public void UpdateRequirements(List<IRequirementData>? requirements, List<ResourceCostData>? resourceCosts)
    {
        _requirementList = new RequirementList(requirements);
        UpdateResourceCostData(resourceCosts);
        Renew();
    }

    public void UpdateJob(Job? job, ResourceData? instantCost)
    {
        (_job, _instantCost) = (job, instantCost);
        Renew();
    }

    public void UpdateDuration(int duration)
    {
        _duration = duration;
        Renew();
    }

    public void UpdateId(long id)
    {
        _dirty |= _id != id;
        _id = id;
    }

    public void RegisterCallbacks(ActionCommand command, Action? action)
    {
        if (command is >= ActionCommand.Start and <= ActionCommand.Collect)
            _callbacks[(int)command] = action;
        Renew();
    }

    public bool TryGetCallback(ActionCommand command, ref Action? callback)
    {
        callback = command is >= ActionCommand.Start and <= ActionCommand.Collect ? _callbacks[(int)command] : null;
        return callback != null;
    }

    public ResourceData[]? GetCostsArray() => ResourceCostArray?.Select(static line => line.Cost).ToArray();
    public ResourceData[]? GetCostsArray(ResourceSubtype subtype) => ResourceCostArray?.Where(line => line.SubType == subtype).Select(static line => line.Cost).ToArray();
    public List<ResourceData>? GetCostsList() => ResourceCostArray?.Select(static line => line.Cost).ToList();

    /// <summary>Suits what needs nothing but to be there.</summary>
    public void UpdateStatusSimple(bool available)
    {
        SetAvailable(available);
        _status = available ? Status.Ready : Status.Disabled;
    }

    public virtual void UpdateStatus(bool available)
    {
        SetAvailable(available);
        _status = _id <= 0 || !available ? Status.Disabled
            : _job != null ? _job.IsDue ? Status.Complete : Status.InProgress
            : IsMet && _duration >= 0 ? Status.Ready
            : Status.Disabled;
    }

    protected static T Create<T>(long actionID, bool available, int duration) where T : ActionDataContext, new()
    {
        var context = SettingsAsset.Create<T>();
        (context._id, context._available, context._duration, context._dirty) = (actionID, available, duration, true);
        return context;
    }

    protected void SetAvailable(bool available)
    {
        _dirty |= _available != available;
        _available = available;
    }

    protected void Renew()
    {
        UpdateStatus(_available);
        _dirty = true;
    }
}
