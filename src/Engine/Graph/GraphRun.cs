/*
 * Drives the node tree from a routine that executes the root once a frame until it returns
 * something other than Running. Finishing, Stop and the routine's disposal all meet in End, which
 * resets the nodes and reports the result once. With repeats the root is reset and runs again in
 * the next frame, unless it ended in Error.
 */
using System;
using System.Collections;

namespace Vantro.Engine;

/// <summary>A behaviour graph at work.</summary>
public sealed class GraphRun
{
    private readonly Action<bool>? stopped;
    private Routine? routine;

    internal GraphRun(GraphNode root, Component agent, Blackboard blackboard, Action<bool>? stopped)
    {
        (Root, Agent, Blackboard) = (root, agent, blackboard);
        this.stopped = stopped;
    }

    public GraphNode Root { get; }

    public Component Agent { get; }

    public Blackboard Blackboard { get; }

    public bool IsRunning { get; private set; }

    public bool IsPaused { get; set; }

    public GraphNode? Find(string tag) => Root.Find(tag);

    /// <summary>Interrupts whatever runs.</summary>
    public void Stop() => End(success: false);

    internal void Start(bool repeats)
    {
        // Set first, because Routines.Start already runs the first step and the loop would
        // otherwise end at once.
        IsRunning = true;
        routine = Routines.Start(Agent as Behaviour, Steps());

        IEnumerator Steps()
        {
            try
            {
                while (IsRunning)
                {
                    var status = IsPaused ? NodeStatus.Running : Root.Execute(Agent, Blackboard);
                    if (status != NodeStatus.Running)
                    {
                        if (!repeats || status == NodeStatus.Error)
                        {
                            End(status == NodeStatus.Success);
                            yield break;
                        }

                        Root.Reset();
                    }

                    yield return null;
                }
            }
            finally
            {
                // Also when the agent takes the routine with it.
                End(success: false);
            }
        }
    }

    private void End(bool success)
    {
        if (IsRunning)
        {
            // Cleared before the rest: stopping the routine can run the finally block, whose call
            // to End must then find nothing to do.
            IsRunning = false;
            Root.Reset();
            Routines.Stop(routine);
            stopped?.Invoke(success);
        }
    }
}
