using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Minigames;

/// <summary>Why the result of a stage doesn't count.</summary>
internal static class MinigameRefused
{
    private const string Category = "minigames";

    public static Refusal NoSuchResult() => Refusal.ForClient(1, Category, "Nobody can win so many stars.");

    public static Refusal Locked() => Refusal.ForClient(2, Category, "This stage isn't open yet.");

    public static Refusal TooSoon() => Refusal.ForClient(3, Category, "Nobody wins this stage so soon after another one.");

    public static Refusal Unknown() => Refusal.ForClient(404, Category, "There is no such stage.");
}
