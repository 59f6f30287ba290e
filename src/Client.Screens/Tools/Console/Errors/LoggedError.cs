namespace Vantro.Client.Tools;

/// <summary>An error that the log told of, once or many times from the same place.</summary>
public sealed class LoggedError(string log, string stackTrace)
{
    public string Log => log;

    /// <summary>Empty when nobody knows.</summary>
    public string StackTrace => stackTrace;

    public int Count { get; set; } = 1;

    /// <summary>True for the one on view.</summary>
    public bool IsChosen { get; set; }

    public override string ToString() => $"{log} : {stackTrace}";
}
