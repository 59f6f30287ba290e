using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Territories;

/// <summary>Why nothing comes of a wish. Each code has its text "territory_error_CODE" in the category "shared_common".</summary>
internal static class TerritoryRefused
{
    private const string Category = "territory";

    public static Refusal NotNow() => new(1, Category, "Nobody fights for this territory now.");

    public static Refusal TooFar() => new(2, Category, "The territory isn't next to one that the alliance has.");

    public static Refusal NoRoom() => new(3, Category, "The alliance can't hold another territory.");

    public static Refusal InItAlready() => new(4, Category, "The alliance fights for it already.");

    public static Refusal NotYours() => new(5, Category, "The territory belongs to others.");

    public static Refusal NotOffered() => new(6, Category, "The territory doesn't offer this now.");

    public static Refusal CutOff() => new(7, Category, "The territory is cut off from the others of the alliance.");

    public static Refusal Away() => new(8, Category, "This is possible only on the alliance's own server.");
}
