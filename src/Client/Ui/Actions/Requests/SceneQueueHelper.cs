using System;
using System.Collections.Generic;

namespace Vantro.Orvex.ManagerUtilities;

/// <summary>Things to show that wait for a fitting section. Each change of section hands out one. Dispose it with its owner.</summary>
/// <typeparam name="T">What is shown.</typeparam>
public sealed class SceneQueueHelper<T> : IDisposable where T : class
{
    static readonly List<SectionID> DefaultPlacementSectionIds = [SectionID.Starbase_Interior, SectionID.Starbase_Exterior];

    readonly Queue<T> _objectsQueue = new();
    readonly List<SectionID>? _skipSectionIds;
    readonly bool _useDefaultPlacements;
    readonly bool _shouldProcessInstantly;

    T? _unloadedObject;

    static SectionManager Sections => Hub.SectionManager;

    /// <param name="useDefaultPlacements">Only in the starbase.</param>
    /// <param name="shouldProcessInstantly">What is added in a fitting section doesn't wait for the next change.</param>
    public SceneQueueHelper(List<SectionID>? skipSectionIds, bool useDefaultPlacements, bool shouldProcessInstantly)
    {
        (_skipSectionIds, _useDefaultPlacements, _shouldProcessInstantly) = (skipSectionIds, useDefaultPlacements, shouldProcessInstantly);
        Sections.OnSectionChangeCompleted += OnSectionChangeCompleted;
    }

    public event Action<T>? OnObjectProcessed;

    bool IsPlacementAllowed => !_useDefaultPlacements || DefaultPlacementSectionIds.Contains(Sections.CurrentSection);

    public void Dispose()
    {
        _objectsQueue.Clear();
        Sections.OnSectionChangeCompleted -= OnSectionChangeCompleted;
    }

    /// <summary>Nothing waits twice.</summary>
    public void AddObjectToQueue(T queued)
    {
        if (_objectsQueue.Contains(queued) || Equals(queued, _unloadedObject))
            return;

        _objectsQueue.Enqueue(queued);
        if (_shouldProcessInstantly && IsPlacementAllowed)
            ProcessQueue();
    }

    /// <summary>Keeps what couldn't be shown, to come first the next time. Null forgets it.</summary>
    public void SetUnloadedObject(T? unloaded) => _unloadedObject = unloaded;

    void OnSectionChangeCompleted(SectionStatus status)
    {
        if (IsPlacementAllowed && _skipSectionIds?.Contains(Sections.CurrentSection) != true)
            ProcessQueue();
    }

    /// <summary>Hands out the next one without waiting for a change, if it fits here.</summary>
    public void ProcessNow()
    {
        if (IsPlacementAllowed && !Sections.IsSectionChangeInProgress)
            ProcessQueue();
    }

    void ProcessQueue()
    {
        var next = _unloadedObject;
        _unloadedObject = null;
        if (next != null || _objectsQueue.TryDequeue(out next))
            OnObjectProcessed?.Raise(next);
    }
}
