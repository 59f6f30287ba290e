using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Threading;

namespace Vantro.OrvexServer.Models;

/// <summary>Knows all cached models, and moves them between memory and disk on a thread of its own.</summary>
public static partial class CachedModelIndex
{
    static readonly BlockingCollection<(CachedModelDiskOp Op, Activity.Work Work)> _threadOps = new();
    static readonly ConcurrentQueue<CachedModelDiskOp> _callbackOps = new();
    static readonly Dictionary<CachedModel, List<CachedModel>> _dependencyCache = new();

    /// <summary>Held while operations are announced.</summary>
    static readonly Lock _announcing = new();

    // The worker waits for a frame, which is no work of its own; the frame says when it goes on.
    static bool _waitsForFrame;
    static Activity.Work _goesOn;

    static IReadOnlyList<Type> _allCachedModelTypes = [];
    static Thread? _workThread;
    static ICoroutine? _host;

    /// <param name="PreviousState">An operation doesn't know it, so that each completion is announced as a change.</param>
    public readonly record struct CachedModelDiskOp(
        CachedModelDiskOp.DiskOperation Operation, CachedModelComposite CachedModel, CachedModelDiskState PreviousState = CachedModelDiskState.None)
    {
        public enum DiskOperation
        {
            None, Read, Write
        }
    }

    /// <param name="allCachedModelTypes">The classes that may be made for the records of the server.</param>
    /// <param name="host">Hands over what the thread has read. Without one, <see cref="ExecuteDiskOperations"/> does.</param>
    public static void Init(IReadOnlyList<Type> allCachedModelTypes, ICoroutine? host = null)
    {
        _allCachedModelTypes = allCachedModelTypes;
        _genericCache.Clear();
        if (host == null || host == _host)
            return;

        _host = host;
        host.StartCoroutine(PerformCallbackOps());
        if (_workThread != null)
            return;

        _workThread = new Thread(PerformDiskOps) { IsBackground = true, Name = "Cached Model Disk Ops" };
        _workThread.Start();
    }

    public static void FetchModel(CachedModel cachedModel, object? objectReference)
    {
        cachedModel.AddReference(objectReference);
        var composite = new CachedModelComposite();
        composite.CachedModels.Add(cachedModel);
        foreach (var dependency in GatherAllDependencies(cachedModel))
        {
            composite.DependencyCachedModels.Add(dependency);
            dependency.AddReference(cachedModel.KeepAliveReference);
        }

        AddDiskOperation(composite, CachedModelDiskOp.DiskOperation.Read);
    }

    public static void AddDiskOperation(CachedModelComposite composite, CachedModelDiskOp.DiskOperation operation) =>
        _threadOps.Add((new CachedModelDiskOp(operation, composite), _workThread == null ? default : Activity.Begin("models on the disk")));

    /// <summary>Writes a model out, even while somebody uses it.</summary>
    public static void FlushToDisk(CachedModel cachedModel)
    {
        if (cachedModel.CachedModelDiskState == CachedModelDiskState.OnDisk)
            return;

        var composite = new CachedModelComposite();
        composite.CachedModels.Add(cachedModel);
        AddDiskOperation(composite, CachedModelDiskOp.DiskOperation.Write);
    }

    /// <summary>Moves everything that nobody uses out of memory.</summary>
    public static void TriggerCleanup()
    {
        foreach (var model in ModelDatabaseContainer.ModelDatabase)
            if (model.CachedModelDiskState == CachedModelDiskState.InMemory && !model.IsReferenced())
                FlushToDisk(model);
    }

    /// <summary>Each after those that it depends on itself. One that is reached by two ways comes twice.</summary>
    /// <exception cref="CachedModelException">A model depends on itself.</exception>
    public static IReadOnlyList<CachedModel> GatherAllDependencies(CachedModel cachedModel) => Gather(cachedModel, []);

    /// <summary>Does all that waits, at once. Only where there is no worker.</summary>
    public static void ExecuteDiskOperations()
    {
        while (_threadOps.TryTake(out var next))
        {
            using var work = next.Work;
            ThreadFunction(next.Op);
            ContinuationFunction(next.Op);
        }
    }

    /// <summary>Operations wait. The one that runs doesn't count.</summary>
    public static bool AreDiskOperationsActive() => _threadOps.Count > 0;

    public static void Reset()
    {
        ModelDatabaseContainer.Clear();
        _dependencyCache.Clear();
        while (_threadOps.TryTake(out var next))
            next.Work.Dispose();

        Announce(static _ => { });
    }

    static List<CachedModel> Gather(CachedModel model, Stack<CachedModel> way)
    {
        if (_dependencyCache.TryGetValue(model, out var known))
            return known;
        if (model is not ICachedModelDependencies dependent)
            return [];
        if (way.Contains(model))
            throw new CachedModelException($"A {model.GetType().Name} depends on itself.");

        way.Push(model);
        var found = new List<CachedModel>();
        foreach (var dependency in dependent.GetAllDependencies())
        {
            found.AddRange(Gather(dependency, way));
            found.Add(dependency);
        }

        way.Pop();
        if (model is not CachedModelComposite && found.Count > 0)
            _dependencyCache[model] = found;
        return found;
    }

    static void ThreadFunction(CachedModelDiskOp op)
    {
        if (op.Operation == CachedModelDiskOp.DiskOperation.Write)
            op.CachedModel.FlushToDiskAsync();
        else if (op.Operation == CachedModelDiskOp.DiskOperation.Read)
            op.CachedModel.ReadFromDiskAsync();
    }

    static void ContinuationFunction(CachedModelDiskOp op) => op.CachedModel.OnDiskStateChange(op.PreviousState);

    /// <summary>A job that fails is announced too, with the models as it left them.</summary>
    static void PerformDiskOps()
    {
        foreach (var (op, work) in _threadOps.GetConsumingEnumerable())
        {
            bool waits;
            lock (_announcing)
                waits = _waitsForFrame = !op.CachedModel.IsFreeForDiskOp;
            if (waits)
                work.Dispose();
            op.CachedModel.LockForDiskOp();
            Try(() => ThreadFunction(op));
            _callbackOps.Enqueue(op);
            (waits ? _goesOn : work).Dispose();
        }
    }

    static IEnumerator PerformCallbackOps()
    {
        while (true)
        {
            Announce(ContinuationFunction);
            yield return null;
        }
    }

    static void Announce(Action<CachedModelDiskOp> tell)
    {
        lock (_announcing)
        {
            if (_waitsForFrame)
                (_waitsForFrame, _goesOn) = (false, Activity.Begin("models on the disk"));
            while (_callbackOps.TryDequeue(out var op))
            {
                Try(() => tell(op));
                op.CachedModel.UnlockForDiskOp();
            }
        }
    }

    static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }
}
