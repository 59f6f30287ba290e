using System.Numerics;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>A system far away that the player is wanted in.</summary>
public class SystemLocationContext : IReactiveObservable
{
    public static class DirtyFlagConsts
    {
        public const int TargetChosen = 2;
        public const int Pulsing = 4;
        public const int Cleared = 8;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public bool IsPulsing { get; private set; }

    /// <summary>Null while nobody is wanted anywhere.</summary>
    public NodeAddress? CurrentNodeAddress { get; private set; }
    public Vector3 GalaxyPosition { get; private set; }
    public Vector3 SystemPosition { get; private set; }

    /// <summary>The one of the two above that belongs to the view.</summary>
    public Vector3 CurrentTargetPosition { get; private set; }

    public bool IsValid => CurrentNodeAddress != null;

    public void Clear()
    {
        CurrentNodeAddress = null;
        CacheCoordinates(Vector3.Zero, Vector3.Zero);
        SetTargetBasedOnSection(SectionID.Navigation_Galaxy);
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.Cleared);
        SetIsPulsing(false);
    }

    public void CacheCoordinates(Vector3 galaxyPosition, Vector3 systemPosition) => (GalaxyPosition, SystemPosition) = (galaxyPosition, systemPosition);

    public void SetTargetBasedOnSection(SectionID currentSection)
    {
        if (currentSection == SectionID.Navigation_System)
            CurrentTargetPosition = SystemPosition;
        else if (currentSection == SectionID.Navigation_Galaxy)
            CurrentTargetPosition = GalaxyPosition;
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.TargetChosen);
    }

    public void SetIsPulsing(bool isPulsing)
    {
        IsPulsing = isPulsing;
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.Pulsing);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public void SetNodeAddress(NodeAddress? address)
    {
        if (address == null)
        {
            Clear();
            return;
        }

        if (CurrentNodeAddress?.InSameSystem(address) == true)
            return;

        CurrentNodeAddress = address;
        CacheCoordinates(GameWorldManager.Instance.GetGalaxyNode(address).GetRelativePosition(NodeDepth.Galaxy), Vector3.Zero);
    }
}
