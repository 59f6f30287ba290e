namespace Vantro.Engine;

/// <summary>The parts of a frame, in the order in which they run.</summary>
public enum FramePhase
{
    /// <summary>Finished asset requests and results of workers.</summary>
    Results,
    Input,
    Queues,
    Updates,
    Routines,
    Animators,
    LateUpdates,
    Layout,
    Drawing,
}
