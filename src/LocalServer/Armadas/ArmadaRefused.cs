using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Armadas;

/// <summary>Why no armada comes of it. Each code has its text "armada_error_CODE" in the category "shared_common".</summary>
internal static class ArmadaRefused
{
    private const string Category = "armada";

    /// <summary>The client takes this code for a question: shall there be another one?</summary>
    public static Refusal Another() => new(1, Category, "Another armada gathers against this target.");

    public static Refusal NoAlliance() => new(2, Category, "Only members of an alliance call armadas.");

    public static Refusal NoHall() => new(3, Category, "The station has no hall for armadas.");

    public static Refusal LeadsOne() => new(4, Category, "You lead an armada already.");

    public static Refusal Called() => new(5, Category, "Your alliance attacks this target already.");

    public static Refusal Gone() => new(6, Category, "The armada or its target isn't there any more.");

    public static Refusal CantPay() => new(7, Category, "You can't pay for this.");

    public static Refusal TooLate() => new(8, Category, "The attack is about to begin.");

    public static Refusal NotYours() => new(9, Category, "This armada is for others.");

    public static Refusal NotNow() => new(10, Category, "This isn't possible now.");

    public static Refusal Friends() => new(11, Category, "Nobody gathers against friends.");

    public static Refusal Protected() => new(12, Category, "The station has a truce.");

    public static Refusal LevelsApart() => new(13, Category, "The levels are too far apart, or too low for this.");

    public static Refusal NoStation() => new(14, Category, "An alliance needs a station at a mooring and a watch room for this.");

    public static Refusal OneOfYou() => new(15, Category, "Somebody else attacks this station at the moment.");
}
