using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Game;

/// <summary>A piece of what a player owns. Every sync carries all of them.</summary>
internal interface IPlayerState
{
    /// <summary>Nobody can play without it: a sync that lacks it fails, while any other piece that fails is only missing there.</summary>
    bool IsVital => false;

    void AddTo(GameReply reply, Player player);
}
