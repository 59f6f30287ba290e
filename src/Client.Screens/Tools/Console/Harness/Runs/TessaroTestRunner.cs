/*
 * Plays a test in one routine: Run ends the one before and starts Follow, which hands each command
 * to Await and tallies how each repeat went. _current ties the routine to the frame loop: while it
 * is set, IsRunning is true and OnUpdate may count frames. After the last repeat the summary and
 * the frame rates are written, and then OnTestFinished is raised.
 */
using System.Collections;
using System.Numerics;

namespace Halvane.Tessaro;

/// <summary>
/// Follows a test while somebody plays it: each command waits until what it is about is there, and fails when that doesn't come in time. Results and
/// the frames of each second lie in files afterwards.
/// </summary>
public sealed class TessaroTestRunner : Behaviour
{
    const float Pause = 0.25f;

    /// <summary>Tells the command that failed, and its place from 0.</summary>
    public static HubEvent<TessaroTest, TessaroCommand, int> OnTestFailure;
    public static HubEvent<TessaroTest> OnTestSuccess;

    public HubEvent OnTestFinished;

    Routine? _running;
    TessaroCommand? _current;
    TessaroRunMetricSet _frames = new();
    int _framesOfSecond;
    double _secondBegan;
    Vector3 _lastPlace;

    public bool IsRunning => _current != null;

    public void Run(TessaroTest test)
    {
        Stop();
        _running = StartRoutine(Follow(test));
    }

    public void Stop()
    {
        StopRoutine(_running);
        // A stopped routine doesn't reach its own reset, so IsRunning would stay true. It writes
        // no results and doesn't raise OnTestFinished either.
        _current = null;
    }

    protected override void OnUpdate()
    {
        if (_current is null or { SuppressFpsCollection: true })
            return;

        var (now, length) = (Clock.RealTime, Clock.RealTime - _secondBegan);
        _framesOfSecond++;
        if (length < 1)
            return;

        _frames.sampleTimes.Add((float)now);
        // Divided by the real length, since a second ends only with the frame that completes it:
        // 63 frames in 1.05 seconds give 60.
        _frames.sampleValues.Add((float)(_framesOfSecond / length));
        (_framesOfSecond, _secondBegan) = (0, now);
    }

    IEnumerator Follow(TessaroTest test)
    {
        (_frames, _framesOfSecond, _secondBegan) = (new TessaroRunMetricSet { metricName = "fps" }, 0, Clock.RealTime);
        var summary = new TestResultSummary { TestName = test.Name };
        for (var run = 0; run < test.TestRepeatCount; run++)
        {
            foreach (var command in test.Commands)
                command.Status = TessaroCommandStatus.Waiting;
            // Stays -1 until a required command fails, so a test without commands counts as a
            // success.
            var failed = -1;
            for (var i = 0; i < test.Commands.Count && failed < 0; i++)
            {
                _current = test.Commands[i];
                yield return Await(_current);
                // A failed command that isn't required keeps its status, but the run goes on.
                if (_current is { Status: TessaroCommandStatus.Failure, IsRequired: true })
                    failed = i;
            }

            if (failed < 0)
            {
                summary.NumberOfSuccesses++;
                OnTestSuccess.Raise(test);
            }
            else
            {
                summary.NumberOfFailures++;
                // _current is still the failed command, because the loop ends before taking
                // another. A later failed repeat replaces the message.
                summary.SummaryMessage = $"#{failed + 1} {_current!.CommandName} {_current.TargetDisplayName}";
                OnTestFailure.Raise(test, _current, failed);
            }
        }

        _current = null;
        SessionSummaryPublisher.Finish([summary], test.OutputFilename);
        // Has to come before Save, which overwrites the file that Load reads.
        if (AutomationConfigProvider.AutomationRunNumber > 0)
            _frames.Merge(TessaroRunMetricSet.Load());
        _frames.Save();
        OnTestFinished.Raise();
    }

    IEnumerator Await(TessaroCommand command)
    {
        command.PrepareToExecute();
        command.Status = TessaroCommandStatus.Running;
        yield return command.Execute();
        // Here the timeout is the length of the pause and can't lead to failure.
        if (command.CommandType == TessaroCommandType.Wait)
        {
            yield return new WaitForUnscaledSeconds(command.Timeout);
            command.Status = TessaroCommandStatus.Success;
            yield break;
        }

        // Looks before it checks the time, so a command already fulfilled succeeds even with a
        // timeout of 0.
        while (!IsFulfilled(command))
        {
            if (command.ElapsedRunDuration >= command.Timeout)
            {
                command.Status = TessaroCommandStatus.Failure;
                yield break;
            }

            yield return new WaitForUnscaledSeconds(Pause);
        }

        command.Status = TessaroCommandStatus.Success;
    }

    /// <summary>What names no target has nothing to wait for.</summary>
    bool IsFulfilled(TessaroCommand command)
    {
        if (command.TargetDisplayName == "")
            return true;

        var target = Target.Find(command);
        if (command.CommandType == TessaroCommandType.AwaitObjectInactive)
            return !target.IsVisible();
        if (target == null || command.AwaitTargetVisible && !target.IsVisible())
            return false;

        var (place, last) = (target!.Transform.Position, _lastPlace);
        _lastPlace = place;
        // Rest means the same position as at the check before: with x at 10, 12 and 12, the third
        // check succeeds. Commands that don't ask for rest pass at once.
        return place == last || !command.AwaitTargetStationary && command.CommandType != TessaroCommandType.AwaitObjectStationary;
    }
}
