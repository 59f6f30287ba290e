/*
 * SetProgress stores the latest state of a login, works out a total from the step and the progress
 * within it, and then raises ProgressChanged; setting the properties directly raises nothing.
 */
using System;

namespace Vantro.Engine.Login;

/// <summary>Makes one figure of the two halves of a login.</summary>
public class ProgressAdapter : IProgressAdapter
{
    const string NULL_LOGGER_EXCEPTION = "LoggerAdapter is not properly assigned";

    public ProgressAdapter(ILoggerAdapter loggerAdapter) =>
        LoggerAdapter = loggerAdapter ?? throw new ArgumentNullException(nameof(loggerAdapter), NULL_LOGGER_EXCEPTION);

    public event ProgressChangedDelegate? ProgressChanged;

    public float TotalProgress { get; set; }
    public float StepProgress { get; set; }
    public ProgressStep MajorProgressStep { get; set; }
    public string MinorProgressStep { get; set; } = "";
    public ILoggerAdapter LoggerAdapter { get; }

    public void SetProgress(LoginType loginType, float stepProgress, ProgressStep step, string progressStepMinor)
    {
        MajorProgressStep = step;
        MinorProgressStep = progressStepMinor;
        // Each step counts for half: step value 1 with a stepProgress of 0.5 gives (1 + 0.5) * 0.5
        // = 0.75. Nothing is clamped; the total runs from 0 to 1 for the step values 0 and 1 with
        // a stepProgress from 0 to 1.
        TotalProgress = ((int)step + stepProgress) * 0.5f;
        StepProgress = stepProgress;
        if (LoggerAdapter.CheckIfShouldLog(LogLevel.Verbose))
            LoggerAdapter.LogMessage(LogLevel.Verbose,
                $"Progress changed totalProgress:{TotalProgress} step:{step}, stepProgress:{stepProgress}, minorStep: {progressStepMinor}");
        ProgressChanged?.RaiseBy(listener => listener(loginType, TotalProgress, StepProgress, MajorProgressStep, MinorProgressStep));
    }
}
