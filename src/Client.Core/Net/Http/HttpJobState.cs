/*
 * Names the steps of a job; a new job is at None.
 */
namespace Vantro.Networking.Core;

public enum HttpJobState
{
    None, Compress, Queued, RequestSending, ResponseReceiving, ResponseReceived, ResponseBuilt, WaitForAsyncCallback, Complete
}
