namespace Vantro.Orvex.SubAssets;

/// <summary>Adds to an actor of a staged scene what belongs to it.</summary>
public class ActorSubAssetSpawner : Behaviour
{
    protected override void OnStarted()
    {
        var spawner = GetComponent<SubAssetSpawner>()!;
        spawner.AddPossibleCondition(new OnInstantiate());
        spawner.EvaluateAll(true);
    }
}
