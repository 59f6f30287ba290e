using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Shop;

/// <summary>Why an order is refused. Each code has its text "shop_error_CODE" in the category "shop".</summary>
internal static class ShopRefused
{
    private const string Category = "shop";

    public static Refusal OddQuantity() => new(24, Category, "It isn't sold by so many.");

    public static Refusal CantPay() => new(35, Category, "You can't pay for this.");

    public static Refusal SoldOut() => new(60, Category, "There are fewer left.");

    public static Refusal Gone() => new(80, Category, "This isn't for sale any more.");

    public static Refusal Locked() => new(403, Category, "You haven't got what this requires.");

    public static Refusal Unknown() => new(404, Category, "There is no such offer.");

    public static Refusal NotYet() => new(405, Category, "This isn't for sale yet.");

    public static Refusal OtherPrice() => new(409, Category, "Its price has changed.");
}
