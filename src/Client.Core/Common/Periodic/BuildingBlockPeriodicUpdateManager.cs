namespace Vantro.Client.Core;

public class BuildingBlockPeriodicUpdateManager : PeriodicUpdateManager<BuildingBlockPeriodicUpdateManager>
{
    protected override void OnApplicationReload() => ResetCallbacks();
}
