namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings the system in which the player's starbase stands. Whoever has read once that it can't be had gets in without it.</summary>
public class LoadHomePlanetModel : LoginRequestTask
{
    bool _isKnownToFail;

    protected override void SafeOnExecute()
    {
        if (Hub.App.Services.GetService<StarbaseService>() is not { } starbases)
        {
            Debug.LogError("starbaseService is null");
            Login.ErrorHolder.SetLogicError(LoginError.LogicErrorTypes.GameLogic_LoadHomeSDKNotReady);
            EndAction(false);
            return;
        }

        GameWorldManager.Instance.LoadSolarSystem(
            starbases.GetStarbaseAddress().System, Callbacks<NodeSystem>(), backgroundFetch: false, CallbackErrorHandling.Ignore);
    }

    protected override void Fail(GSError? error)
    {
        Debug.LogErrorFormat("LoadSolarSystem::Error::{0}", error);
        // The station opens in front of an empty sky, and asks again.
        if (_isKnownToFail)
        {
            EndAction();
            return;
        }

        _isKnownToFail = true;
        base.Fail(error);
    }
}
