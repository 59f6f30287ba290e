/*
 * Lists the answers that ILoginController.CheckMaintenanceMode can pass back by reference.
 */
namespace Vantro.Engine.Login.Orvex;

public enum MaintenanceMode
{
    /// <summary>
    /// Unknown is the default value, so an unset mode doesn't pass for None.
    /// </summary>
    Unknown, None, StackMaintenance, InstanceMaintenance
}
