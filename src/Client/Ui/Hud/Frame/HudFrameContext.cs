namespace Vantro.Orvex.HUD;

/// <summary>What the whole picture is framed for, so that nobody forgets it.</summary>
public class HudFrameContext(HudFrameContext.State state, TimerDataContext? timer) : IReactiveObservable
{
    public const int STATE = 1;
    public const int TIMER = 2;

    public enum State
    {
        None,

        /// <summary>The player is on another server.</summary>
        ServerClashActive,

        /// <summary>The player races against time.</summary>
        ChallengeActive
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public State Frame { get; private set; } = state;
    public TimerDataContext? Timer { get; private set; } = timer;

    public void Set(State state, TimerDataContext? timer)
    {
        (Frame, Timer) = (state, timer);
        DirtyFlagsObservable.SetFlag(STATE | TIMER);
    }
}
