namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Lets the links that led the player here be followed, as soon as the game has begun.</summary>
public class SetReadyForDeepLinks : ActionTask
{
    protected override void OnExecute()
    {
        if (Hub.DeepLinkingManager != null)
            Hub.DeepLinkingManager.SetReadyForDeepLinks();
        EndAction();
    }
}
