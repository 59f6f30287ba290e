namespace Vantro.Engine.Login.Core;

public enum ServerTransferState
{
    Unknown, Request, InProgress, Completed, Failed
}
