using System.Linq;

namespace Vantro.Orvex.OfficerPresets;

/// <summary>A row of the list: the crew as it is, one that was saved, or a word on what else could be.</summary>
public class OfficerPresetItemContext
{
    const int None = -1;

    readonly OfficerPresetsViewContext _viewContext;
    string _savedName = "";

    OfficerPresetItemContext(OfficerPresetsViewContext viewContext) => _viewContext = viewContext;

    public enum PresentationType
    {
        FirstItem, MiddleItem, LastItem
    }

    /// <summary>The fleet with copies of these officers: what they would be worth aboard changes nothing for them.</summary>
    public FleetPlayerData? SyntheticFleetPlayerData { get; private set; }
    public PresentationType Presentation { get; private init; }
    public bool IsSaveAvailable { get; private init; }

    /// <summary>Somebody is in it.</summary>
    public bool IsOccupied => Officers?.Any(static officer => officer != null) == true;

    /// <summary>The place in the list; -1 for what isn't saved.</summary>
    public int OrderId { get; private init; }

    /// <inheritdoc cref="OrderId"/>
    public long SlotId { get; private init; }
    public string PresetName { get; private set; } = "";

    /// <summary>The officers, by seat.</summary>
    public Officer?[]? Officers { get; private set; }
    public bool BelowDeckSlotsUnlocked { get; private init; }

    /// <param name="officers">Null only for the last row.</param>
    public static OfficerPresetItemContext GenerateContext(
        PresentationType presentationType, OfficerPresetsViewContext viewContext, Officer?[]? officers, long slotId = None, int orderId = None, string? name = null)
    {
        var row = new OfficerPresetItemContext(viewContext)
        {
            Presentation = presentationType, OrderId = orderId, SlotId = slotId, PresetName = name ?? "", _savedName = name ?? "",
            IsSaveAvailable = viewContext.IsSaveOptionAvailable, BelowDeckSlotsUnlocked = viewContext.BelowDeckSlotsUnlocked
        };
        if (officers != null && viewContext.BaseFleetPlayerData is { Ship: { } ship } fleet)
        {
            row.Officers = officers;
            row.SyntheticFleetPlayerData = FleetsManager.Instance.CreateSyntheticFleet(fleet, ship, OfficerManager.Instance.CreateSyntheticOfficers(officers));
        }

        return row;
    }

    public void TriggerApplyPresetEvent() => _viewContext.ApplyPresetEvent.Raise(this);
    public void TriggerSaveCrewEvent() => _viewContext.SaveCurrentCrewEvent.Raise(this);

    public void TriggerSaveNameEvent(string presetName)
    {
        PresetName = presetName;
        _viewContext.SaveNameEvent.Raise(this);
    }

    public void ConfirmName() => _savedName = PresetName;

    /// <summary>The server has refused the new one.</summary>
    public void TakeBackName() => PresetName = _savedName;
}
