namespace Orvex.LocalServer.Accounts;

/// <summary>
/// Gives a player what it starts with. Every class that implements it is asked once for each player: when the player is made, or at the first
/// start of a version that has the class.
/// </summary>
internal interface INewPlayer
{
    void Welcome(Player player);
}
