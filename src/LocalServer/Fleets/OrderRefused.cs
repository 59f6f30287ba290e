using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

/// <summary>Why a fleet doesn't do what it was told. Each code has its text "fleet_orders_error_CODE" in the category "shared_common".</summary>
internal static class OrderRefused
{
    private const string Category = "fleet_orders";

    public static Refusal NotYourFleet() => new(1, Category, "You have no such fleet.");

    public static Refusal NoWay() => new(2, Category, "No lanes lead along this way.");

    public static Refusal TooFar() => new(3, Category, "A lane on this way is longer than the ship's warp range.");

    public static Refusal Locked() => new(4, Category, "A lane on this way is locked.");

    public static Refusal CantPay() => new(5, Category, "You can't pay for this.");

    public static Refusal UnderWay() => new(6, Category, "The fleet is in warp or in a fight.");

    public static Refusal NotReady() => new(7, Category, "The ship is destroyed.");

    public static Refusal TargetGone() => new(8, Category, "The target isn't there any more.");

    public static Refusal Occupied() => new(9, Category, "This mining spot is taken.");

    public static Refusal CantMine() => new(10, Category, "The ship can't mine this.");

    public static Refusal CantDo() => new(11, Category, "The ship hasn't got this ability.");

    public static Refusal LevelsApart() => new(13, Category, "The levels of both players don't allow this attack.");

    public static Refusal StillFights() => new(14, Category, "One of the fleets is in a fight.");

    public static Refusal Protected() => new(15, Category, "A truce protects this station.");

    public static Refusal Disrupted() => new(16, Category, "The fleet's warp drive is disrupted.");

    public static Refusal NoCaptain() => new(17, Category, "The ship has no captain.");

    public static Refusal Friends() => new(18, Category, "The player's alliance is at peace with the other one's.");

    public static Refusal ForOwners() => new(19, Category, "Only the owners of the territory mine here.");

    public static Refusal NotNow() => new(12, Category, "The fleet can't do this now.");
}
