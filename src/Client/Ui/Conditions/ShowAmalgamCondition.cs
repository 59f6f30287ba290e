namespace Vantro.Client.UI;

/// <summary>True for experienced players. It stays true: nobody loses a level.</summary>
public class ShowAmalgamCondition : ISpawnUiTabCondition, ISpawnUiCondition
{
    const int _requiredLevel = 31;

    bool _lastEval;

    public bool Evaluate() => _lastEval |= LocalPlayer.Profile is { } player && player.Level >= _requiredLevel;
    public bool LastEval() => _lastEval;
}
