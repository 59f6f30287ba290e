/*
 * A post with a sync level: one created with a level above None gets no retries and the tolerance
 * HTTP_DEFAULT.
 */
namespace Vantro.Networking.Core;

public class PostRequest : CommonPostRequest
{
    public PostRequest(string url, string path, string? rawPath, SyncLevel syncLevel) : base(url, path, rawPath)
    {
        Sync = syncLevel;
        if (syncLevel > SyncLevel.None)
            (MaxRetries, TimeoutPolicy) = (0, RequestTimeoutTolerance.HTTP_DEFAULT);
    }

    public virtual SyncLevel Sync { get; set; }

    /// <summary>
    /// The level is part of the hash, so it must not change while the request is a key in a hash
    /// table.
    /// </summary>
    public override int GetHashCode() => unchecked(base.GetHashCode() * 397) ^ (int)Sync;
}
