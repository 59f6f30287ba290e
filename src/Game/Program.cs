using Orvex.LocalServer;

namespace Vantro.Game;

internal static class Program
{
    private static int Main(string[] args)
    {
        if (args is ["server", .. var rest])
        {
            return ServerProgram.Run(rest);
        }

#if DEBUG
        if (args is ["ctl", .. var command])
        {
            return global::Orvex.LocalServer.Control.ControlProgram.Run(command);
        }
#endif

        System.Console.Error.WriteLine("orvex: no window yet.");
        return args.Length == 0 ? 0 : 2;
    }
}
