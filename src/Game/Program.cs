namespace Vantro.Game;

internal static class Program
{
    private static int Main(string[] args)
    {
        System.Console.Error.WriteLine("orvex: no window yet.");
        return args.Length == 0 ? 0 : 2;
    }
}
