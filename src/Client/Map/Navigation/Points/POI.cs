using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Something on the map that can be tapped, or tracked: a star, a planet, a fleet. Known to all while it is enabled.</summary>
public partial class POI : Behaviour
{
    const int ListDefaultCapacity = 500;

    static readonly List<POI> _poiList = new(ListDefaultCapacity);

    /// <summary>Tells which point stands for nothing any more: a fleet has left, the step of a mission is done.</summary>
    public static HubEvent<POI> GoneEvent;

    [Stored] InteractableType _interactableType;

    /// <summary>What is seen of it, if that isn't where it is itself; and how far that reaches, in its own measure. Zero for what has no picture to tap.</summary>
    [Stored(Optional = true)] Transform? _picture;
    [Stored] float _size;

    NodeAddress _address = NodeAddress.InvalidAddress;

    public InteractableType InteractableType
    {
        get => _interactableType;
        set => _interactableType = value;
    }

    /// <summary>
    /// The id of the fleet, planet or system that it stands for. The map looks for it by this alone, so no two kinds share one; only a battle has that of its attacker,
    /// and what is defended that of its star.
    /// </summary>
    public long ID { get; set; }

    /// <summary>The owner's id, if it is a station.</summary>
    public string? StringID { get; set; }

    /// <summary>The owner's id, if it is the station of an alliance.</summary>
    public long AllianceId { get; set; }

    /// <summary>Of its picture: planets lie below the plane in which fleets fly.</summary>
    public Vector3 Middle => Picture.Position;

    /// <summary>How far its picture reaches; 0 for what has none to tap.</summary>
    public float PictureRadius => _size * Picture.WorldScale.X;

    Transform Picture => _picture != null ? _picture : Transform;

    /// <summary>Where it is, as far as its kind tells; otherwise the invalid address.</summary>
    public NodeAddress Address => _address != NodeAddress.InvalidAddress ? _address : _address = FindAddress();

    /// <summary>The first of that id, whatever its kind; null when there is none.</summary>
    public static POI? Get(long id) => _poiList.Find(poi => poi.ID == id);

    public static POI? Get(string id) => _poiList.Find(poi => poi.StringID == id);

    public static POI? GetOfType(long id, InteractableType type) => _poiList.Find(poi => poi.ID == id && poi.InteractableType == type);

    protected override void OnEnabled() => _poiList.Add(this);

    protected override void OnDisabled()
    {
        // Pooled points come back as something else.
        _address = NodeAddress.InvalidAddress;
        _poiList.TakeOut(this);
        GoneEvent.Raise(this);
    }

    NodeAddress FindAddress()
    {
        switch (InteractableType)
        {
            case InteractableType.Planet or InteractableType.CelestialObject when ViewedSystem() is var system and not NodeAddress.InvalidNodeIdValue:
                return new NodeAddress(system, ID);
            case InteractableType.Star:
                return new NodeAddress(ID);
            case InteractableType.Starbase or InteractableType.AllianceStarbase or InteractableType.WaveDefenseCentralEntity:
                return new NodeAddress(ViewedSystem());
            default:
                return NodeAddress.InvalidAddress;
        }
    }

    static long ViewedSystem()
    {
        var map = NavigationSectionManager.Instance;
        return map == null || map.NavigationManager == null ? NodeAddress.InvalidNodeIdValue : map.NavigationManager.ViewData.ViewingAddress.System;
    }
}
