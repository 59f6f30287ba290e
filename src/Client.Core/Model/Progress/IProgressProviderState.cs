namespace Vantro.OrvexServer.Models;

public interface IProgressProviderState
{
    ProgressData Progress { get; }

    /// <summary>Which icon goes with it; -1 for none.</summary>
    int ProgressState { get; }
}
