/*
 * Switches a list of scene objects on and off as the panel's state changes. Bind subscribes to the
 * UI event and remembers an id, each event is boiled down to one yes or no, and SetObjectsActive
 * touches the objects only when that differs from the last state. Release and destruction
 * unsubscribe.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>Takes parts of a map's label away while the panel shows the same about its thing.</summary>
public class InteractionStateChangeComponent : Behaviour
{
    const long Unbound = -1;

    [Stored] SceneObject[] _objects = [];
    [Stored] InteractableType _myInteractionType;

    /// <summary>Whether the objects stay only for the chosen thing, instead of for all others.</summary>
    [Stored] bool _disableWhenIdMatching;

    bool _active;
    long _id = Unbound;

    public bool DisableWhenIdMatching { set => _disableWhenIdMatching = value; }

    protected override void OnStarted()
    {
        // Writes to the objects directly, because the comparison in SetObjectsActive would skip
        // them if Bind had already set the state to true.
        _active = true;
        SetObjectsActiveImpl(true);
    }

    protected override void OnDestroyed() => UIEvents.OnInteractionUIStateChange.RemoveCallback(OnInteractionStateChange);

    /// <param name="id">Of the label's thing.</param>
    public void Bind(long id)
    {
        // Removing first keeps a single subscription when Bind is called again without Release.
        UIEvents.OnInteractionUIStateChange.RemoveCallback(OnInteractionStateChange);
        UIEvents.OnInteractionUIStateChange.Callback += OnInteractionStateChange;
        SetObjectsActive(true);
        _id = id;
    }

    public void Release()
    {
        UIEvents.OnInteractionUIStateChange.RemoveCallback(OnInteractionStateChange);
        _id = Unbound;
        SetObjectsActive(false);
    }

    public void SetObjectsActive(bool active)
    {
        if (active == _active)
            return;

        _active = active;
        SetObjectsActiveImpl(active);
    }

    /// <summary>
    /// The kind of interaction can only bring hidden objects back; for visible ones the id decides.
    /// With _id 7 and the flag off, choosing 7 hides them and choosing 8 leaves them.
    /// </summary>
    void OnInteractionStateChange(POI? poi, InputInteractionType type) =>
        SetObjectsActive(type == InputInteractionType.HideAll || poi == null || !_active && IsInteractionForMe(poi, type) || IdCompare(poi));

    /// <summary>Whether the panel shows another side of the label's kind of thing.</summary>
    bool IsInteractionForMe(POI poi, InputInteractionType type) => _myInteractionType switch
    {
        InteractableType.Planet or InteractableType.Star =>
            poi.InteractableType != _myInteractionType || !NavigationInteractionUIContext.IsLocationInteractionType(type),
        InteractableType.Starbase => poi.InteractableType != _myInteractionType || !NavigationInteractionUIContext.IsStarbaseInteractionType(type),
        InteractableType.Fleet => poi.InteractableType != _myInteractionType || !NavigationInteractionUIContext.IsFleetInteractionType(type),
        _ => false
    };

    /// <summary>
    /// Reads as (poi.ID == _id) == _disableWhenIdMatching, so the flag turns the result round.
    /// </summary>
    bool IdCompare(POI poi) => poi.ID == _id == _disableWhenIdMatching;

    void SetObjectsActiveImpl(bool active)
    {
        foreach (var part in _objects)
        {
            if (part != null)
                part.SetActive(active);
        }
    }
}
