using Vantro.Orvex.SubAssets;

/// <summary>Holds from the first moment on, for as long as the actor is there.</summary>
public sealed class OnInstantiate : SpawnCondition
{
    protected override bool IsTrue => true;
}
