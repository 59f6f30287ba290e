namespace Vantro.Networking.Core;

/// <summary>A parsed reply on its way from the worker to the main thread.</summary>
public class ResponseThreadData
{
    public ResponseThreadData(ParserResult result, HttpResponse response, RequestDispatcher.OnGSModelComplete callback,
        CallbackErrorHandling callbackErrorHandling)
    {
        this.result = result;
        this.response = response;
        this.callback = callback;
        this.callbackErrorHandling = callbackErrorHandling;
    }

    public ParserResult result { get; set; }
    public HttpResponse response { get; }
    public RequestDispatcher.OnGSModelComplete callback { get; }
    public CallbackErrorHandling callbackErrorHandling { get; }
}
