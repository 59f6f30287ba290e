namespace Vantro.Client.UI;

/// <summary>Shows its own data beside another state of the same.</summary>
public interface ICompareHandler<T> where T : class
{
    /// <summary>Null while nothing is compared.</summary>
    T? ComparedContext { get; }

    void Compare(T? data);

    /// <summary>Compares with the other data as it is at a level.</summary>
    void Compare(T? data, int level);

    void ReleaseComparedData();
}
