namespace Vantro.Orvex.SubAssets;

/// <summary>A condition for added pieces that is an asset of the content. Groups name it by its own name.</summary>
public abstract class ScriptableISpawnCondition : SettingsAsset, ISpawnCondition
{
    bool _lastEvaluation;

    public virtual bool LastEval() => _lastEvaluation;

    public virtual bool Evaluate() => _lastEvaluation = true;
}
