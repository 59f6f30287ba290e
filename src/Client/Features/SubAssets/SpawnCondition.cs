namespace Vantro.Orvex.SubAssets;

/// <summary>Decides whether pieces are added to a model. It remembers its last answer, so that a spawner sees when that turns.</summary>
public abstract class SpawnCondition : ISpawnCondition
{
    bool _lastEvaluation;

    protected abstract bool IsTrue { get; }

    public bool Evaluate() => _lastEvaluation = IsTrue;

    public bool LastEval() => _lastEvaluation;
}
