namespace Vantro.OrvexServer.Models;

public partial class ArmadaTargetInfoJSON
{
    public EntityRef? TargetRef { get; set; }

    public EntityRefJSON TargetRefJson
    {
        set => TargetRef = new EntityRef { EntityType = value.EntityType, EntityId = value.EntityId, EntityIdStr = value.EntityIdStr };
    }
}
