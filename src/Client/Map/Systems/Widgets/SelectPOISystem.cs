#nullable disable
using Vantro.Client.RuntimeSystem.Variables;
using Vantro.Engine;
using Vantro.Orvex.Navigation;

namespace Vantro.Client.Core.Systems;

/// <summary>Selects what somebody asked for as if the player had tapped it, as soon as it stands on the map.</summary>
public class SelectPOISystem : RuntimeSystem
{
    const long INVALID_POI_ID = -1;

    /// <summary>-1 when nothing is asked for.</summary>
    [Stored] LongVariable _poiIdToSelect;

    public override void Update()
    {
        // What comes with the section would cover the panel.
        if (_poiIdToSelect.Value == INVALID_POI_ID || Hub.SectionManager.IsSectionChangeInProgress)
            return;

        var poi = POI.Get(_poiIdToSelect.Value);
        if (poi == null || poi.InteractableType == InteractableType.NonInteractable)
            return;

        InputEvents.OnPOISingleClick.Raise(poi);
        _poiIdToSelect.Value = INVALID_POI_ID;
    }
}
