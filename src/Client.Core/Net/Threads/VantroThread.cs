using System;
using System.Collections;
using System.Threading;

namespace Vantro.Networking.Core;

/// <summary>
/// Does one piece of work at a time on a worker and hands its result to the main thread, in a later frame. Use one for each
/// piece that shall run beside others.
/// </summary>
public class VantroThread
{
    public delegate void ThreadDoWork(object? dataIn, ref object? dataOut);

    const int Idle = 0, InProgress = 1, Complete = 2;

    /// <summary>Yielded by a threadable routine to go on there.</summary>
    public static readonly object ToMain = new(), ToThread = new();

    static ICoroutine? defaultHost;
    static Thread? mainThread;

    /// <summary>Runs on the worker.</summary>
    public ThreadDoWork? OnDoWork;

    /// <summary>Runs on the main thread, also after work that failed.</summary>
    public Action<object?>? OnCompleteByCallerContext;

    object? _dataOut;
    Exception? _savedException;
    int _stateFlag;

    public string ThreadName { get; set; } = "Worker";

    public static bool IsMainThread => Thread.CurrentThread == mainThread;

    /// <summary>There is a host for work that names none.</summary>
    public static bool Ready => defaultHost != null;

    /// <summary>The calling thread is the main one. The pool keeps its own limits: fewer threads than cores are refused.</summary>
    public static void Init() => mainThread = Thread.CurrentThread;

    public static void SetCoroutineStarter(ICoroutine? host) => defaultHost = host;

    public void DoWorkAsync(object? dataIn) => DoWorkAsync(dataIn, defaultHost);

    public void DoWorkAsync(object? dataIn, ICoroutine? host) => HostOrFail(host).StartCoroutine(Monitor(dataIn));

    /// <summary>Runs a routine whose steps change between the main thread and workers.</summary>
    public Routine StartThreadableCoroutine(IEnumerator routine, bool startInMain)
    {
        OnDoWork = MoveNextInThread;
        return HostOrFail(defaultHost).StartCoroutine(Drive(routine, startInMain));
    }

    static ICoroutine HostOrFail(ICoroutine? host) =>
        host ?? throw new ArgumentException("Parameter coroutine cannot be null, have you set the default coroutine starter?");

    static void MoveNextInThread(object? routine, ref object? hasStep) => hasStep = (routine as IEnumerator)?.MoveNext();

    IEnumerator Monitor(object? dataIn)
    {
        while (Interlocked.CompareExchange(ref _stateFlag, InProgress, Idle) != Idle)
            yield return null;
        (_dataOut, _savedException) = (null, null);
        Activity.Run(ThreadName, () => StartWorkInPool(dataIn));
        do
            yield return null;
        while (Interlocked.CompareExchange(ref _stateFlag, Idle, Complete) != Complete);
        if (_savedException != null)
            Debug.LogException(_savedException);
        OnCompleteByCallerContext?.Invoke(_dataOut);
    }

    void StartWorkInPool(object? dataIn)
    {
        try
        {
            OnDoWork?.Invoke(dataIn, ref _dataOut);
        }
        catch (Exception exception)
        {
            _savedException = exception;
        }
        finally
        {
            Interlocked.Exchange(ref _stateFlag, Complete);
        }
    }

    IEnumerator Drive(IEnumerator routine, bool inMain)
    {
        while (true)
        {
            bool hasStep;
            if (inMain)
                hasStep = routine.MoveNext();
            else
            {
                yield return Monitor(routine);
                // Nothing after a step that failed: it ends the routine.
                hasStep = _dataOut is true;
            }
            if (!hasStep)
                yield break;
            object? step = routine.Current;
            if (step is IEnumerator nested)
            {
                yield return Drive(nested, inMain);
                continue;
            }
            if (step == ToMain)
                inMain = true;
            else if (step == ToThread)
                inMain = false;
            yield return step;
        }
    }
}
