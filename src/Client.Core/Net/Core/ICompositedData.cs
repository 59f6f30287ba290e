using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>A model that is announced only after the texts it needs were fetched.</summary>
public interface ICompositedData
{
    IList<string> LocalizationCategories { get; }
}

public interface ICompositedData<T> : ICompositedData
{
    /// <summary>One list of ids for each category, in the order of the categories.</summary>
    List<List<T>> ContentIdentifiers { get; }
}
