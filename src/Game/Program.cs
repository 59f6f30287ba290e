using Orvex.LocalServer;

namespace Vantro.Game;

internal static class Program
{
    private static int Main(string[] args) => args switch
    {
        ["server", .. var rest] => ServerProgram.Run(rest),
#if DEBUG
        ["ctl", .. var rest] => global::Orvex.LocalServer.Control.ControlProgram.Run(rest),
#endif
        _ => PlayProgram.Run(args),
    };
}
