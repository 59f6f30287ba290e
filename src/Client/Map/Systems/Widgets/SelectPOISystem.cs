namespace Vantro.Client.Core.Systems;

/// <summary>Selects what somebody asked for as if the player had tapped it, as soon as it stands on the map.</summary>
public class SelectPOISystem : RuntimeSystem
{
    const long INVALID_POI_ID = -1;

    /// <summary>How long a map needs until a tap on it opens a panel.</summary>
    const int FramesOfMap = 5;

    /// <summary>-1 when nothing is asked for.</summary>
    [Stored] LongVariable _poiIdToSelect = null!;

    int _frames;

    public override void Update()
    {
        // What comes with the section would cover the panel.
        _frames = SectionManager.IsChanging ? 0 : _frames + 1;
        if (_poiIdToSelect.Value == INVALID_POI_ID || _frames < FramesOfMap)
            return;

        var poi = POI.Get(_poiIdToSelect.Value);
        if (poi == null || poi.InteractableType == InteractableType.NonInteractable || !IsKnown(poi))
            return;

        // A tap on what is chosen would let go of it.
        if (!NavigationManager.Current.IsChosen(poi.ID))
            InputEvents.OnPOISingleClick.Raise(poi);
        _poiIdToSelect.Value = INVALID_POI_ID;
    }

    /// <summary>What a mine holds comes a little after the map, and its panel would close at once without it.</summary>
    static bool IsKnown(POI poi) => GameWorldManager.Instance.GetTreeNode(poi.ID)?.ParsedAttributes is not { Mineable: true, MissionsAvailable: false }
        || MiningManager.Instance.GetCachedNodeData(poi.ID)?.MiningSlots.Count > 0;
}
