namespace Orvex.LocalServer.Accounts;

/// <summary>Gives a new player what it starts with. Every class that implements it is asked, inside the transaction that makes the player.</summary>
internal interface INewPlayer
{
    void Welcome(Player player);
}
