namespace Vantro.Orvex.Actions;

/// <summary>A job whose progress is shown beside what can be done about it.</summary>
public interface IActionableJobData : IJob, IProgressData, IReactiveObservable;
