using Orvex.LocalServer;

namespace Vantro.Game;

internal static class Program
{
    private static int Main(string[] args) => args switch
    {
        ["server", .. var rest] => Serve(rest),
#if DEBUG
        ["ctl", .. var rest] => global::Orvex.LocalServer.Control.ControlProgram.Run(rest),
#endif
        _ => PlayProgram.Run(args),
    };

    private static int Serve(string[] args)
    {
        // As the game starts it.
        using var code = args is ["--data", var folder, ..] ? KnownCode.TryStart(folder, "server") : null;
        return ServerProgram.Run(args);
    }
}
