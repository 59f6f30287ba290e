using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>The player's fleets in the order of their drydocks, and which of them is chosen.</summary>
public class FleetBarContext : CanvasContext, IFleetsContext
{
    public static class DirtyFlagConsts
    {
        public const int CAN_TOGGLE_PANEL = 1;
        public const int SELECTION = 2 | 4;
    }

    const int None = -1;

    FleetPlayerData[] _fleetData = [];
    int _selectedFleetIndex = None;
    bool _canTogglePanel = true;

    public FleetPlayerData[] FleetData => _fleetData;
    public int CurrentIndex => _selectedFleetIndex;

    /// <summary>Null also while the chosen place has no fleet any more.</summary>
    public FleetPlayerData? CurrentFleet => _selectedFleetIndex >= 0 && _selectedFleetIndex < _fleetData.Length ? _fleetData[_selectedFleetIndex] : null;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    /// <summary>A second tap on the chosen fleet opens and closes its panel.</summary>
    public bool CanTogglePanel { get => _canTogglePanel; set => DirtyFlagsObservable.Set(ref _canTogglePanel, value, DirtyFlagConsts.CAN_TOGGLE_PANEL); }

    public static FleetBarContext CreateContext(List<FleetPlayerData> fleets)
    {
        var context = Create<FleetBarContext>();
        context.UpdateFleets(fleets);
        context._selectedFleetIndex = context._fleetData.Length > 0 ? 0 : None;
        return context;
    }

    public void SelectFleet(FleetPlayerData? fleet) => SelectFleet(fleet?.UiOrderIndex ?? None);

    public void SelectFleet(int index)
    {
        index = index < 0 ? None : index;
        if (index != _selectedFleetIndex)
        {
            _selectedFleetIndex = index;
            DirtyFlagsObservable.SetFlag(DirtyFlagConsts.SELECTION);
        }

        _dirty = true;
    }

    /// <summary>The chosen place stays.</summary>
    public void UpdateFleets(List<FleetPlayerData>? fleets)
    {
        _fleetData = fleets?.ToArray() ?? [];
        _dirty = true;
    }
}
