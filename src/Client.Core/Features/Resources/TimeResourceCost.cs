using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A price in resources and time.</summary>
public class TimeResourceCost
{
    public TimeResourceCost()
    {
    }

    public TimeResourceCost(List<MutableResourceData> resourceCost, TimeSpan timeCost) => (ResourceCost, TimeCost) = (resourceCost, timeCost);

    public List<MutableResourceData>? ResourceCost { get; private set; }
    public TimeSpan TimeCost { get; private set; }
    public bool Valid => TimeCost >= TimeSpan.Zero && ResourceCost is { Count: > 0 };

    public void AddResourceData(List<MutableResourceData>? list) => ResourceCost = ResourcesService.AddResourceDataLists(ResourceCost ?? [], list ?? []);

    public void AddTime(TimeSpan duration) => TimeCost += duration;

    public void Add(TimeResourceCost other)
    {
        AddResourceData(other.ResourceCost);
        AddTime(other.TimeCost);
    }
}
