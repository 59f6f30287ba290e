using Vantro.Engine;

namespace Vantro.Client.VFX;

public class BuildingIdCondition : ConditionTask
{
    [Stored] protected int _buildingID = -1;

    /// <summary>No building takes part in a battle.</summary>
    protected override bool OnCheck() => false;
}
