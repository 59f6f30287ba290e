namespace Vantro.Engine;

/// <summary>
/// Takes the body of a reply as it comes in. It is called on a worker, one piece after another, and never again after the
/// request is done or aborted.
/// </summary>
public abstract class DownloadHandler
{
    /// <summary>What the server announces. It may send less.</summary>
    public virtual void ReceiveContentLength(long length)
    {
    }

    /// <summary>False ends the transfer as failed. The array is used again for the next piece.</summary>
    public abstract bool ReceiveData(byte[] data, int length);

    /// <summary>Hands out the whole body.</summary>
    public abstract byte[] GetData();
}
