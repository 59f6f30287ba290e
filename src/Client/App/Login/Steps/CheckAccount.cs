namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Asks the game server whether it lets the account in.</summary>
public class CheckAccount : LoginRequestTask
{
    protected override void SafeOnExecute() =>
        GameManager.Instance.CheckAccount(Callbacks<GameAccountState?>(), CallbackErrorHandling.Ignore, SyncLevel.None);
}
