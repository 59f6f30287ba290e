using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

public class CheckMaintenanceMode : ConditionTask
{
    protected override bool OnCheck() => Hub.MaintenanceModeManager != null && Hub.MaintenanceModeManager.InMaintenanceMode;
}
