using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Missions that are known to be done, so that lanes needn't ask for them again.</summary>
public class FulfilledConnectionRequirements
{
    readonly HashSet<long> _fulfilled = new();

    public bool IsDirty { get; set; }

    public bool IsFulfilled(long missionId) => _fulfilled.Contains(missionId);

    public void SetFulfilled(long missionId) => IsDirty |= _fulfilled.Add(missionId);

    public void Clear() => _fulfilled.Clear();

    public bool Equals(FulfilledConnectionRequirements newRequirements) => newRequirements != null && _fulfilled.SetEquals(newRequirements._fulfilled);
}
