namespace Halvane.Tessaro;

/// <summary>What came of all runs of a test.</summary>
public sealed class TestResultSummary
{
    public string TestName = "";
    public int NumberOfSuccesses;
    public int NumberOfFailures;

    /// <summary>What went wrong; null when nothing is to be said.</summary>
    public string? SummaryMessage;

    /// <summary>The test that this one is a part of; empty for one that stands alone.</summary>
    public string ParentName = "";
}
