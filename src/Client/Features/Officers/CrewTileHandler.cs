#nullable enable
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

/// <summary>A seat of a ship's crew.</summary>
public class CrewTileHandler : Behaviour
{
    public HubEvent<CrewTileHandler> CrewTileSelectedEvent;
    [NotBuilt] public Officer? OfficerAssigned => null;
    [NotBuilt] public bool IsLocked => false;
    [NotBuilt] public int Index => 0;
    [NotBuilt] public int LockLevel => 0;
    [NotBuilt] public void Setup(int index, IDataContextProvider provider) { }
    [NotBuilt] public void SetLockedState(LockState state, int level) { }
    [NotBuilt] public void SetOfficer(Officer? officer) { }
    [NotBuilt] public void ReleaseDataContext() { }
    [NotBuilt] public void SetSelectedState(bool selected) { }
    [NotBuilt] public void ForceSelectedAnimationState(bool selected) { }
    [NotBuilt] public void StartUnlockFX() { }
}
