using System.Collections.Generic;

namespace Vantro.Networking.DataComposition;

/// <param name="values">The reply that brought the texts; null when they were there already.</param>
public delegate void LocalizationCallback<T>(List<T> ids, TranslationDynamicModel<T>? values, string Category);

public delegate void LocalizationErrorCallback<T>(string categoryName, List<T> ids, GSError? error);

/// <summary>A place where texts of content may be found.</summary>
public interface ICompositeRequest
{
    /// <summary>The code of the language that is wanted.</summary>
    string LocaleID { get; set; }
}

public interface ICompositeRequest<T> : ICompositeRequest
{
    /// <summary>Answers with the ids that are left for the next place, a list for each category.</summary>
    List<List<T>> Fetch(string[] categories, List<List<T>> ids, LocalizationCallback<T> OnComplete, LocalizationCallback<T> OnMissing, LocalizationErrorCallback<T> OnError);
}
