namespace Vantro.OrvexServer.Models;

/// <summary>How healthy the connection to the game server is, by the share of its latest requests that failed.</summary>
public class GameState(ServerContext ctx, int unstableThreshold, int fatalThreshold)
{
    public enum GameStates
    {
        UNINITIALISED, INITIALISING, INITIALISED, RUNNING, INCONSISTENT, FATAL
    }

    public GameStates CurrentState { get; set; }

    /// <summary>The server has answered: from now on its errors count.</summary>
    public void Start()
    {
        if (CurrentState < GameStates.RUNNING)
            CurrentState = GameStates.RUNNING;
    }

    /// <summary>True when the state has changed. A running connection is never fatal at once, but recovers at once.</summary>
    public bool UpdateState()
    {
        var before = CurrentState;
        if (before < GameStates.RUNNING)
            return false;

        var errors = ctx.Internals.Stats.RecentErrorPercentage;
        if (errors <= unstableThreshold)
            CurrentState = GameStates.RUNNING;
        else if (before == GameStates.RUNNING || errors <= fatalThreshold)
            CurrentState = GameStates.INCONSISTENT;
        else
            CurrentState = GameStates.FATAL;
        return CurrentState != before;
    }
}
