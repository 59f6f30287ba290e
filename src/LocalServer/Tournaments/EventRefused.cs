using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Tournaments;

/// <summary>Why a wish about events is refused. Each code has its text "events_error_CODE" in the category "shared_common".</summary>
internal static class EventRefused
{
    private const string Category = "events";

    public static Refusal NothingWon() => new(1, Category, "There is nothing to claim.");

    public static Refusal NotOpen() => new(2, Category, "Nobody can join this now.");

    public static Refusal CantPay() => new(3, Category, "You can't pay for this.");

    public static Refusal Unknown() => new(404, Category, "There is no such event.");
}
