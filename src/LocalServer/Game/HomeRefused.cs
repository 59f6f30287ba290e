/*
 * Builds the refusals for orders at home, each a new Refusal of a fixed code, the shared category
 * and an English message. A method only makes the refusal; it is up to the caller to throw it or
 * pass it on. GameReply.Refusal then copies the three values into the error of the envelope.
 */
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>Why nothing comes of a wish at home. Each code has its text "home_error_CODE" in the category "shared_common".</summary>
internal static class HomeRefused
{
    private const string Category = "home";

    public static Refusal Unknown() => new(1, Category, "There is no such thing.");

    public static Refusal RequirementsNotMet() => new(2, Category, "You haven't got what this requires.");

    public static Refusal QueueFull() => new(3, Category, "All workers are busy.");

    public static Refusal CantPay() => new(4, Category, "You can't pay for this.");

    /// <summary>The player agreed to less.</summary>
    public static Refusal PriceHasRisen() => new(5, Category, "The price has risen meanwhile.");

    public static Refusal NotYet() => new(6, Category, "This isn't finished yet.");

    public static Refusal NothingThere() => new(7, Category, "There is nothing to collect.");

    public static Refusal StoreFull() => new(8, Category, "The warehouse is full.");

    public static Refusal InUse() => new(9, Category, "This is in use.");

    public static Refusal AtItsBest() => new(10, Category, "This can't get any better.");

    public static Refusal NoRoom() => new(11, Category, "There is no room for it.");

    /// <summary>
    /// The numbers go from 11 to 13 here. As the code picks the client's text, a refusal must keep
    /// its number when others are added or removed.
    /// </summary>
    public static Refusal AtWar() => new(13, Category, "There is no truce for somebody who is at war.");

    public static Refusal UnderAttack() => new(14, Category, "The station is under attack.");

    public static Refusal FleetsAway() => new(15, Category, "A fleet would be left behind.");

    public static Refusal Damaged() => new(16, Category, "The ship has to be repaired first.");
}
