/*
 * Runs one HTTP exchange on a WebRequest and collects the answer in memory. Set headers, body and
 * timeout first, then yield what SendWebRequest returns: the object itself, whose KeepWaiting
 * holds the routine until the request is done. The error flags stay false until then.
 */
using System.IO;
using System.Text;

namespace Halvane;

public sealed class HalvaneWebRequest(string url, string method) : IHalvaneWebRequest, IWait
{
    const int FirstError = 400;

    readonly WebRequest _request = new(url, method) { DownloadHandler = new Buffer() };
    /// <summary>
    /// MaxValue means no deadline.
    /// </summary>
    double _end = double.MaxValue;

    /// <summary>
    /// The two flags exclude each other: after a network error the response code isn't looked at.
    /// 399 is no error, 404 is one.
    /// </summary>
    public bool isHttpError => _request is { IsDone: true, IsNetworkError: false, ResponseCode: >= FirstError };
    public bool isNetworkError => _request is { IsDone: true, IsNetworkError: true };
    public string url { get => _request.Url; set => _request.Url = value; }
    public string method { get => _request.Method; set => _request.Method = value; }
    public int timeout { get; set; }
    public long responseCode => _request.ResponseCode;
    public string? error => isNetworkError ? "There was no complete answer." : isHttpError ? $"The server answered {responseCode}." : null;
    public byte[] uploadData { set => _request.UploadData = value; }
    public byte[] Data => _request.DownloadHandler?.GetData() ?? [];
    /// <summary>
    /// Data copies the buffer and this decodes it anew at each read, so keep the result if it is
    /// needed twice.
    /// </summary>
    public string Text => Encoding.UTF8.GetString(Data);

    bool IWait.KeepWaiting
    {
        get
        {
            // The deadline is checked only when the waiter asks; without one, the timeout aborts
            // nothing.
            if (!_request.IsDone && Clock.RealTime > _end)
                _request.Abort();
            return !_request.IsDone;
        }
    }

    public IWait SendWebRequest()
    {
        // The time runs from the sending, so a timeout set later has no effect.
        if (timeout > 0)
            _end = Clock.RealTime + timeout;
        _request.Send();
        return this;
    }

    public void SetRequestHeader(string name, string value) => _request.SetHeader(name, value);

    public void Dispose() => _request.Dispose();

    sealed class Buffer : DownloadHandler
    {
        readonly MemoryStream _received = new();

        public override bool ReceiveData(byte[] data, int length)
        {
            // Checked before the write, so that the buffer can't outgrow Largest; a body of just
            // that size still fits.
            if (_received.Length + length > BufferPoolDownloadHandler.Largest)
                return false;
            _received.Write(data, 0, length);
            return true;
        }

        public override byte[] GetData() => _received.ToArray();
    }
}
