namespace Vantro.Client.UI;

/// <summary>True while there is an offer that the player can pay.</summary>
public class ShowArtifactRefiningCondition : ISpawnUiTabCondition, ISpawnUiCondition
{
    bool _lastEval;

    public bool Evaluate() => _lastEval = ArtifactHallManager.Instance.RefiningArtifactsBundleCount > 0;
    public bool LastEval() => _lastEval;
}
