namespace Orvex.Benchmarks.Start;

/// <summary>What is left of the start when nothing is drawn: the client's own work, and its waiting for the server.</summary>
public sealed class UndrawnStart : GameStart
{
    public override string Name => "the same start without a window";

    protected override string[] Options => ["--no-window"];
}
