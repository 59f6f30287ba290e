namespace Vantro.Engine.Login.Core;

/// <summary>How far the login is; both figures run from 0 to 1.</summary>
public interface IProgressAdapter
{
    event ProgressChangedDelegate ProgressChanged;

    float TotalProgress { get; }
    float StepProgress { get; }
    ProgressStep MajorProgressStep { get; }
    string MinorProgressStep { get; }

    void SetProgress(LoginType loginType, float value, ProgressStep step, string stepMinor);
}
