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

        /// <summary>The game itself may refuse at once: then the wish and its answer are told together.</summary>
        public const int Answered = ResponseSuccess | ResponseError;
    }

    /// <param name="timerSeconds">Until the player is brought home.</param>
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
        if ((flags & (ServerClashRecallHomeState.Answered | ServerClashRecallHomeState.RequestSent)) != 0)
            IsRequestInProgress = (flags & ServerClashRecallHomeState.Answered) == 0;
    }
}
