using System;
using System.Collections;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Halvane;

public class RetryEngine : IRetryEngine
{
    IRetryPolicy _retryPolicy = new RetryPolicy();

    public void SetPolicy(IRetryPolicy retryPolicy) => _retryPolicy = retryPolicy;

    public void Run(Action action)
    {
        for (var numRetry = 0; ; numRetry++)
        {
            try
            {
                action();
                return;
            }
            catch (Exception e) when (MayTryAgain(e, numRetry))
            {
                Thread.Sleep(_retryPolicy.DelayTime(numRetry));
            }
        }
    }

    public async Task RunAsync(Func<Task> action)
    {
        for (var numRetry = 0; ; numRetry++)
        {
            try
            {
                await action();
                return;
            }
            catch (Exception e) when (MayTryAgain(e, numRetry))
            {
                await Task.Delay(_retryPolicy.DelayTime(numRetry), Clock.Source);
            }
        }
    }

    public IEnumerator RunRoutine<T>(Func<Action<RoutineResult>, T, IEnumerator> action, T param) =>
        Attempts(report => action(result => report(new RetryResult { routineResult = result }), param));

    public IEnumerator RunRoutine<T>(Func<Action<RetryResult>, T, IEnumerator> action, T param) => Attempts(report => action(report, param));

    public IEnumerator RunRoutine<T, Z>(Func<Action<RoutineResult>, T, Z, IEnumerator> action, T param, Z param2) =>
        Attempts(report => action(result => report(new RetryResult { routineResult = result }), param, param2));

    public IEnumerator RunRoutine<T, Z>(Func<Action<RetryResult>, T, Z, IEnumerator> action, T param, Z param2) =>
        Attempts(report => action(report, param, param2));

    bool MayTryAgain(Exception e, int numRetry) =>
        _retryPolicy.GetExceptionsToHandle().Any(handled => handled.IsInstanceOfType(e)) && _retryPolicy.ShouldRetry(numRetry);

    IEnumerator Attempts(Func<Action<RetryResult>, IEnumerator> attempt)
    {
        for (var numRetry = 0; ; numRetry++)
        {
            var result = new RetryResult();
            yield return attempt(reported => result = reported);
            if (result.routineResult != RoutineResult.ERROR_RETRAYABLE || !_retryPolicy.ShouldRetry(numRetry))
            {
                if (result.routineResult != RoutineResult.OK)
                    result.onFailure?.Invoke();
                yield break;
            }

            yield return (float)_retryPolicy.DelayTime(numRetry).TotalSeconds;
        }
    }
}
