using Vantro.Orvex.PlayerProfile;

namespace Vantro.Client.UI;

/// <summary>For experienced players. It stays true: nobody loses a level.</summary>
public class ShowAmalgamCondition : ISpawnUiTabCondition, ISpawnUiCondition
{
    const int _requiredLevel = 31;

    bool _lastEval;

    public bool Evaluate() => _lastEval |= UserProfileManager.Instance.GetLocalUserProfile() is { } player && player.Level >= _requiredLevel;
    public bool LastEval() => _lastEval;
}
