using Vantro.Client.UI;

namespace Vantro.Orvex.SubAssets;

/// <summary>Remembers what it found last, so that a spawner sees when it turns.</summary>
public abstract class SpawnCondition : ISpawnCondition
{
    bool _lastEvaluation;

    protected abstract bool IsTrue { get; }

    public bool Evaluate() => _lastEvaluation = IsTrue;

    public bool LastEval() => _lastEvaluation;
}
