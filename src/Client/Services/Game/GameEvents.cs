using System;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Events;

/// <summary>How far the session with the game server has got.</summary>
[NotBuilt]
public static partial class GameEvents
{
    static Action gameServerInitialised;

    public static event Action GameServerInitialisedEvent
    {
        add => gameServerInitialised = gameServerInitialised - value + value;
        remove => gameServerInitialised -= value;
    }

    public static void TriggerGameServerInitialisedEvent() => gameServerInitialised?.Invoke();
}
