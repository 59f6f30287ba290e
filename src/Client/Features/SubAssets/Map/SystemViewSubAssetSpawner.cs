namespace Vantro.Orvex.SubAssets;

/// <summary>Adds effects to a ship on the map of a system when it is told to.</summary>
public class SystemViewSubAssetSpawner : Behaviour
{
    SubAssetSpawner? _spawner;

    public SubAssetSpawner Spawner
    {
        get
        {
            if (_spawner == null)
                _spawner = GetComponent<SubAssetSpawner>();
            return _spawner!;
        }
    }

    public void Trigger(SystemViewSpawnType so)
    {
        Spawner.AddPossibleCondition(so.Name, so);
        Spawner.EvaluateAll(false);
    }
}
