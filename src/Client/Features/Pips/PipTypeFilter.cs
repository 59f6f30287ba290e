using System;

namespace Vantro.Orvex.Notifications;

/// <summary>What one badge counts together.</summary>
[Serializable]
public class PipTypeFilter
{
    [Stored] PipType[] _pipTypes = [];

    public PipTypeFilter()
    {
    }

    public PipTypeFilter(PipType pipType) : this([pipType])
    {
    }

    public PipTypeFilter(int pipType) : this((PipType)pipType)
    {
    }

    public PipTypeFilter(PipType[] pipTypes) => _pipTypes = pipTypes;

    public int Length => _pipTypes?.Length ?? 0;

    public static implicit operator PipTypeFilter(PipType pipType) => new(pipType);
    public static implicit operator PipTypeFilter(int pipType) => new(pipType);
    public static implicit operator PipTypeFilter(PipType[] pipTypes) => new(pipTypes);
    public static implicit operator PipType[](PipTypeFilter filter) => filter._pipTypes;

    public PipType? GetPipType(int index) => index < Length ? _pipTypes[index] : null;

    public bool Contains(PipType pipType) => Length > 0 && Array.IndexOf(_pipTypes, pipType) >= 0;
}
