/*
 * Gathers models through DataRequired until Start puts them into a queue together with their
 * callback; emptying the queue is left to derived classes.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Networking.DataComposition;

/// <summary>Collects the models of a reply into one batch.</summary>
public class BasicDataCompositior : IDataCompositor
{
    protected readonly Queue<CompositionQueueItem> _compositions = new();
    List<ICompositedData> _currentModels = new();

    public void DataRequired(ICompositedData model) => _currentModels.Add(model);

    public virtual void Start(Action onFinish)
    {
        var models = _currentModels;
        // Models that arrive from here on belong to the next batch.
        _currentModels = new List<ICompositedData>();
        _compositions.Enqueue(new CompositionQueueItem(models, onFinish));
    }
}
