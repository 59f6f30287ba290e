using System;

namespace Vantro.Orvex.Missions;

/// <summary>One of the lists of the missions screen. Whoever opens the screen hands it over, with what is to be chosen there.</summary>
public class MissionsSectionMeta(MissionListView view, NodeAddress nodeAddress) : IReactiveObservable
{
    public const long NoMission = -1;

    const int Unknown = -1;
    const int CountChanged = 1;

    int _missionsCount = Unknown;

    public MissionListView View { get; } = view;

    /// <summary>The planet whose offers are listed; invalid for the other lists.</summary>
    public NodeAddress NodeAddress { get; } = nodeAddress;

    /// <summary>The mission to choose; -1 for the one that was chosen last.</summary>
    public long SelectedId { get; set; } = NoMission;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>-1 until it is known.</summary>
    public int MissionsCount
    {
        get => _missionsCount;
        set
        {
            if (value == _missionsCount)
                return;
            _missionsCount = Math.Max(value, Unknown);
            DirtyFlagsObservable.SetFlag(CountChanged);
        }
    }
}
