using System.Linq;

namespace Vantro.Client.UI;

/// <summary>The upgrade of a starbase module.</summary>
public class ModuleActionDataContext : ActionDataContext
{
    const int NoLevel = -1;

    ModuleData? _moduleData;
    ResourceCostData[] _resourceCostDataArray = [];

    /// <summary>The costs, in the same array as long as the price has the same lines.</summary>
    public override ResourceCostData[] ResourceCostArray
    {
        get
        {
            var costs = _moduleData?.GetActionCost(ActionType.Upgrade) ?? [];
            if (!costs.SequenceEqual(_resourceCostDataArray))
            {
                if (costs.Count != _resourceCostDataArray.Length)
                    _resourceCostDataArray = new ResourceCostData[costs.Count];
                for (var i = 0; i < costs.Count; i++)
                    _resourceCostDataArray[i] = costs[i];
            }

            return _resourceCostDataArray;
        }
    }

    public static ModuleActionDataContext CreateRuntimeContext(long actionID, bool available, ModuleData moduleData)
    {
        var context = Create<ModuleActionDataContext>(actionID, available, moduleData.UpgradeDuration);
        context._moduleData = moduleData;
        return context;
    }

    public void UpdateModuleData(ModuleData moduleData)
    {
        _moduleData = moduleData;
        Renew();
    }

    public override void UpdateStatus(bool available)
    {
        base.UpdateStatus(available);
        if (_moduleData?.NextLevel == NoLevel)
            _status = Status.Disabled;
    }
}
