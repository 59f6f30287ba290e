using System;

namespace Vantro.Orvex.PlayerTemplate;

/// <summary>Has a server make players to order. Only the program that started the server can, so it says who does it.</summary>
public interface IPlayerMaker
{
    /// <param name="world">The server instance on which the player is to live.</param>
    /// <param name="template">As its file has it.</param>
    /// <param name="made">Gets the address and password to sign in with; null where there is none. Called on the main thread.</param>
    void MakeFrom(int world, string template, Action<(string Email, string Password)?> made);

    /// <summary>Somebody who has got as far as another player.</summary>
    /// <param name="user">That player's id or name.</param>
    /// <inheritdoc cref="MakeFrom"/>
    void MakeLike(int world, string user, Action<(string Email, string Password)?> made);
}
