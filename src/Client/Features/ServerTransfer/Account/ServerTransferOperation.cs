/*
 * Holds the state, percentage and error of one move, which the request handler changes in place
 * while others read them. IsDone looks at the state alone but HasError at the error as well, so
 * InProgress with an error has HasError set and still isn't done.
 */
using System;

namespace Vantro.Engine.Login.Orvex;

public class ServerTransferOperation : IServerTransferOperation
{
    public ServerTransferOperation(ServerTransferState state, float progress, GSError? error = null)
    {
        if (state > ServerTransferState.Failed)
            throw new ArgumentOutOfRangeException(nameof(state));
        (State, Progress, Error) = (state, progress, error);
    }

    public ServerTransferState State { get; set; }
    public float Progress { get; set; }
    public GSError? Error { get; set; }
    public bool HasError => State == ServerTransferState.Failed || Error != null;

    public bool IsDone => State switch
    {
        ServerTransferState.Unknown or ServerTransferState.Request or ServerTransferState.InProgress => false,
        ServerTransferState.Completed or ServerTransferState.Failed => true,
        _ => throw new ArgumentOutOfRangeException(nameof(State)),
    };
}
