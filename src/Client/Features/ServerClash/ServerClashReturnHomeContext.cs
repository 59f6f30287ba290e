using Vantro.Client.Core;

namespace Vantro.Orvex.ServerClash;

/// <summary>The way home from the other server, from the first warning until it has begun.</summary>
public class ServerClashReturnHomeContext : IReactiveObservable
{
    public static class ServerClashRecallHomeState
    {
        public const int RequestSent = 1;
        public const int ResponseSuccess = 2;
        public const int ResponseError = 4;
        public const int PopupClosed = 8;
    }

    /// <param name="timerSeconds">Until he is brought home by himself.</param>
    /// <param name="playerStuckAfterEventEnded">The clash is over already.</param>
    public ServerClashReturnHomeContext(int timerSeconds, bool playerStuckAfterEventEnded)
    {
        (TimerSeconds, PlayerStuckAfterEventEnded) = (timerSeconds, playerStuckAfterEventEnded);
        DirtyFlagsObservable.Subscribe(OnStateChanged);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public int TimerSeconds { get; }
    public bool PlayerStuckAfterEventEnded { get; }
    public bool IsRequestInProgress { get; private set; }

    void OnStateChanged(int flags)
    {
        const int Answered = ServerClashRecallHomeState.ResponseSuccess | ServerClashRecallHomeState.ResponseError;
        if ((flags & (Answered | ServerClashRecallHomeState.RequestSent)) != 0)
            IsRequestInProgress = (flags & ServerClashRecallHomeState.RequestSent) != 0;
    }
}
