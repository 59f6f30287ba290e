using System.Globalization;
using Orvex.LocalServer;

namespace Vantro.Game;

internal static class Program
{
    private static int Main(string[] args)
    {
        // What is stored or sent reads the same on each machine: an Arab or a Swede writes -1 with other signs. Texts for the player name their culture.
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        return args switch
        {
            ["server", .. var rest] => Serve(rest),
#if DEBUG
            ["ctl", .. var rest] => global::Orvex.LocalServer.Control.ControlProgram.Run(rest),
#endif
            _ => PlayProgram.Run(args),
        };
    }

    private static int Serve(string[] args)
    {
        Terminal.Join();
        if (args is not ["--data", var folder, ..])
        {
            return ServerProgram.Run(args);
        }

        // Prepared as the game does when it starts the server.
        DataFolder.Prepare(folder);
        using var code = KnownCode.TryStart(folder, "server");
        return ServerProgram.Run(args);
    }
}
