using System.IO;

namespace Vantro.OrvexPlatform.Services;

/// <summary>A downloaded file.</summary>
public struct StreamResponseData
{
    public Stream DataStream;

    /// <summary>Whether this is the copy of this device, as the store could not be asked.</summary>
    public bool DidSerialisedCacheErrorOverrideOccur;

    /// <summary>Whether this device was the last to load or save it.</summary>
    public bool IsKnown;
}
