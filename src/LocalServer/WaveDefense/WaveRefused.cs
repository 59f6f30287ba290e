/*
 * Builds the refusals of wave defence, each a new Refusal from a fixed number, the shared category
 * and an English text. The number picks the text that belongs to it, so it must keep its meaning,
 * and a new reason needs a number that isn't taken.
 */
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Why somebody doesn't take part. Each code has its text "wave_defense_error_CODE" in the category "shared_common".</summary>
internal static class WaveRefused
{
    private const string Category = "wave_defense";

    public static Refusal TooLate() => new(1, Category, "The waves have begun, or nobody is gathering there any more.");

    public static Refusal NoRoom() => new(2, Category, "There is no room for this fleet.");

    public static Refusal Elsewhere() => new(3, Category, "You are defending another star.");

    public static Refusal TooYoung() => new(4, Category, "You need a higher level.");

    public static Refusal CantPay() => new(5, Category, "You can't pay for this.");

    public static Refusal NotAtHome() => new(6, Category, "This fleet is out already.");

    public static Refusal NotYours() => new(7, Category, "Only who leads can do this.");
}
