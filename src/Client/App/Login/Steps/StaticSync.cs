namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings what is the same for all players. The game server answers no other sync before.</summary>
public class StaticSync : LoginRequestTask
{
    protected override void SafeOnExecute() => GameManager.Instance.StaticSync(Callbacks<int>(), CallbackErrorHandling.Ignore);
}
