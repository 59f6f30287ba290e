#if DEBUG
using System;
using System.Net.Http;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Control;
using Vantro.Engine;
using Vantro.Orvex.PlayerTemplate;

namespace Vantro.Game;

/// <summary>The client doesn't know how to give the local server orders; the program that started it does.</summary>
internal sealed class PlayersToOrder(ServerAddress server) : IPlayerMaker
{
    public void MakeFrom(int world, string template, Action<(string Email, string Password)?> made) => Order($"newcomer {world} {template}", made);

    public void MakeLike(int world, string user, Action<(string Email, string Password)?> made) => Order($"newcomer {world} like {user}", made);

    private void Order(string command, Action<(string Email, string Password)?> made) => Task.Run(() =>
    {
        (string, string)? player = null;
        try
        {
            var (isDone, reply) = ControlProgram.Send(server, command);
            if (isDone && reply.Split(' ') is [var email, var password])
            {
                player = (email, password);
            }
            else
            {
                Vantro.Engine.Log.Warning($"No player to order: {reply}");
            }
        }
        catch (HttpRequestException e)
        {
            Vantro.Engine.Log.Warning($"No player to order: {e.Message}");
        }

        MainThread.Post(() => made(player));
    });
}
#endif
