using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Alliances;

/// <summary>The common station as a whole.</summary>
public class AllianceStarbaseDataContext(StarbaseState state, NodeAddress address, Vector3 coordinates, IActionHandler owner) : IReactiveResourceList, IOwnedContext<IActionHandler>
{
    public static class DirtyFlagsConsts
    {
        public const int ResourceList = 1;
        public const int StarbaseState = 2;
        public const int StarbaseAddress = 4;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public StarbaseState StarbaseState { get; private set; } = state;
    public NodeAddress StarbaseAddress { get; private set; } = address;
    public Vector3 StarbaseCoordinates => coordinates;
    public bool IsDeployed => StarbaseState != StarbaseState.UNDEPLOYED;
    public List<ActionLocaleSetting> ActionSettings { get; } = [];
    public IActionHandler Owner => owner;
    public int ResourceListFlag => DirtyFlagsConsts.ResourceList;
    public GenericHudResourcesData ResourceList { get; } = new();

    public void UpdateResourceList(IList<ResourceData>? resources, ResourceData? hardResource)
    {
        ResourceList.Clear();
        if (resources is { Count: > 0 })
            ResourceList.UpdateData(resources, hardResource);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ResourceList);
    }

    public void UpdateStarbaseState(StarbaseState newState)
    {
        if (newState == StarbaseState)
            return;
        StarbaseState = newState;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.StarbaseState);
    }

    public void UpdateStarbaseAddress(NodeAddress newAddress)
    {
        if (newAddress == StarbaseAddress)
            return;
        StarbaseAddress = newAddress;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.StarbaseAddress);
    }
}
