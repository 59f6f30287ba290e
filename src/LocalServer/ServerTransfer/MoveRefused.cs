using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>Why a player can't go to a server. Each code has its text "server_transfer_refused_CODE" in the category "server_transfer".</summary>
internal static class MoveRefused
{
    private const string Category = "server_transfer";

    /// <summary>The client takes this code for an arrival.</summary>
    public static Refusal ThereAlready() => Refusal.ForClient(231, Category, "Server transfer has finished");

    public static Refusal Closed() => new(441, Category, "That server isn’t taking anybody now.");

    public static Refusal TooYoung() => new(442, Category, "Your level is too low for that server.");

    public static Refusal FleetsAway() => new(443, Category, "Your fleets have to be at home first.");

    public static Refusal UnderAttack() => new(444, Category, "You can't leave in the middle of a fight.");

    public static Refusal CantPay() => new(445, Category, "You can't pay for the way.");

    public static Refusal TwiceThere() => new(446, Category, "You have another player on that server.");

    /// <summary>The client takes this code for a journey that has begun.</summary>
    public static Refusal OnTheWay() => Refusal.ForClient(331, Category, "Server transfer is under way");

    /// <summary>The client tells the player, and goes on where the player is.</summary>
    public static Refusal HasMoved() => new(232, Category, "The player is on another server by now.");

    /// <summary>Whoever visits another server for an event goes home before going anywhere else.</summary>
    public static Refusal NotAtHome() => new(447, Category, "You have to be at home for this.");

    /// <summary>On demand, to see what players see then.</summary>
    public static Refusal Failed() => new(448, Category, "The move has failed.");
}
