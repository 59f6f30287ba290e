using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

/// <summary>Why nothing comes of a wish. Each code has its text "alliance_error_CODE" in the category "shared_common"; the form of a new alliance has texts of its own for some.</summary>
internal static class AllianceRefused
{
    private const string Category = "alliance";

    public static Refusal OddName() => new(1, Category, "The alliance can't be called so, or another one is.");

    public static Refusal OddTag() => new(2, Category, "The alliance can't have this tag, or another one has it.");

    /// <summary>The form takes this code for what is written in it.</summary>
    public static Refusal OddWords() => new(3, Category, "The slogan or the announcement is too long.");

    public static Refusal Full() => new(3, Category, "There is no room for more members.");

    public static Refusal Gone() => new(5, Category, "There is no such alliance any more.");

    public static Refusal NotAllowed() => new(6, Category, "The rank doesn't allow this.");

    public static Refusal NoMember() => new(7, Category, "There is no such member.");

    public static Refusal TakenAlready() => new(8, Category, "Whoever has an alliance can't join another one.");

    public static Refusal ByInvitation() => new(9, Category, "This alliance invites its members.");

    public static Refusal NeedsLeader() => new(10, Category, "The leader has to name another one first.");

    public static Refusal CantInvite() => new(11, Category, "This player can't be invited.");

    public static Refusal TooManyRelations() => new(12, Category, "The alliance has as many friends and enemies as it can have.");

    public static Refusal CantPay() => new(13, Category, "You can't pay for this.");

    public static Refusal NotWanted() => new(14, Category, "The alliance has no use for this.");

    public static Refusal NothingToHelp() => new(15, Category, "This job needs no help any more.");

    public static Refusal BankIsShort() => new(16, Category, "The bank of the alliance hasn't got enough for this.");

    public static Refusal StationIsAway() => new(17, Category, "The station has to lie at a mooring for this.");

    public static Refusal TooFarForStation() => new(18, Category, "The station can't be towed that far.");

    public static Refusal BoostJustBegun() => new(19, Category, "Another member has just started a boost there.");

    public static Refusal TooYoung() => new(26, Category, "Your level is too low to found an alliance.");

    public static Refusal CantPayFoundation() => new(27, Category, "You can't pay for a foundation.");
}
