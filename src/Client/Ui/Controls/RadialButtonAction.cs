/*
 * Tells what a radial button is for; unset parameters hold None.
 */
namespace Vantro.Client.UI;

public enum RadialButtonAction
{
    None = 0, OpenScreen = 1, Info = 2, Repair = 3, Upgrade = 4, RecallFleet = 5, RepairFleet = 6, Defenses = 7, ManageFleet = 8
}
