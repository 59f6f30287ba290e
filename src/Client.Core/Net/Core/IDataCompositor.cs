using System;

namespace Vantro.Networking.Core;

/// <summary>Fetches the texts that models need before they are announced.</summary>
public interface IDataCompositor
{
    /// <summary>Adds a model to the next batch.</summary>
    void DataRequired(ICompositedData model);

    /// <summary>Closes the batch. The callback comes once, on the main thread, perhaps before this returns.</summary>
    void Start(Action onFinish);
}
