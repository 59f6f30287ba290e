using System.Collections;

namespace Vantro.Engine;

/// <summary>
/// A step that may take time. It starts, is updated once a frame and ends itself with <see cref="EndAction"/>, at once or
/// from a callback.
/// </summary>
public abstract class ActionTask : GraphNode
{
    private bool isRunning;
    private NodeStatus result = NodeStatus.Resting;
    private double start;
    private Routine? routine;

    /// <summary>Game seconds since its start.</summary>
    public float ElapsedTime => isRunning ? (float)(Clock.Time - start) : 0;

    protected abstract void OnExecute();

    protected virtual void OnUpdate() { }

    /// <summary>The action has ended, or the graph interrupted it.</summary>
    protected virtual void OnStop() { }

    /// <summary>May be called at any time while it runs; later calls change nothing.</summary>
    protected void EndAction(bool success = true)
    {
        if (isRunning)
        {
            result = success ? NodeStatus.Success : NodeStatus.Failure;
            Stop();
        }
    }

    /// <summary>A routine that ends with the task.</summary>
    protected Routine StartRoutine(IEnumerator steps) => routine = Routines.Start(Agent as Behaviour, steps);

    protected sealed override NodeStatus Tick()
    {
        if (!isRunning && result == NodeStatus.Resting)
        {
            (isRunning, start) = (true, Clock.Time);
            OnExecute();
        }

        if (isRunning)
        {
            OnUpdate();
        }

        if (isRunning)
        {
            return NodeStatus.Running;
        }

        var ended = result;
        result = NodeStatus.Resting;
        return ended;
    }

    protected sealed override void OnReset()
    {
        if (isRunning)
        {
            Stop();
        }

        result = NodeStatus.Resting;
    }

    private void Stop()
    {
        isRunning = false;
        Routines.Stop(routine);
        routine = null;
        OnStop();
    }
}
