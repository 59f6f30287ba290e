namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings the map of the stars.</summary>
public class LoadGalaxyModel : LoginRequestTask
{
    protected override void SafeOnExecute() => GameWorldManager.Instance.LoadGalaxy(Callbacks<OptimisedGalaxy>(), CallbackErrorHandling.Ignore);
}
