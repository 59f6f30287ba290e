using System.Collections.Generic;

namespace Vantro.Orvex.OfficerPresets;

/// <summary>The crew that the player edits, and the saved ones. It belongs to the crew's screen, which fills it anew for each visit.</summary>
public class OfficerPresetsViewContext
{
    /// <summary>How many are seated as long as saved crews hold nobody below deck.</summary>
    public const int BridgeCrewSize = 3;
    public const int PresetCrewSizeLimit = FleetPlayerData.MAX_CREW_SIZE;

    public HubEvent<OfficerPresetItemContext> ApplyPresetEvent;
    public HubEvent<OfficerPresetItemContext> SaveCurrentCrewEvent;
    public HubEvent<OfficerPresetItemContext> SaveNameEvent;

    /// <summary>The crew of the ship, by seat.</summary>
    public Officer?[]? CurrentCrew { get; set; }

    /// <summary>Who is about to be seated, while the player is asked.</summary>
    public Officer?[]? AppliedOfficersCached { get; set; }
    public FleetPlayerData? BaseFleetPlayerData { get; set; }
    public List<OfficerPresetItemContext?> PresetsItemsContext { get; } = [];
    public GenericInfoPopupContext? InfoPopupContext { get; set; }

    /// <summary>A crew needs a captain.</summary>
    public bool IsSaveOptionAvailable { get; set; }
    public int SlotsCount { get; set; }
    public int OccupiedSlotsCount { get; set; }
    public OfficerPresetItemContext? CurrentCachedItemContext { get; set; }
    public bool BelowDeckSlotsUnlocked { get; set; }

    public void Clear()
    {
        (ApplyPresetEvent, SaveCurrentCrewEvent, SaveNameEvent) = (default, default, default);
        (CurrentCachedItemContext, CurrentCrew, AppliedOfficersCached, BaseFleetPlayerData) = (null, null, null, null);
        PresetsItemsContext.Clear();
        (IsSaveOptionAvailable, SlotsCount, OccupiedSlotsCount) = (false, 0, 0);
    }
}
