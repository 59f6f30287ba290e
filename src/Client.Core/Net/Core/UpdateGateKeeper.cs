namespace Vantro.Networking.Core;

/// <summary>Lets an update through once in a while. Times are real seconds since the start.</summary>
public struct UpdateGateKeeper
{
    float _allowedStep;
    float _lastUpdateTime;

    public bool ForceUpdateThisFrame { get; set; }

    public void Initialize(float allowedStep, float currentTime)
    {
        _allowedStep = allowedStep;
        _lastUpdateTime = currentTime;
        ForceUpdateThisFrame = true;
    }

    public bool CanPass(float currentTime)
    {
        if (!ForceUpdateThisFrame && currentTime - _lastUpdateTime < _allowedStep)
            return false;
        _lastUpdateTime = currentTime;
        ForceUpdateThisFrame = false;
        return true;
    }

    /// <param name="dT">The time since the last update, whether or not there is one now.</param>
    public bool CanPass(float currentTime, ref float dT)
    {
        dT = currentTime - _lastUpdateTime;
        return CanPass(currentTime);
    }
}
