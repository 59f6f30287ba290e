using Vantro.Networking.Core;
using Vantro.Orvex.Game;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Asks the game server whether it lets the account in.</summary>
public class CheckAccount : LoginRequestTask
{
    protected override void SafeOnExecute() =>
        GameManager.Instance.CheckAccount(Callbacks<GameAccountState?>(), CallbackErrorHandling.Ignore, SyncLevel.None);
}
