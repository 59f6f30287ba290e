namespace Vantro.OrvexServer.Models;

/// <summary>What a pushed slot sets. A parameter key selects its kind of parameters even when it holds null.</summary>
public partial class EntitySlot
{
    public long JsonId { set => Id = value; }
    public long JsonSlotSpecId { set => SlotSpecId = value; }
    public long? JsonSlotItemId { set => SlotItemId = value; }
    public int JsonSlotType { set => SlotType = (SlotType)value; }
    public JsonConsumableSlotParams JsonConsumableSlotParams { set => ConsumableSlotParams = new ConsumableSlotParams(value); }
    public JsonOfficerPresetSlotParams JsonOfficerPresetSlotParams { set => OfficerPresetSlotParams = new OfficerPresetSlotParams(value); }
    public JsonWorkerSlotParams JsonWorkerSlotParams { set => WorkerSlotParams = new WorkerSlotParams(value); }
    public JsonDrevanerSlotParams JsonDrevanerSlotParams { set => DrevanerSlotParams = new DrevanerSlotParams(value); }
    public JsonSelectableSkillSlotParams JsonSelectableSkillSlotParams { set => SelectableSkillSlotParams = new SelectableSkillSlotParams(value); }
    public JsonChallengeLadderSlotParams JsonChallengeLadderSlotParams { set => ChallengeLadderSlotParams = new ChallengeLadderSlotParams(value); }
    public JsonForbiddenTechSlotParams JsonForbiddenTechSlotParams { set => ForbiddenTechSlotParams = new ForbiddenTechSlotParams(value); }
}
