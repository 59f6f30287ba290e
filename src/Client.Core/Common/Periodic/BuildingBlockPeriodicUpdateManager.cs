/*
 * Closes the generic base over itself; all behaviour comes from there.
 */
namespace Vantro.Client.Core;

public class BuildingBlockPeriodicUpdateManager : PeriodicUpdateManager<BuildingBlockPeriodicUpdateManager>
{
}
