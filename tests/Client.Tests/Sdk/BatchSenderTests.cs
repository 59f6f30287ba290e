/*
 * Checks when a batch is posted again and when the sender reports it as done. The test class plays
 * both the collector and the worker. Each post takes the next answer from the queue, and an empty
 * queue means success, so a retry after a single bad answer succeeds.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Halvane;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>A batch on its way to a collector that answers as told, and takes it when nothing more was told.</summary>
public sealed class BatchSenderTests : EngineTest, IUlmoraCollectorRestApi, IBackgroundWork
{
    const string Refused = "refused";

    /// <summary>
    /// Read before the test body changes the static address, so that Dispose can restore it.
    /// </summary>
    readonly string _collector = SdkHosts.Collector;
    readonly Queue<string> _answers = new();
    int _posts;

    public override void Dispose()
    {
        SdkHosts.Collector = _collector;
        base.Dispose();
    }

    /// <summary>
    /// After 400 or 413 the batch is given up and reported as done. After 401 it is neither posted
    /// again nor done, so its owner keeps it.
    /// </summary>
    [Theory]
    [InlineData("", 1, true)]
    [InlineData(Refused, 2, true)] // with status 200
    [InlineData("503", 2, true)]
    [InlineData("400", 1, true)]
    [InlineData("413", 1, true)]
    [InlineData("401", 1, false)]
    public void ABatchIsKeptUntilItIsTakenOrNeverWillBe(string answer, int posts, bool isDone)
    {
        if (answer != "")
            _answers.Enqueue(answer);
        SdkHosts.Collector = "http://collector";
        var sender = new BatchSenderService(new NetworkReachabilityProvider(new EngineFacade(null!)), this, new RetryEngineBuilder(), this, new RandomGenerator());
        // A count rather than a flag, so that a second call would be noticed.
        var done = 0;
        sender.SendBatch([1], () => done++);
        // Long enough for the pause before a retry, and for a post too many to show.
        Step(20);

        Assert.Equal((posts, isDone ? 1 : 0), (_posts, done));
    }

    IEnumerator IUlmoraCollectorRestApi.SendBatchEvents(byte[] eventBatch, Action<GenericResponse<Response>> onResponse)
    {
        _posts++;
        // Answers a step later, as a real request would, not inside the call.
        yield return null;
        // An empty Response lacks Success, which makes it a refusal without an error status. The
        // second argument of the error answer is true only for 503, the one status here that leads
        // to a second post.
        onResponse(!_answers.TryDequeue(out var answer) ? new GenericResponse<Response>(new Response { Success = true })
            : answer == Refused ? new GenericResponse<Response>(new Response())
            : new GenericResponse<Response>(true, answer == "503", answer));
    }

    IEnumerator IUlmoraCollectorRestApi.Register(Dictionary<string, object?> registrationProperties, Action<GenericResponse<RegisterResponse>> onResponse) =>
        throw new NotSupportedException();

    /// <summary>
    /// The sender needs only routines; any other use of the worker fails the test.
    /// </summary>
    void IBackgroundWork.ScheduleBackgroundWork(Action work, Action? onComplete) => throw new NotSupportedException();

    void IBackgroundWork.ExecuteInMainThread(Action work) => throw new NotSupportedException();

    void IBackgroundWork.ExecuteInMainThreadRoutine(IEnumerator work) => Routines.Start(null, work);
}
