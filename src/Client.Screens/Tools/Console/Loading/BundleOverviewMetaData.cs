namespace Vantro.Client.Tools;

/// <summary>What became of a bundle while one looked.</summary>
public class BundleOverviewMetaData
{
    int _refCount;
    bool _refCountHasGoneUp;

    public ushort bundleId;
    public string bundleName = "";
    public float progress;
    public bool downloadFailed;
    public bool unloaded;

    /// <summary>How many hold it.</summary>
    public int refCount
    {
        get => _refCount;
        set
        {
            _refCountHasGoneUp |= value > _refCount;
            _refCount = value;
        }
    }

    /// <summary>Nobody ever held it, so nobody lets go of it.</summary>
    public bool WillNeverUnload => !_refCountHasGoneUp && _refCount < 1;
}
