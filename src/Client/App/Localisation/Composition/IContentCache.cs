using System.Collections.Generic;

namespace Vantro.Networking.DataComposition;

/// <summary>Keeps the texts of the server's content.</summary>
public interface IContentCache
{
    void Add(string category, IList<Translation> values);
}

/// <typeparam name="T">What content is known by: a number or a name.</typeparam>
public interface IContentCache<T> : IContentCache
{
    /// <summary>Says of each id whether it needn't be fetched.</summary>
    List<bool>? Check(string category, List<T> ids);

    void AddMissing(string category, List<T> ids);

    void AddFailedToDownload(string category, List<T> ids);
}
