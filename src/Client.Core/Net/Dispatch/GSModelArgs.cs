using System;

namespace Vantro.Networking.Core;

/// <summary>Is called when the reply of a job has been handled.</summary>
public interface IGSModelActions
{
    void GSModelCallback(RequestDispatcherJob<GSModelArgs> job);
}

/// <summary>Who waits for the models of a reply.</summary>
public class GSModelArgs
{
    readonly RequestDispatcherJob<GSModelArgs> _job;
    readonly IGSModelActions _gsModelActions;

    public GSModelArgs(RequestDispatcherJob<GSModelArgs> job, IGSModelActions actions)
    {
        _job = job;
        _gsModelActions = actions;
        OnGsModelComplete = Complete;
    }

    public RequestDispatcher.OnGSModelComplete OnGsModelComplete { get; }
    public string? ParserOverride { get; set; }
    public CallbackErrorHandling CallbackErrorHandling { get; set; }
    public Action? OnSuccess { get; set; }
    public Action<GSError>? OnError { get; set; }
    public GSError? Error { get; set; }

    /// <summary>The current attempt has its outcome. What comes later is none.</summary>
    public bool IsSettled { get; set; }

    /// <summary>That of the dispatcher when the job began.</summary>
    public int Generation { get; init; }

    void Complete(GSError? error)
    {
        if (IsSettled)
            return;
        IsSettled = true;
        Error = error;
        _gsModelActions.GSModelCallback(_job);
    }
}
