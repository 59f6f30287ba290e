namespace Vantro.Engine;

/// <summary>Runs a behaviour graph while it is enabled.</summary>
public sealed class GraphOwner : Behaviour
{
    [Stored] private BehaviourGraph? graph;
    [Stored(Optional = true)] private Blackboard? blackboard;
    [Stored] private bool startsByItself = true;
    [Stored] private bool repeats;
    private bool isReady;

    /// <summary>The one of its own object when none is given.</summary>
    public Blackboard Blackboard
    {
        get
        {
            if (blackboard == null)
            {
                blackboard = GetComponent<Blackboard>() ?? SceneObject.AddComponent<Blackboard>();
            }

            return blackboard!;
        }
    }

    public BehaviourGraph? Graph { get => graph; set => graph = value; }

    /// <summary>The last run, or null before the first.</summary>
    public GraphRun? Run { get; private set; }

    public void StartGraph(System.Action<bool>? stopped = null)
    {
        StopGraph();
        if (graph != null)
        {
            Run = graph!.Start(this, Blackboard, stopped, repeats);
        }
    }

    public void StopGraph() => Run?.Stop();

    protected override void OnStarted()
    {
        isReady = true;
        OnEnabled();
    }

    /// <summary>The first time it waits for the start, when all others are there.</summary>
    protected override void OnEnabled()
    {
        if (isReady && startsByItself && Run is not { IsRunning: true })
        {
            StartGraph();
        }
    }

    protected override void OnDisabled() => StopGraph();
}
