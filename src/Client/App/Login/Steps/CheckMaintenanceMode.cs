/*
 * Holds during maintenance, and never before the maintenance manager is initialized.
 */
namespace Vantro.Orvex.Login.ActionNodes;

public class CheckMaintenanceMode : ConditionTask
{
    protected override bool OnCheck() => MaintenanceModeManager.Initialized && MaintenanceModeManager.Instance.InMaintenanceMode;
}
