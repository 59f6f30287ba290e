namespace Vantro.Engine.Login.Orvex;

/// <summary>A move to another server, to be looked at now and then.</summary>
public interface IServerTransferOperation
{
    bool IsDone { get; }
    bool HasError { get; }

    /// <summary>Percent of the move that is done.</summary>
    float Progress { get; }

    ServerTransferState State { get; }
    GSError? Error { get; }
}
